export default function VoicePracticePage() {
  return null;
}
