export function ProvidersOverviewTab() {
  return null;
}
