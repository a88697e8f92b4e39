import { useParams } from "react-router";
import { SessionHistoryDetail } from "./SessionHistoryDetail";
import { SessionHistoryList } from "./SessionHistoryList";

export default function SessionHistoryPage() {
  const { runToken } = useParams();
  return runToken ? <SessionHistoryDetail runToken={runToken} /> : <SessionHistoryList />;
}
