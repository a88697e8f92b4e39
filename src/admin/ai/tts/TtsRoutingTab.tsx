export function TtsRoutingTab() {
  return null;
}
