/** Any field of a reply may be missing or null. */
export type Maybe<T> = { [K in keyof T]?: T[K] | null };

/** Stands in an example for a text that may be missing. */
const MAYBE_TEXT = Symbol("a text or nothing");

/** The example of a record that may lack any of its fields. */
export const maybe = <T extends object>(example: T): Maybe<T> =>
  Object.fromEntries(
    Object.entries(example).map(([field, value]) => [
      field,
      typeof value === "string" ? MAYBE_TEXT : value,
    ]),
  ) as Maybe<T>;

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value);

/** A text, or a number as one; empty for anything else. */
export const asText = (value: unknown): string =>
  typeof value === "string" || typeof value === "number" ? String(value) : "";

function read(value: unknown, example: unknown): unknown {
  if (value === null) return null;
  if (typeof example === "string" || example === MAYBE_TEXT) {
    if (typeof value === "number") return String(value);
    return typeof value === "string" ? value : undefined;
  }
  if (typeof example === "number") {
    const number = typeof value === "string" && value.trim() ? Number(value) : value;
    return Number.isFinite(number) ? number : undefined;
  }
  if (Array.isArray(example)) return readList(value, example[0]);
  if (!isRecord(example)) return value;
  if (!isRecord(value)) return undefined;
  const record = { ...value };
  for (const field of Object.keys(example)) {
    if (Object.hasOwn(value, field)) record[field] = read(value[field], example[field]);
    if (typeof example[field] === "string") record[field] ??= "";
  }
  return record;
}

function readList(value: unknown, example: unknown): unknown[] | undefined {
  if (!Array.isArray(value)) return undefined;
  const entries = value.map((entry) => read(entry, example) ?? null);
  // The place of a text may count, as that of an answer does.
  if (typeof example === "string") return entries.map((entry) => entry ?? "");
  const readable = entries.filter((entry) => entry !== null);
  return value.length > 0 && readable.length === 0 ? undefined : readable;
}

/**
 * Reads what the backend sent by an example of it. What is of another kind than the example counts
 * as missing, so that one odd field costs its own line of a screen and not the screen. A text that
 * may not be missing is empty then. Fields that the example lacks, and those that are true or false
 * in it, stay as they came.
 */
export const readLike = <T>(value: T, example: unknown): T | undefined =>
  read(value, example) as T | undefined;
