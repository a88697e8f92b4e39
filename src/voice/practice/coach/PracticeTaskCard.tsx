/*
 * Shows a task as a card: the word or sentence to read, the score once there is one, the meaning,
 * and a chip for how it stands. The kind of round decides between two bodies, which differ in what
 * their play button does. A card keeps being drawn after its turn, so `status` and `phase`
 * together decide what is still live on it: `status` belongs to the task, `phase` to the practice.
 */
import { Pause, Volume2 } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import type { Locale } from "@/i18n/locale";
import type { MessageKey } from "@/i18n/translate";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import type { WordV2 } from "@/words/api/records";
import { readWordDetails } from "@/words/api/wordDetails";
import { ScoreSummary } from "../assessment/ScoreSummary";
import { WordBreakdown } from "../assessment/WordBreakdown";
import type { PracticeTask } from "./coachMessages";
import type { Coach } from "./createCoach";
import type { VoicePracticePhase } from "./practiceState";
import { isSentenceRound } from "./practiceTarget";

interface PracticeTaskCardProps {
  task: PracticeTask;
  coach: Coach;
  /** Null for the cards that have had their turn. */
  phase: VoicePracticePhase | null;
  isMasked: boolean;
}

/** What is to be read aloud, and how that went. */
export function PracticeTaskCard({ task, coach, phase, isMasked }: PracticeTaskCardProps) {
  const { locale } = useI18n();
  const { round, status, assessment } = task;
  const isSentence = isSentenceRound(round);
  // `|| undefined` leaves `data-current` out on past cards; a plain false would be written into
  // the page as the text "false" and still match a selector for the attribute.
  return (
    <article
      data-current={phase !== null || undefined}
      className={cn(
        "flex animate-pop-in flex-col gap-3 rounded-2xl border bg-card p-4 shadow-sm",
        phase && status === "active" ? "border-primary/60" : "border-border",
        status === "skipped" && "opacity-55",
      )}
    >
      {isSentence ? (
        <SentenceTaskBody task={task} coach={coach} phase={phase} isMasked={isMasked} />
      ) : (
        <WordTaskBody task={task} coach={coach} />
      )}
      {assessment && <ScoreSummary assessment={assessment} isSentence={isSentence} />}
      <div className="flex items-end gap-3">
        <p
          className={cn(
            "min-w-0 flex-1 text-sm whitespace-pre-line text-muted-foreground",
            !isSentence && "line-clamp-2",
          )}
        >
          {isSentence ? round.sentence?.translation : getLocalizedMeaning(round.word, locale)}
        </p>
        <TaskStatusChip status={status} phase={phase} />
      </div>
    </article>
  );
}

/**
 * Takes off one slash at either end before adding its own, so "test" and "/test/" both come out as
 * "/test/". Slashes inside stay.
 */
const withSlashes = (phonetic: string) => `/${phonetic.replaceAll(/^\/|\/$/g, "")}/`;

/**
 * `||` and not `??`, so that a blank meaning in the learner's language also gives way to the
 * general translation.
 */
const getLocalizedMeaning = (word: WordV2 | null | undefined, locale: Locale): string =>
  word?.localized_meanings?.[locale] || word?.translation || "";

/**
 * Gets no phase, because `playWord` reports nothing to the practice state: the button can only
 * start the word, never show it as playing. Completed cards keep the button, skipped ones lose it.
 */
function WordTaskBody({ task, coach }: Pick<PracticeTaskCardProps, "task" | "coach">) {
  const { word } = task.round;
  // A round may come without a word; the body then stays empty while the rest of the card is
  // drawn.
  if (!word) return null;
  const { phonetic } = readWordDetails(word);
  return (
    <div className="flex items-start gap-3">
      <p className="min-w-0 flex-1 wrap-anywhere">
        <span className="mr-3 font-word text-3xl/11 font-semibold">{word.word}</span>
        {phonetic && (
          <span className="font-mono text-muted-foreground">{withSlashes(phonetic)}</span>
        )}
      </p>
      {task.status !== "skipped" && (
        <PlayButton isPlaying={false} onClick={() => void coach.playWord(word)} />
      )}
    </div>
  );
}

/**
 * `playSentence` plays the round that the coach holds now, not the one on this card. The button is
 * therefore limited to the active card with a phase; on an older card it would play another
 * sentence.
 */
function SentenceTaskBody({ task, coach, phase, isMasked }: PracticeTaskCardProps) {
  const { text, spoken_text } = task.round.sentence ?? {};
  // A spoken form made of blanks counts as missing after the trim. It is shown under the text only
  // if it differs, and the word breakdown prefers it to the text.
  const spoken = spoken_text?.trim();
  return (
    <div className="flex items-start gap-3">
      <div
        aria-hidden={isMasked || undefined}
        className={cn("min-w-0 flex-1 transition-[filter]", isMasked && "blur-sm select-none")}
      >
        {task.assessment ? (
          <WordBreakdown referenceText={spoken || text || ""} assessment={task.assessment} />
        ) : (
          <>
            {/* All of it has to be in sight while one holds the button. */}
            <p className="font-word text-2xl/11 text-balance [@media(max-height:45rem)]:text-xl/8">
              {text}
            </p>
            {spoken && spoken !== text && <p>{spoken}</p>}
          </>
        )}
      </div>
      {/* It keeps its room, so that the lines break where they did. */}
      <div className="-mr-1.5 size-11 md:size-10">
        {phase && task.status === "active" && (
          <PlayButton isPlaying={phase === "playing_reference"} onClick={coach.playSentence} />
        )}
      </div>
    </div>
  );
}

/**
 * One button for both directions: pressed during playback it calls the same `onClick`, and
 * `playSentence` pauses when its start is refused.
 */
function PlayButton({ isPlaying, onClick }: { isPlaying: boolean; onClick: () => void }) {
  const { t } = useI18n();
  return (
    <Button
      variant="ghost"
      size="icon"
      aria-label={t("voice.playReference")}
      aria-pressed={isPlaying}
      once
      onClick={onClick}
      className="text-primary"
    >
      {isPlaying ? <Pause aria-hidden /> : <Volume2 aria-hidden />}
    </Button>
  );
}

function TaskStatusChip({
  status,
  phase,
}: Pick<PracticeTask, "status"> & Pick<PracticeTaskCardProps, "phase">) {
  const { t } = useI18n();
  const chip = chipOf(status, phase);
  return chip && <Badge variant={chip.variant}>{t(chip.text)}</Badge>;
}

/**
 * The status is asked before the phase, since a skipped or completed task keeps its chip whatever
 * the practice does next. An active task without a phase gets none. Otherwise "recording" and
 * "assessing" have their own texts, and a phase such as "target_ready" or "playing_reference"
 * reads as awaiting.
 */
function chipOf(
  status: PracticeTask["status"],
  phase: VoicePracticePhase | null,
): { text: MessageKey; variant: "muted" | "secondary" | "destructive" } | null {
  // The status is part of the text key, "skipped" giving "voice.card.skipped", so a new status
  // needs a text of that name.
  if (status !== "active") return { text: `voice.card.${status}`, variant: "muted" };
  if (!phase) return null;
  if (phase === "recording") return { text: "voice.card.recording", variant: "destructive" };
  const text = phase === "assessing" ? "voice.card.assessing" : "voice.card.awaiting";
  return { text, variant: "secondary" };
}
