export default function ClaimGiftPage() {
  return null;
}
