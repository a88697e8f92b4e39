const DECIMAL = /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i;

/** What was typed into a field for a figure: input methods also write digits in full width. */
export const readFigure = (typed: string): string => typed.normalize("NFKC").trim();

/**
 * The number that a whole text is; null for anything else. Unlike `Number`, an empty text is none, "0x10" is
 * none, and neither is what JSON could only send as null, which backends take for "no limit".
 */
export function readNumber(typed: string): number | null {
  const text = readFigure(typed);
  const number = DECIMAL.test(text) ? Number(text) : Number.NaN;
  return Number.isFinite(number) ? number : null;
}

/** The same for what may stay empty: null then, while any other text is refused and never sent as "no limit". */
export function readOptionalNumber(typed: string): number | null {
  const number = readNumber(typed);
  if (number === null && typed.trim()) throw new Error("请输入数字");
  return number;
}
