import {
  pickSenseFields,
  sensesToJsonText,
  stripRowKeys,
  withRowKeys,
  type EditableSense,
  type SenseRow,
} from "../api/senseRows";
import { asList, asNumber, asRecord, asText } from "../api/wordDetails";
import type { WordSenseUsage } from "../api/wordSenseService";

/** What is being edited: senses as rows, or any module as JSON text. */
export type ModuleDraft = { mode: "structured"; rows: SenseRow[] } | { mode: "json"; text: string };

export const toJsonDraft = (rows: readonly SenseRow[]): ModuleDraft => ({
  mode: "json",
  text: sensesToJsonText(rows),
});

/** Typed by hand, a field may have any shape. */
function readSense(value: unknown): EditableSense {
  const sense = asRecord(value);
  return pickSenseFields({
    ...sense,
    id: asText(sense.id) || undefined,
    pos: asText(sense.pos),
    meaning_cn: asText(sense.meaning_cn),
    meaning_en: asText(sense.meaning_en),
    estimated_frequency_percent: asNumber(sense.estimated_frequency_percent),
  });
}

/** Null for a text that is no JSON list. */
export function toStructuredDraft(text: string): ModuleDraft | null {
  const parsed = parseJson(text);
  if (!Array.isArray(parsed?.value)) return null;
  return { mode: "structured", rows: withRowKeys(parsed.value.map(readSense)) };
}

/** Null for a text that is no JSON. The value itself may be null. */
export function readPayload(draft: ModuleDraft): { value: unknown } | null {
  return draft.mode === "json" ? parseJson(draft.text) : { value: stripRowKeys(draft.rows) };
}

function parseJson(text: string): { value: unknown } | null {
  try {
    return { value: JSON.parse(text) as unknown };
  } catch {
    return null;
  }
}

/** Null stands for usage that could not be read: then every stored sense may be in use. */
export const mayBeInUse = (usage: WordSenseUsage | null, id: string | null | undefined): boolean =>
  Boolean(id) && (usage === null || (usage[id ?? ""]?.total ?? 0) > 0);

/** The stored senses that a save of the list would delete although they may be in use. */
export function findBlockedDeletions(
  stored: readonly SenseRow[],
  usage: WordSenseUsage | null,
  senses: readonly unknown[],
): SenseRow[] {
  const kept = new Set(asList(senses).map(({ id }) => asText(id)));
  return stored.filter(({ id }) => !kept.has(id ?? "") && mayBeInUse(usage, id));
}
