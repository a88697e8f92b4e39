/*
 * Lays out a reading in progress: the lines, the score of the last take, and a bottom bar that
 * changes with the state. Takes, results and the chosen line all live in `reading`; the screen
 * itself keeps only whether the translation is shown. Without a result the bar holds the caller's
 * player, into whose row the microphone and skip buttons are passed. With a result the player
 * gives way to the buttons for reading again or going on.
 */
import { ArrowLeft, Languages, SkipForward } from "lucide-react";
import { type ReactNode, useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Alert } from "@/ui/Alert";
import { BottomBar } from "@/ui/BottomBar";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { IMPATIENT_PRESS_MS, singly } from "@/ui/doublePress";
import { Page } from "@/ui/Page";
import { PracticeSummary } from "../assessment/PracticeSummary";
import { shouldMaskLine } from "../assessment/scores";
import { ScoreSummary } from "../assessment/ScoreSummary";
import { ScriptLineList } from "../assessment/ScriptLineList";
import { WordBreakdown } from "../assessment/WordBreakdown";
import { HoldButton } from "../capture/HoldButton";
import { CelebrationOverlay } from "../celebration/CelebrationOverlay";
import { PlayerControlButton } from "../player/PlayerControlButton";
import { lineAfter, type ReadingLine, spokenTextOf } from "./readingLine";
import type { Reading } from "./useReading";

interface ReadAloudScreenProps {
  title: string;
  onBack: () => void;
  /**
   * Holds both the state and the actions; the screen changes lines only through its `choose`.
   */
  reading: Reading;
  /** The line that the model voice is reading; else the one to be read is in the middle. */
  heardLine?: ReadingLine | undefined;
  isListening: boolean;
  /** Why the model voice of the line is not to be heard. */
  voiceProblem?: string | null;
  /** The player of the model voice, with these buttons in its row. */
  player: (controls: ReactNode) => ReactNode;
}

/** A text with the line that is read, below it the model voice and the microphone, or the score. */
export function ReadAloudScreen(props: ReadAloudScreenProps) {
  const { title, onBack, reading, heardLine, isListening, voiceProblem, player } = props;
  const { lines, result, take, isScoring, isIdle, choose } = reading;
  const { t } = useI18n();
  // Starts as off with each mount.
  const [showsChinese, setShowsChinese] = useState(false);
  // While the voice reads, the heard line takes the place of the chosen one for the counter, the
  // highlighted line, the mask and what comes next. In a pause it falls back to the chosen line.
  const line = heardLine ?? reading.line;
  const next = lineAfter(lines, line);
  // Undefined when no line follows, which disables both the skip button and the one for the next
  // sentence.
  const goOn = next && (() => choose(next));
  // A problem of the reading itself goes first. The voice's problem shows only when idle and
  // without a result, so that it does not intrude on a take or its score.
  const problem = reading.problem ?? (isIdle && !result ? voiceProblem : null);
  // Decides from the best score so far and from what is going on now whether the current line's
  // text is hidden; `maskedId` below is set for that line alone.
  const isMasked = shouldMaskLine({
    best: line?.best,
    recording: take.state !== "idle",
    listening: isListening,
  });
  // The length is tested because `every` is true for an empty list, which would show a summary of
  // nothing.
  const isAllRead = lines.length > 0 && lines.every(({ assessment }) => assessment);
  // True when this take filled the last gap. `result.line` then still lacks the assessment that
  // `lines` already has. With four of five lines scored, a take of the fifth gives true; repeating
  // a line that had a score gives false, so the summary does not push forward again.
  const hasJustEnded = isAllRead && result !== null && !result.line.assessment;

  // Lines can be selected only when idle, so a tap cannot change the line during a take. The
  // summary footer exists once all lines are scored, but is brought into view, with more height
  // for the list, only when `hasJustEnded`.
  return (
    <Page width="task" fills="window">
      <header className="flex items-center gap-1">
        <Button
          variant="ghost"
          size="icon"
          className="-ml-2.5"
          // The next page's own way back comes to the same place.
          onClick={singly(onBack, IMPATIENT_PRESS_MS)}
        >
          <ArrowLeft aria-label={t("common.back")} />
        </Button>
        <h1 className="line-clamp-2 min-w-0 flex-1 font-title text-base/snug font-semibold wrap-anywhere md:text-xl">
          {title}
        </h1>
        <Button
          variant="ghost"
          size="sm"
          aria-pressed={showsChinese}
          onClick={singly(() => setShowsChinese(!showsChinese))}
        >
          <Languages aria-hidden />
          {t(showsChinese ? "voice.practice.secondaryOn" : "voice.practice.secondaryOff")}
        </Button>
        <output className="min-w-14 text-right text-sm text-muted-foreground tabular-nums">
          {isScoring ? t("voice.practice.scoring") : line && `${line.position} / ${lines.length}`}
        </output>
      </header>
      {/* How all of it went comes before the last take. */}
      <div className={cn("flex flex-1 flex-col", hasJustEnded ? "min-h-[45%]" : "min-h-28")}>
        <ScriptLineList
          lines={lines}
          currentId={line?.id ?? null}
          maskedId={isMasked ? (line?.id ?? null) : null}
          showSecondary={showsChinese}
          onSelect={isIdle ? choose : undefined}
          footer={isAllRead && <PracticeSummary lines={lines} />}
          isTurn={!result && !isScoring}
          showsFooter={hasJustEnded}
        />
      </div>
      {problem && <Alert variant="destructive">{problem}</Alert>}
      {result && (
        <section className="flex min-h-32 flex-col gap-4 overflow-y-auto rounded-2xl border border-border bg-card p-4 shadow-sm">
          <ScoreSummary assessment={result.assessment} isSentence />
          <WordBreakdown referenceText={spokenTextOf(result.line)} assessment={result.assessment} />
        </section>
      )}
      <BottomBar>
        {result ? (
          <ResultButtons onAgain={reading.readAgain} onNext={goOn} />
        ) : (
          player(
            <>
              <HoldButton take={take} disabled={!line || isScoring} />
              <PlayerControlButton
                icon={<SkipForward aria-hidden />}
                disabled={!goOn || !isIdle}
                onClick={() => goOn?.()}
              >
                {t("voice.skip")}
              </PlayerControlButton>
            </>,
          )
        )}
      </BottomBar>
      <CelebrationOverlay tier={reading.celebration} onDone={reading.endCelebration} />
    </Page>
  );
}

interface ResultButtonsProps {
  onAgain: () => void;
  /**
   * Undefined after the last line: the button is then disabled and the emphasis moves to trying
   * again.
   */
  onNext: (() => void) | undefined;
}

function ResultButtons({ onAgain, onNext }: ResultButtonsProps) {
  const { t } = useI18n();
  return (
    <div className="grid grid-cols-2 gap-3">
      <Button variant={onNext ? "outline" : "default"} size="lg" onClick={singly(onAgain)}>
        {t("voice.tryAgain")}
      </Button>
      <Button
        variant={onNext ? "default" : "outline"}
        size="lg"
        disabled={!onNext}
        onClick={singly(() => onNext?.())}
      >
        {t("voice.nextSentence")}
      </Button>
    </div>
  );
}
