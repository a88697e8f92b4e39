/** Minutes and seconds, such as "62:05". */
export function formatSessionDuration(seconds: number | null | undefined): string {
  const whole = Math.max(0, Math.round(Number(seconds) || 0));
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, "0")}`;
}
