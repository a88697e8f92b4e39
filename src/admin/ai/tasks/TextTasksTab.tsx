export function TextTasksTab() {
  return null;
}
