export default function TutorPage() {
  return null;
}
