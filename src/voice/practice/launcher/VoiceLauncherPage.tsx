export default function VoiceLauncherPage() {
  return null;
}
