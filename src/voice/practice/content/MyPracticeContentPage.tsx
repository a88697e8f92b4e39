export default function MyPracticeContentPage() {
  return null;
}
