export default function RealtimeVoicePage() {
  return null;
}
