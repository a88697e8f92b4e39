/*
 * Picks the one bar that suits the present phase: the dock, the actions after a result, or the
 * notice about missing points. The state comes from the coach's store and the presses go back to
 * the coach, so nothing is kept here.
 */
import { BottomBar } from "@/ui/BottomBar";
import type { HeldTake } from "../capture/useHeldTake";
import type { Coach, CoachState } from "./createCoach";
import { InsufficientPoints } from "./InsufficientPoints";
import { dockControlsForPhase, PracticeDock } from "./PracticeDock";
import { isSentenceRound } from "./practiceTarget";
import { ResultActions } from "./ResultActions";

interface PracticeFootProps {
  practice: CoachState;
  coach: Coach;
  take: HeldTake;
  onPlayingChange: (isPlaying: boolean) => void;
  onLookAround: () => void;
}

/** What the thumb has to do now. */
export function PracticeFoot(props: PracticeFootProps) {
  const { practice, coach, take, onPlayingChange, onLookAround } = props;
  const { phase, round, balance } = practice;
  const mode = dockControlsForPhase(phase);
  // This test also narrows the type to the modes that `PracticeDock` accepts. Once the phase
  // leaves them the dock is unmounted, and its player with it.
  if (mode !== "hidden") {
    return (
      <BottomBar>
        <PracticeDock mode={mode} roundId={round?.id ?? ""} {...{ coach, take, onPlayingChange }} />
      </BottomBar>
    );
  }
  if (phase === "showing_result") {
    return (
      <BottomBar>
        <ResultActions {...{ coach, onLookAround }} isSentence={isSentenceRound(round)} />
      </BottomBar>
    );
  }
  if (phase === "insufficient_points") {
    return (
      <BottomBar>
        <InsufficientPoints balance={balance} onDismiss={coach.dismissShortage} />
      </BottomBar>
    );
  }
  // The remaining phases have no bar at all.
  return null;
}
