import { voiceApiFetch } from "../../practice/api/voiceClient";
import {
  type FetchSessionReport,
  readSessionReport,
  type SubmitSessionFeedback,
} from "./sessionReport";

const post = (path: string, json: Record<string, unknown>) =>
  voiceApiFetch(`/practice/realtime/${path}`, { method: "POST", json });

export const fetchRealtimeSessionReport: FetchSessionReport = async (runToken) =>
  readSessionReport(await post("session-report", { run_token: runToken }));

export const submitRealtimeSessionFeedback: SubmitSessionFeedback = (
  runToken,
  ratings = {},
  comment = null,
) => post("session-feedback", { run_token: runToken, ratings, comment });
