import type { WordSense } from "./records";

/** The parts of speech that the sense editor offers. */
export const SENSE_EDITOR_POS_OPTIONS = [
  "n",
  "v",
  "adj",
  "adv",
  "pron",
  "prep",
  "conj",
  "interj",
  "art",
  "aux",
  "det",
  "num",
  "phr",
  "other",
] as const;

export const SENSE_FREQUENCY_LEVELS = [1, 2, 3, 4] as const;

/** The sense fields that people edit. */
export type EditableSense = Pick<
  WordSense,
  | "id"
  | "pos"
  | "meaning_cn"
  | "meaning_en"
  | "estimated_frequency_percent"
  | "frequency_level"
  | "frequency_rank"
>;

/** A row in an editor. Its key never leaves the editor. */
export type SenseRow<T = EditableSense> = T & { _key: string };

let lastRowKey = 0;

export const withRowKeys = <T extends object>(
  rows: readonly (T & { _key?: string })[] | null | undefined,
): SenseRow<T>[] =>
  (rows ?? []).map((row) => ({ ...row, _key: row._key || `row_${++lastRowKey}` }));

export const stripRowKeys = <T extends { _key?: string }>(
  rows: readonly T[] | null | undefined,
): Omit<T, "_key">[] => (rows ?? []).map(({ _key, ...row }) => row);

export const pickSenseFields = (sense: EditableSense): EditableSense => ({
  id: sense.id,
  pos: sense.pos,
  meaning_cn: sense.meaning_cn,
  meaning_en: sense.meaning_en,
  estimated_frequency_percent: sense.estimated_frequency_percent,
  frequency_level: sense.frequency_level,
  frequency_rank: sense.frequency_rank,
});

export const sensesToJsonText = (rows: readonly SenseRow[]): string =>
  JSON.stringify(stripRowKeys(rows).map(pickSenseFields), null, 2);
