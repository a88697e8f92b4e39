export default function RealtimeTranslationPage() {
  return null;
}
