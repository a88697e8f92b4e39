/*
 * Joins the sentences of a passage and cuts the text after a fixed number of words.
 */
import type { PassageSentence } from "../api/customContent";

const PASSAGE_PREVIEW_WORDS = 200;

/** A long passage shows its beginning first. */
export function passagePreview(sentences: readonly Pick<PassageSentence, "text_en">[]) {
  const text = sentences.flatMap(({ text_en }) => text_en || []).join(" ");
  const words = text.match(/\S+/g) ?? [];
  // 230 words leave 30 hidden; 200 or fewer leave none, and the text then keeps its own spacing.
  const hiddenCount = Math.max(0, words.length - PASSAGE_PREVIEW_WORDS);
  const start = hiddenCount > 0 ? `${words.slice(0, PASSAGE_PREVIEW_WORDS).join(" ")}…` : text;
  return { text, start, wordCount: words.length, hiddenCount };
}
