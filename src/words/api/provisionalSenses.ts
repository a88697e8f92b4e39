import { defaultPosKey, normalizePosKey } from "./pos";
import type { WordSense, WordV2 } from "./records";
import { parseTranslation } from "./translation";
import { asList, asNumber, asText } from "./wordDetails";

const PREVIEW_PREFIX = "tmp_";
const FALLBACK_PREFIX = "fallback_";

/** False for new rows and for senses that only this client knows. */
export const isStoredSenseId = (id: string | null | undefined): boolean =>
  Boolean(id) && ![PREVIEW_PREFIX, FALLBACK_PREFIX].some((prefix) => id?.startsWith(prefix));

/** Numbers the senses of each part of speech; the first one counts as common. */
function senseMaker(prefix: string) {
  const counts = new Map<string, number>();
  return (pos: string, meaning: string, percent: number | null = null) => {
    const count = (counts.get(pos) ?? 0) + 1;
    counts.set(pos, count);
    return {
      id: `${prefix}${pos}_${count}`,
      pos,
      meaning_cn: meaning,
      sense_order: count,
      estimated_frequency_percent: percent,
      frequency_level: count === 1 ? "common" : "normal",
    };
  };
}

/** Short provisional meanings for a learn card: the translation without its tag lines. */
export function buildPreviewSenses(word: Pick<WordV2, "translation" | "pos">): WordSense[] {
  const make = senseMaker(PREVIEW_PREFIX);
  return parseTranslation(word.translation, word.pos, "drop").map(({ posKey, text }) =>
    make(posKey, text),
  );
}

/** Provisional senses from all that the dictionary knows, shown while no stored ones exist. */
export function buildFallbackWordSenses(word: WordV2): WordSense[] {
  const make = senseMaker(FALLBACK_PREFIX);
  const made = asList(word.card_translations).flatMap((card) => {
    const pos = asText(card.part_of_speech);
    const meaning =
      asText(card.translation_zh) || asText(card.definition_zh) || asText(card.meaning_cn);
    const posKey = pos ? normalizePosKey(pos) : defaultPosKey(word.pos);
    return meaning ? make(posKey, meaning, asNumber(card.usage_percent)) : [];
  });
  for (const { posKey, text } of parseTranslation(word.translation, word.pos, "keep")) {
    made.push(make(posKey, text));
  }
  if (made.length === 0 && word.definition) {
    const only = make(defaultPosKey(word.pos), word.translation || word.definition);
    made.push({ ...only, id: `${FALLBACK_PREFIX}definition_1` });
  }

  const seen = new Set<string>();
  return made.flatMap((sense) => {
    const meaning = `${sense.pos} ${sense.meaning_cn}`;
    if (seen.has(meaning)) return [];
    seen.add(meaning);
    return {
      ...sense,
      word_id: word.id,
      word: word.word ?? "",
      meaning_en: word.definition ?? "",
      source: "ecdict",
    };
  });
}
