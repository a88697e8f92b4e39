export function VoiceBillingTab() {
  return null;
}
