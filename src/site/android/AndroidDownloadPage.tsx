export default function AndroidDownloadPage() {
  return null;
}
