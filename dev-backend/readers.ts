/** Small readers for outside values: a wrong shape reads as empty, never as an error. */
export type Fields = Record<string, unknown>;

export const isFields = (value: unknown): value is Fields =>
  typeof value === "object" && value !== null && !Array.isArray(value);

export const fields = (value: unknown): Fields => (isFields(value) ? value : {});

/** A trimmed text, or an empty one. Numbers count as text. */
export const text = (value: unknown): string =>
  typeof value === "string" ? value.trim() : typeof value === "number" ? String(value) : "";

export function number(value: unknown, fallback = 0): number {
  const read = typeof value === "string" && value.trim() ? Number(value) : value;
  return typeof read === "number" && Number.isFinite(read) ? read : fallback;
}

export const flag = (value: unknown): boolean => value === true;

export const list = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

/** The non-empty texts of a list. */
export const texts = (value: unknown): string[] => list(value).map(text).filter(Boolean);
