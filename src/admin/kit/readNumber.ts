const DECIMAL = /^[+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?$/i;

/**
 * The number that a whole text is; null for anything else. Unlike `Number`, an empty text is none, "0x10" is
 * none, and neither is what JSON could only send as null, which backends take for "no limit".
 */
export function readNumber(typed: string): number | null {
  // Input methods also write digits in full width.
  const text = typed.normalize("NFKC").trim();
  const number = DECIMAL.test(text) ? Number(text) : Number.NaN;
  return Number.isFinite(number) ? number : null;
}

/** The same for what may stay empty: null then, while any other text is refused and never sent as "no limit". */
export function readOptionalNumber(typed: string): number | null {
  const number = readNumber(typed);
  if (number === null && typed.trim()) throw new Error("请输入数字");
  return number;
}
