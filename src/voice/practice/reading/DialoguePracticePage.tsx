export default function DialoguePracticePage() {
  return null;
}
