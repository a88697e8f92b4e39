export default function MyCardsPage() {
  return null;
}
