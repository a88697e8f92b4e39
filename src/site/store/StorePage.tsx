export default function StorePage() {
  return null;
}
