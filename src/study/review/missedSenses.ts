import type { WordSense } from "@/words/api/records";
import type { SenseGroup } from "@/words/api/senseGroups";
import type { MissedSenses } from "./reviewItem";

export const REVIEW_SLOT_ALPHABET = "abcdefghijklmnopqrstuvwxyz0123456789";

/** A sense without an id cannot be marked. */
export const toggleSense = (ids: readonly string[], id: string): readonly string[] =>
  ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id];

/**
 * What the marks stand for. Letters follow the display order; marks of senses that are no longer
 * shown, such as provisional ones that real ones have replaced, do not count.
 */
export function readMissedSenses(
  groups: readonly SenseGroup[],
  markedIds: readonly string[],
): MissedSenses {
  const senses = groups
    .flatMap((group) => group.senses)
    .map((sense: WordSense, index) => ({
      ...sense,
      review_slot_ref: REVIEW_SLOT_ALPHABET[index] ?? "",
    }))
    .filter(({ id }) => id && markedIds.includes(id));
  return {
    ids: markedIds.filter((id) => senses.some((sense) => sense.id === id)),
    senses,
    slotRefs: senses.map((sense) => sense.review_slot_ref).join(""),
  };
}
