import type { PassageDraft } from "../api/customContent";
import type { PassageScores } from "../api/followAlong";
import type { Span } from "../player/loop";
import type { ReadingLine } from "./readingLine";

export interface PassageLine extends ReadingLine {
  /** In the recording; null where that is not known. */
  span: Span | null;
}

/** The sentences of a passage with the best take of each. */
export function passageLines({ sentences }: PassageDraft, scores?: PassageScores): PassageLine[] {
  const bests = new Map(scores?.map((take) => [take.sentence_ordinal, take]));
  return (sentences ?? []).map((sentence, index) => {
    const { id, text_en, text_zh, spoken_text, start_ms, end_ms } = sentence;
    const position = sentence.global_ordinal ?? index + 1;
    const take = bests.get(position);
    const isTimed = typeof start_ms === "number" && typeof end_ms === "number";
    return {
      id,
      position,
      primary: text_en ?? "",
      secondary: text_zh,
      spokenText: spoken_text,
      assessment: take?.assessment,
      best: take?.score ?? 0,
      span: isTimed ? { startSeconds: start_ms / 1000, endSeconds: end_ms / 1000 } : null,
    };
  });
}

/** The sentence that is heard at this moment; none in a pause between two. */
export const lineAt = (lines: readonly PassageLine[], seconds: number): PassageLine | undefined =>
  lines.find(({ span }) => span && span.startSeconds <= seconds && seconds < span.endSeconds);
