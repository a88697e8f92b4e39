import { defaultPosKey, normalizePosKey } from "./pos";

export interface TranslationMeaning {
  posKey: string;
  text: string;
}

export const splitMeanings = (text: string): string[] =>
  text
    .split(/[；;，,]+/)
    .map((piece) => piece.trim())
    .filter(Boolean);

/**
 * Reads a dictionary translation: lines such as "n. 书；书籍", bracketed tag lines such as
 * "[网络] 书本", and plain lines, which count only before the first part of speech.
 * Tag lines are kept with their tag or dropped. `pos` is the word's own, for lines without one.
 */
export function parseTranslation(
  translation: string | null | undefined,
  pos: string | null | undefined,
  tagLines: "keep" | "drop",
): TranslationMeaning[] {
  let current = defaultPosKey(pos);
  let posSeen = false;

  return (translation ?? "").split("\n").flatMap((rawLine) => {
    const line = rawLine.trim();
    const [, letters, rest = ""] = /^([a-z]+)\.\s+(.+)$/i.exec(line) ?? [];
    if (letters) {
      current = normalizePosKey(letters);
      posSeen = true;
      return splitMeanings(rest).map((text) => ({ posKey: current, text }));
    }
    const [, tag, tagged = ""] = /^(\[[^\]]*\])\s*(.*)$/.exec(line) ?? [];
    if (tag) {
      if (tagLines === "drop") return [];
      const posKey = posSeen ? current : "v";
      return splitMeanings(tagged).map((text) => ({ posKey, text: `${tag} ${text}` }));
    }
    return posSeen ? [] : splitMeanings(line).map((text) => ({ posKey: current, text }));
  });
}
