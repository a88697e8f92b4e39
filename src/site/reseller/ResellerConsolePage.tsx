export default function ResellerConsolePage() {
  return null;
}
