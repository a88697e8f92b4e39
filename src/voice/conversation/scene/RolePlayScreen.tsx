/*
 * Shows a role-play from loading to its report. The component subscribes to the store in `play`
 * and derives from each state one way out, which asks first while assessments are pending. That
 * way out and the prompt travel to the views in a shared `frame`. The phase then picks the view:
 * loading and fatal error return before a frame is built, and a phase that no branch names ends at
 * the dialogue stage.
 */
import { useState, useSyncExternalStore } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { IMPATIENT_PRESS_MS, singly } from "@/ui/doublePress";
import { PageSpinner } from "@/ui/Spinner";
import { StatusCard } from "@/ui/StatusCard";
import { useLeaveGuard } from "@/ui/useLeaveGuard";
import { CelebrationOverlay } from "../../practice/celebration/CelebrationOverlay";
import { useScreenAwake } from "../shared/useScreenAwake";
import type { RolePlay } from "./createRolePlay";
import { DialogueStage } from "./DialogueStage";
import { ExitPrompt } from "./ExitPrompt";
import { BlockedPanel, PausedPanel } from "./HaltedPanels";
import { hasPendingAssessments, isActivePhase, isPreviewPhase } from "./immersiveState";
import { RoleChooser } from "./RoleChooser";
import type { FrameProps } from "./RolePlayFrame";
import { sceneErrorText } from "./sceneErrors";
import { SceneReportView } from "./SceneReportView";
import { StartView } from "./StartView";
import { VadDiagnosticsList } from "./VadDiagnosticsList";

interface RolePlayScreenProps {
  play: RolePlay;
  /** The role was chosen before. */
  hasRole: boolean;
  /**
   * Turns on the badge beside the title and, outside the preview phases, the diagnostics list.
   */
  showDiagnostics: boolean;
  onExit: () => void;
}

export function RolePlayScreen({ play, hasRole, showDiagnostics, onExit }: RolePlayScreenProps) {
  const { t } = useI18n();
  // React compares snapshots by identity, so `get` must return the same object until the state
  // really changes, or the screen would render without end.
  const state = useSyncExternalStore(play.state.subscribe, play.state.get);
  const [isLeaving, setLeaving] = useState(false);
  const { phase, preview, error } = state;
  const isPending = hasPendingAssessments(state);

  useScreenAwake(isActivePhase(phase));
  useLeaveGuard(isPending, t("scene.immersive.exitPromptPending"));

  // The scores have come after all, so there is nothing left to ask.
  if (isLeaving && phase === "completed") setLeaving(false);

  // Where the way leads, buttons lie in the same places.
  const leave = singly(() => (isPending ? setLeaving(true) : onExit()), IMPATIENT_PRESS_MS);
  // Must be null, not false, while nobody is leaving: the frame and the error card use `??` to
  // fall back to their usual buttons.
  const exitPrompt = isLeaving ? (
    <ExitPrompt
      isBlocked={state.assessmentAdmissionBlocked}
      onStay={() => setLeaving(false)}
      onLeave={singly(onExit, IMPATIENT_PRESS_MS)}
    />
  ) : null;

  if (phase === "preview_loading")
    return <PageSpinner label={t("scene.immersive.loadingPreview")} />;
  // There is no frame on this card, so the prompt has to take the place of its button here.
  if (phase === "fatal_error") {
    return (
      <StatusCard
        tone="destructive"
        actions={exitPrompt ?? <Button onClick={leave}>{t("scene.immersive.exit")}</Button>}
      >
        {t(sceneErrorText(error))}
      </StatusCard>
    );
  }

  const frame: FrameProps = {
    title: preview?.situation?.title_zh ?? "",
    isPreview: showDiagnostics,
    diagnostics: showDiagnostics && !isPreviewPhase(phase) && <VadDiagnosticsList state={state} />,
    onExit: leave,
    exitPrompt,
  };
  if (isPreviewPhase(phase)) {
    return hasRole ? (
      <StartView {...{ frame, state, play }} />
    ) : (
      <RoleChooser {...{ frame, state, play }} />
    );
  }
  if (phase === "paused") return <PausedPanel {...{ frame, state, play }} />;
  if (phase === "assessment_blocked") return <BlockedPanel {...{ frame, state, play }} />;
  if (phase === "completed") {
    return (
      <>
        <SceneReportView {...{ frame, state, play }} />
        <CelebrationOverlay tier={state.celebration} onDone={play.endCelebration} />
      </>
    );
  }
  // Reached by whatever phase is left over, so a new phase lands here unless it gets a branch
  // above.
  return <DialogueStage {...{ frame, state, play }} />;
}
