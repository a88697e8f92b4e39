/**
 * The number that a whole text is; null for anything else. Unlike `Number`, an empty text is none, and
 * neither is what JSON could only send as null, which backends take for "no limit".
 */
export function readNumber(typed: string): number | null {
  const number = Number(typed.trim() || Number.NaN);
  return Number.isFinite(number) ? number : null;
}
