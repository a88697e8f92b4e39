import { sortSensesByFrequency } from "./frequency";
import { normalizePosKey, sortPosGroups } from "./pos";
import type { WordSense, WordV2 } from "./records";

export interface SenseGroup {
  /** A normalised part of speech. */
  pos: string;
  /** The most common first. */
  senses: WordSense[];
}

type Senses = readonly WordSense[] | null | undefined;
type GroupedWord = Pick<WordV2, "pos" | "translation"> | null | undefined;

function groupSenses(senses: Senses, word: GroupedWord, isForReading: boolean): SenseGroup[] {
  const groups = new Map<string, WordSense[]>();
  for (const sense of senses ?? []) {
    if (isForReading && !sense.meaning_cn) continue;
    const pos = normalizePosKey(sense.pos);
    const group = groups.get(pos) ?? [];
    if (isForReading && group.some(({ meaning_cn }) => meaning_cn === sense.meaning_cn)) continue;
    groups.set(pos, [...group, sense]);
  }
  const sorted = Array.from(groups, ([pos, group]) => ({
    pos,
    senses: sortSensesByFrequency(group),
  }));
  return sortPosGroups(sorted, word);
}

/** For reading: each Chinese meaning once under its part of speech, and no sense without one. */
export const groupWordSensesByPos = (senses: Senses, word: GroupedWord) =>
  groupSenses(senses, word, true);

/** For marking: every sense stays, since each has a progress of its own. */
export const groupSensesByPos = (senses: Senses, word: GroupedWord) =>
  groupSenses(senses, word, false);
