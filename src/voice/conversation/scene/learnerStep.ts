/*
 * Takes one learner line from the microphone to the assessor. The turn and its generation numbers
 * are read from the state before listening starts and go with the recording actions, so that a
 * late answer can still be matched to its attempt. A microphone failure pauses the dialogue, an
 * unheard line is told as no speech, and a heard one is told as captured before it is handed on.
 */
import { newRequestId } from "@/platform/ids";
import type { HeardTurn } from "../turn/turnListener";
import type { createLineAssessor } from "./createLineAssessor";
import { currentTurn } from "./immersiveState";
import { learnerRecordingBudgetMs } from "./recordingBudget";
import type { RolePlayParts, Step } from "./rolePlayParts";
import { classifyMicrophoneError } from "./sceneErrors";
import { vadDiagnosticsOf } from "./vadDiagnostics";

export interface ListeningSettings {
  vadEndSilenceMs: number | null;
  /** A model judges pauses: is it the end, or only for thought? */
  turnDetectionEnabled: boolean;
}

/** Records the learner's line and hands it on to be assessed. */
export async function listenToLearner(
  { state, isCurrent, tell }: Step,
  { listener, judge }: RolePlayParts,
  assessor: ReturnType<typeof createLineAssessor>,
  { vadEndSilenceMs, turnDetectionEnabled }: ListeningSettings,
): Promise<void> {
  const { currentTurnId, recordingGeneration, runToken, queueGeneration } = state();
  const turn = currentTurn(state());
  const recording = { turnId: currentTurnId, recordingGeneration };
  let heard: HeardTurn | null;
  try {
    heard = await listener.listen({
      maxDurationMs: learnerRecordingBudgetMs(turn?.text ?? "", vadEndSilenceMs),
      endSilenceMs: vadEndSilenceMs,
      judge: turnDetectionEnabled ? (recorder) => judge.judge(recorder) : null,
      onStart: () => tell({ type: "LEARNER_RECORDING_STARTED", ...recording }),
      onStatus: (status) => tell({ type: "VAD_STATUS", ...recording, status }),
    });
  } catch (error) {
    // The lines before this one must not be lost with the microphone.
    tell({ type: "PAUSED", reason: "interrupted", error: classifyMicrophoneError(error) });
    return;
  }
  // The phase may have ended while the recording ran; nothing is told or assessed then.
  if (!heard || !turn || !isCurrent()) return;

  const diagnostics = vadDiagnosticsOf(heard.endpointer);
  // One of the three is enough: a recording in which no speech was detected does not reach the
  // assessor either.
  if (!heard.recording || !heard.endpointer.speechDetected || heard.type === "no_speech") {
    tell({ type: "LEARNER_NO_SPEECH", ...recording, diagnostics });
    return;
  }
  const { blob, durationMs } = heard.recording;
  // "completed" becomes "vad_silence", while "max_duration", for example, stays as it is.
  const reason = heard.type === "completed" ? "vad_silence" : heard.type;
  // The same id goes to the state and to the assessor, which ties the result to this recording.
  const captureId = `cap_${newRequestId()}`;
  tell({
    type: "LEARNER_CAPTURED",
    ...recording,
    captureId,
    durationMs,
    capturedAt: new Date().toISOString(),
    reason,
    diagnostics,
  });
  // Not awaited: the step ends without the result.
  assessor.assess(
    { runToken, queueGeneration },
    {
      captureId,
      runToken: runToken ?? "",
      turnId: turn.turn_id,
      sentenceId: turn.sentence_id,
      sentenceRef: turn.sentence_ref,
      requestId: `assess_${newRequestId()}`,
    },
    { blob, durationMs },
  );
}
