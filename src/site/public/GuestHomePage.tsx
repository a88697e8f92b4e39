export default function GuestHomePage() {
  return null;
}
