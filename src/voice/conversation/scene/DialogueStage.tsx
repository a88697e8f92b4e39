/*
 * Draws the dialogue while it runs: whose turn it is, the line itself, and one button to pause
 * beside one for the next step. DialogueStage keeps no state of its own. It works everything out
 * from the phase, the error and the current turn on each render, and presses go to the play
 * object, whose new state comes back as props. Two lookups steer it: one list of phases gives the
 * learner's look, and one table gives the second button its label and action.
 */
import { LoaderCircle } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { singly } from "@/ui/doublePress";
import { LevelMeter } from "../shared/LevelMeter";
import { useSampled } from "../shared/useSampled";
import type { RolePlay } from "./createRolePlay";
import { GetPointsButton } from "./GetPointsButton";
import {
  currentTurn,
  type ImmersivePhase,
  isActivePhase,
  isLearnerTurn,
  turnsAhead,
} from "./immersiveState";
import { ProgressNote } from "./ProgressNote";
import { RolePlayFrame, type RolePlayView } from "./RolePlayFrame";
import { stageNotice } from "./stageNotice";

/**
 * Runs from the arming of the microphone to the captured turn, so the colour does not change when
 * recording starts or ends. A resumed turn is not covered here, since "preparing" also comes
 * before a partner's line.
 */
const LEARNERS_TURN: readonly ImmersivePhase[] = [
  "learner_recording_arming",
  "learner_recording",
  "learner_no_speech",
  "learner_retry_exhausted",
  "turn_captured",
];

/**
 * Label and action travel together, so a button cannot show one step and do another.
 */
type NextStep = [MessageKey, (play: RolePlay) => void];

/**
 * Partial on purpose: in a phase without an entry the second button is hidden but keeps its space.
 */
const NEXT_STEPS: Partial<Record<ImmersivePhase, NextStep>> = {
  learner_recording: ["scene.immersive.doneSpeaking", (play) => play.finishLine()],
  learner_retry_exhausted: ["scene.immersive.recordAgain", (play) => play.recordAgain()],
  partner_audio_retry: ["scene.immersive.replayPartner", (play) => play.replayPartner()],
};

/** A run that is over, as after a long pause, plays no line any more. */
const START_OVER: NextStep = ["scene.report.practiceAgain", (play) => play.practiseAgain()];

/** The line that is being said. All of it has the learner's colour when it is his. */
export function DialogueStage({ frame, state, play }: RolePlayView) {
  const { t } = useI18n();
  const { phase, error } = state;
  // Title and hint are argument lists for t, message key first, which is why they are spread
  // below.
  const { icon: Icon, title, hint } = stageNotice(state);
  const isRecording = phase === "learner_recording";
  // Undefined when there is no current turn; the line and its translation then stay empty.
  const turn = currentTurn(state);
  // After a pause in the learner's own turn, the phase is "preparing" while the turn is already
  // his. Without this case the panel would be plain first and take his colour a moment later.
  const isResumed = phase === "preparing" && turn !== undefined && isLearnerTurn(turn);
  const isOwn = isResumed || LEARNERS_TURN.includes(phase);
  // Shown under the partner's line, so that the learner can read ahead what he will say. During
  // his own turn the level meter takes that place.
  const nextOwn = turnsAhead(state).find(isLearnerTurn);
  // The same phase has three faces: a replay, a replay beside the button for points when the error
  // asks for a top-up, and a new start when the run cannot go on.
  const isOver = phase === "partner_audio_retry" && error?.recovery === "restart_run";
  // A run that is over wins over the table, which would offer a replay. With no step at all both
  // names are undefined: the button turns invisible, which also keeps it from being pressed, and a
  // stand-by label preserves its height.
  const [actionKey, act] = (isOver ? START_OVER : NEXT_STEPS[phase]) ?? [];

  return (
    <RolePlayFrame
      {...frame}
      fills="window"
      aside={<ProgressNote state={state} />}
      actions={
        <>
          {phase === "partner_audio_retry" && error?.recovery === "top_up" && <GetPointsButton />}
          {/* Each button keeps its place, so that none comes under a finger. */}
          <div className="grid grid-cols-[1fr_2fr] gap-3">
            <Button
              variant="outline"
              size="lg"
              className={cn(!isActivePhase(phase) && "invisible")}
              onClick={singly(() => play.pause("manual"))}
            >
              {t("scene.immersive.pause")}
            </Button>
            <Button
              size="lg"
              className={cn(!actionKey && "invisible")}
              onClick={singly(() => act?.(play))}
            >
              {t(actionKey ?? "scene.immersive.doneSpeaking")}
            </Button>
          </div>
        </>
      }
    >
      <section
        className={cn(
          "flex min-h-0 flex-1 flex-col gap-4 rounded-3xl p-5 transition-colors duration-200 md:p-8 [@media(max-height:40rem)]:gap-2 [@media(max-height:40rem)]:p-4",
          isOwn
            ? // In the dark the colour of a button would glare at this size.
              "bg-primary text-primary-foreground dark:bg-[color-mix(in_oklab,var(--secondary),var(--primary)_30%)] dark:text-foreground"
            : "border border-border bg-card",
        )}
      >
        <div className="flex items-start gap-3">
          <Icon
            aria-hidden
            className={cn("size-8 shrink-0", Icon === LoaderCircle && "animate-spin")}
          />
          <div className="min-w-0">
            <output className="block text-2xl font-bold text-balance">{t(...title)}</output>
            {isOwn && <p className="min-h-6">{hint && t(...hint)}</p>}
          </div>
        </div>
        <div className="min-h-0 flex-1 overflow-y-auto">
          <p
            className={cn(
              "font-word text-balance",
              isOwn
                ? "text-3xl/11 md:text-4xl/13 [@media(max-height:45rem)]:text-2xl/8 [@media(max-height:40rem)]:text-xl/7"
                : "text-2xl/9 text-muted-foreground md:text-3xl/11 [@media(max-height:45rem)]:text-xl/7",
            )}
          >
            {turn?.text}
          </p>
          {turn?.translation_cn && (
            <p className={cn("mt-2 text-lg", isOwn ? "opacity-85" : "text-muted-foreground")}>
              {turn.translation_cn}
            </p>
          )}
        </div>
        {isOwn ? (
          <div className={cn("flex flex-col gap-1", !isRecording && "invisible")}>
            <div className="flex items-center justify-between gap-4">
              <LevelMeter level={play.level} active={isRecording} tone="bg-current" />
              <Elapsed play={play} />
            </div>
            <p className="text-sm [@media(max-height:40rem)]:text-xs">
              {t("scene.immersive.pauseWhenDone")}
            </p>
          </div>
        ) : (
          nextOwn && (
            <div className="max-h-1/2 overflow-y-auto rounded-xl bg-secondary px-4 py-3 text-secondary-foreground [@media(max-height:40rem)]:py-2">
              <p className="text-xs">{t("scene.immersive.yourLine")}</p>
              <p className="font-word text-lg/7">{nextOwn.text}</p>
            </div>
          )
        )}
      </section>
      <p className="-my-2 text-center text-xs text-muted-foreground">
        {t(isRecording ? "scene.immersive.micBusy" : "scene.immersive.micReady")}
      </p>
    </RolePlayFrame>
  );
}

/**
 * A component of its own, so that each new sample renders just this number and not the whole
 * stage.
 */
function Elapsed({ play }: { play: RolePlay }) {
  // Tenths of a second, always with one decimal: 12,340 ms reads "12.3" and 3000 ms reads "3.0",
  // so the text does not jump in width at full seconds.
  const seconds = useSampled(() => (play.elapsedMs() / 1000).toFixed(1), 200);
  return <span className="text-lg tabular-nums">{seconds}s</span>;
}
