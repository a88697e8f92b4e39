export default function CustomContentPage() {
  return null;
}
