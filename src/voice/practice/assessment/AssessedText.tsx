/*
 * Shows a text in the colours of its scores, once `alignAssessmentWords` has matched the two word
 * by word.
 */
import { Fragment, useMemo } from "react";
import type { PronunciationAssessment } from "../api/pronunciationAssessment";
import { alignAssessmentWords } from "./alignWords";
import { ScoredWord } from "./ScoredText";

interface AssessedTextProps {
  text: string;
  assessment?: PronunciationAssessment | null;
}

/** The text, coloured word by word where there is a score for each. */
export function AssessedText({ text, assessment }: AssessedTextProps) {
  const { isAligned, segments } = useMemo(
    () => alignAssessmentWords(text, assessment),
    [text, assessment],
  );
  // Also the way out without an assessment: no words means no alignment.
  if (!isAligned) return text;
  // Spaces and punctuation are segments without a word and pass through uncoloured.
  return segments.map((segment, index) => (
    <Fragment key={index}>
      {segment.word ? <ScoredWord segment={segment} /> : segment.text}
    </Fragment>
  ));
}
