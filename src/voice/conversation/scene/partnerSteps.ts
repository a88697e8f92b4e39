/*
 * Readies microphone and sound, then fetches and plays the partner's lines. The steps share the
 * time at which the microphone was last opened: prepare sets it, and loadLine holds a line back by
 * it. The audio URL passes through the state, from which playLine reads it. What is told about a
 * line carries its turn and generation, read before any waiting.
 */
import { withDeadline } from "@/api/deadline";
import { errorBody } from "@/api/serviceError";
import { currentTurn, turnsAhead } from "./immersiveState";
import { type RolePlayParts, type Step, wait } from "./rolePlayParts";
import { classifyMicrophoneError, classifySceneError, type SceneError } from "./sceneErrors";

/** A microphone that was just opened swallows the beginning of what is played. */
const PARTNER_AUDIO_MIC_SETTLE_MS = 3000;

const soundError = (code: "AUDIO_ERROR" | "AUTOPLAY_BLOCKED"): SceneError => ({
  code,
  recovery: "retry",
  textKey: "scene.error.transient",
});

/** The present attempt at the partner's line. */
function attemptOf({ state }: Step) {
  const { currentTurnId: turnId, playbackGeneration: generation } = state();
  return { turnId, generation };
}

/** Microphone and sound made ready, and the partner's lines. */
export function createPartnerSteps(parts: RolePlayParts) {
  const { client, listener, microphone, sound, onWalletSignal } = parts;
  // Until a microphone has been opened, the wait in loadLine comes out as negative infinity, which
  // setTimeout takes as no delay.
  let microphoneReadyAt = -Infinity;

  async function prepare({ state, isCurrent, tell }: Step): Promise<void> {
    const { script } = state();
    // Someone who only waits for his scores needs no microphone.
    if (!script || turnsAhead(state()).length > 0) {
      try {
        await microphone.open();
      } catch (error) {
        tell({ type: "MEDIA_FAILED", error: classifyMicrophoneError(error) });
      }
      // A failed opening comes by here too, as the catch does not return: once the phase is over,
      // neither the sound is touched nor readiness told.
      if (!isCurrent()) return;
      microphoneReadyAt = performance.now();
      await sound.settleOutput();
    }
    tell({ type: script ? "RESUMED" : "MEDIA_READY" });
  }

  async function loadLine(step: Step): Promise<void> {
    const line = attemptOf(step);
    const asked = client.fetchReferenceAudio({
      runToken: step.state().runToken ?? "",
      sentenceRef: currentTurn(step.state())?.sentence_ref ?? "",
    });
    try {
      const reply = await withDeadline(asked);
      // Before the URL is looked at, so that a reply without audio still reports the balance.
      onWalletSignal(reply);
      const { audio_url: audioUrl } = reply;
      if (!audioUrl) {
        step.tell({ type: "PARTNER_AUDIO_FAILED", ...line, error: soundError("AUDIO_ERROR") });
        return;
      }
      // The time spent on fetching counts: with the microphone open for 1000 ms, 2000 are left to
      // wait; after 3000 there is no delay.
      await wait(microphoneReadyAt + PARTNER_AUDIO_MIC_SETTLE_MS - performance.now());
      step.tell({ type: "PARTNER_AUDIO_STARTED", ...line, audioUrl });
    } catch (error) {
      onWalletSignal(errorBody(error));
      step.tell({ type: "PARTNER_AUDIO_FAILED", ...line, error: classifySceneError(error) });
    }
  }

  async function playLine(step: Step): Promise<void> {
    const line = attemptOf(step);
    const played = sound.playToEnd(step.state().partnerAudio?.url ?? "");
    // Not awaited, since it has to listen while the line plays.
    void listener.watch(() => step.tell({ type: "PARTNER_AUDIO_INTERRUPTED", ...line }));
    // Stays open for good if the sound is stopped or another line begins; nothing below is told
    // then.
    const outcome = await played;
    if (outcome === "ended") step.tell({ type: "PARTNER_AUDIO_ENDED", ...line });
    else {
      const error = soundError(outcome === "blocked" ? "AUTOPLAY_BLOCKED" : "AUDIO_ERROR");
      step.tell({ type: "PARTNER_AUDIO_FAILED", ...line, error });
    }
  }

  return { prepare, loadLine, playLine };
}
