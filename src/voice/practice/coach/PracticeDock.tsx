/*
 * Turns the practice phase into a dock mode and draws the controls for it. The player, hold button
 * and skip button stay mounted in each visible mode; what changes is the cover laid over them, a
 * timer while recording and a spinner while waiting. The player is silenced as soon as the take is
 * no longer idle, and skipping is possible only in the ready mode.
 */
import { SkipForward } from "lucide-react";
import type { ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import { singly } from "@/ui/doublePress";
import { Spinner } from "@/ui/Spinner";
import { HoldButton } from "../capture/HoldButton";
import type { HeldTake } from "../capture/useHeldTake";
import { PlayerControlButton } from "../player/PlayerControlButton";
import { ReferenceAudioPlayer } from "../player/ReferenceAudioPlayer";
import type { Coach } from "./createCoach";
import type { VoicePracticePhase } from "./practiceState";
import { RecordingTimer } from "./RecordingTimer";

type DockMode = "hidden" | "loading" | "ready" | "recording" | "assessing";

/**
 * Partial on purpose: a phase without an entry has no dock.
 */
const DOCK_MODES: Partial<Record<VoicePracticePhase, DockMode>> = {
  loading_queue: "loading",
  loading_target: "loading",
  target_ready: "ready",
  waiting_recording: "ready",
  playing_reference: "ready",
  recording: "recording",
  assessing: "assessing",
};

/**
 * "target_ready" gives "ready", while "showing_result" has no entry and falls back to "hidden".
 * `PracticeFoot` asks this first and then draws something else or nothing.
 */
export const dockControlsForPhase = (phase: VoicePracticePhase): DockMode =>
  DOCK_MODES[phase] ?? "hidden";

interface PracticeDockProps {
  /**
   * The caller has to rule out "hidden" first, as there is nothing to draw for it.
   */
  mode: Exclude<DockMode, "hidden">;
  /** Another text has another player. */
  roundId: string;
  coach: Coach;
  take: HeldTake;
  onPlayingChange: (isPlaying: boolean) => void;
}

/** Listen, speak, skip. Keeps its height while it waits, so that nothing moves under the thumb. */
export function PracticeDock({ mode, roundId, coach, take, onPlayingChange }: PracticeDockProps) {
  const { t } = useI18n();
  // While waiting, the controls are made invisible instead of being removed: they keep their room,
  // cannot be pressed, and the player keeps its state for as long as `roundId` stays the same.
  const isWaiting = mode === "loading" || mode === "assessing";
  return (
    <div className="relative">
      <div className={cn(isWaiting && "invisible")}>
        <ReferenceAudioPlayer
          key={roundId}
          resolveAudioUrl={coach.findRecording}
          silenced={take.state !== "idle"}
          onPlayingChange={onPlayingChange}
          controls={
            <>
              <HoldButton take={take} />
              <PlayerControlButton
                icon={<SkipForward aria-hidden />}
                disabled={mode !== "ready"}
                onClick={singly(coach.skip)}
              >
                {t("voice.skip")}
              </PlayerControlButton>
            </>
          }
        />
      </div>
      {mode === "recording" && (
        <Cover className="h-20 rounded-xl bg-muted [@media(max-height:40rem)]:h-12">
          <RecordingTimer />
        </Cover>
      )}
      {isWaiting && (
        <Cover className="h-full">
          <output className="flex animate-late-in items-center gap-2.5 text-muted-foreground">
            <Spinner className="size-6 text-primary" />
            <span className={cn(mode === "loading" && "sr-only")}>
              {t(mode === "loading" ? "common.loading" : "voice.assessing")}
            </span>
          </output>
        </Cover>
      )}
    </div>
  );
}

/**
 * Lies over the controls without adding height, placed against the `relative` wrapper in
 * `PracticeDock`. `className` says how far down it reaches.
 */
const Cover = ({ className, children }: { className: string; children: ReactNode }) => (
  <div className={cn("absolute inset-x-0 top-0 flex items-center justify-center", className)}>
    {children}
  </div>
);
