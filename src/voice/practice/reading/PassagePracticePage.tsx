export default function PassagePracticePage() {
  return null;
}
