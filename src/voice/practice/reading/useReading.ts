import { useState } from "react";
import type { Write } from "@/api/write";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import type { PronunciationAssessment } from "../api/pronunciationAssessment";
import type { PcmRecording } from "../capture/pcmRecorder";
import { useHeldTake } from "../capture/useHeldTake";
import { celebrationMilestone, type CelebrationTier } from "../celebration/milestones";
import { silenceVoices } from "../player/takeFloor";
import type { ReadingLine } from "./readingLine";
import { readingProblem } from "./readingProblem";

export interface LineTake<Line> {
  line: Line;
  recording: PcmRecording;
}

interface ReadingResult {
  line: ReadingLine;
  assessment: PronunciationAssessment;
}

/** A text that is read aloud line by line, each take scored by `scoring`. */
export function useReading<Line extends ReadingLine>(
  lines: readonly Line[],
  scoring: Write<LineTake<Line>, PronunciationAssessment>,
) {
  const { t } = useI18n();
  const [chosenId, setChosenId] = useState<string | null>(null);
  const [result, setResult] = useState<ReadingResult | null>(null);
  const [problem, setProblem] = useState<string | null>(null);
  const [celebration, setCelebration] = useState<CelebrationTier | null>(null);
  const chosen = lines.find(({ id }) => id === chosenId);
  const line = chosen ?? lines[0];

  const { run, busy: isScoring } = useAction(scoring, {
    onDone: (assessment, { line: read }) => {
      setResult({ line: read, assessment });
      setCelebration(celebrationMilestone(assessment, read.best));
    },
    onFailed: (error) => {
      setProblem(readingProblem(error, t, "voice.practice.scoreFailed"));
      return true;
    },
  });
  const take = useHeldTake({
    onPress: () => {
      // Nothing else may be heard in the take.
      silenceVoices();
      setCelebration(null);
      setProblem(null);
    },
    onTake: (recording) => line && run({ line, recording }),
    onAbort: () => {
      // Not when a call or another window has ended what was being read.
      if (take.state !== "recording") setProblem(t("voice.tooShort"));
    },
    onFailed: (text) => setProblem(t(text)),
  });

  const choose = ({ id }: { id: string }) => {
    setResult(null);
    setProblem(null);
    setChosenId(id);
  };

  return {
    lines,
    /** What the next take belongs to. */
    line,
    /** Only where the learner has picked the line. */
    chosen,
    result,
    problem,
    celebration,
    endCelebration: () => setCelebration(null),
    take,
    isScoring,
    isIdle: take.state === "idle" && !isScoring,
    choose,
    readAgain: () => setResult(null),
  };
}

export type Reading<Line extends ReadingLine = ReadingLine> = ReturnType<typeof useReading<Line>>;
