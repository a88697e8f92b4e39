export default function SessionHistoryPage() {
  return null;
}
