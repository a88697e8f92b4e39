export default function ScreenshotsPage() {
  return null;
}
