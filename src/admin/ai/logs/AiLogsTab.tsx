export function AiLogsTab() {
  return null;
}
