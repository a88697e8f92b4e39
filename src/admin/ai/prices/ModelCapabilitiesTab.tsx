export function ModelCapabilitiesTab() {
  return null;
}
