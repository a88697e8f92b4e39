import { useCallback, useEffect, useLayoutEffect, useRef, useState } from "react";
import type { MessageKey } from "@/i18n/translate";
import { createRuns } from "@/platform/latestOnly";
import { createLastingTap } from "./lastingTap";
import { createPcmRecorder, type PcmRecording } from "./pcmRecorder";
import { microphoneProblem } from "./takeProblem";
import { loadWorkletModule } from "./workletTap";

interface HeldTakeHandlers {
  /** The button goes down: what still sounds has to end now, or it is in the take. */
  onPress?: () => void;
  /** The microphone is on. */
  onRecording?: () => void;
  /** The button was let go: here is what was said. */
  onTake: (take: PcmRecording) => void;
  /** No take: let go before the microphone was on, or the press was cancelled. */
  onAbort: () => void;
  /** The microphone did not come on, or went away. The text tells the learner why. */
  onFailed: (text: MessageKey) => void;
}

/**
 * A take that lasts as long as a button is held: the microphone is on exactly meanwhile. The handlers
 * called are always those of the latest render, and none once the page has gone.
 */
export function useHeldTake(handlers: HeldTakeHandlers) {
  const [state, setState] = useState<"idle" | "starting" | "recording">("idle");
  const latest = useRef(handlers);
  useLayoutEffect(() => {
    latest.current = handlers;
  });

  const [tap] = useState(createLastingTap);
  const [recorder] = useState(() => createPcmRecorder(tap));
  const [holds] = useState(createRuns);

  useEffect(() => {
    // So that the first take begins as fast as the others. Should it fail, the press tries again.
    loadWorkletModule().catch(() => undefined);
    const stopListening = recorder.onLost(() => {
      holds.end();
      recorder.cancel();
      setState("idle");
      latest.current.onFailed("voice.micDenied");
    });
    return () => {
      stopListening();
      holds.end();
      recorder.cancel();
      tap.close();
    };
  }, [holds, recorder, tap]);

  const press = useCallback(async () => {
    const isLatest = holds.begin();
    setState("starting");
    latest.current.onPress?.();
    try {
      await recorder.start();
    } catch (error) {
      if (!isLatest()) return;
      setState("idle");
      latest.current.onFailed(microphoneProblem(error));
      return;
    }
    if (!isLatest()) return;
    setState(recorder.isActive ? "recording" : "idle");
    if (recorder.isActive) latest.current.onRecording?.();
    else latest.current.onAbort();
  }, [holds, recorder]);

  const release = useCallback(async () => {
    // Before the microphone is on, this has it stay off, and `press` tells the outcome.
    const take = await recorder.stop();
    setState("idle");
    if (take) latest.current.onTake(take);
  }, [recorder]);

  const abort = useCallback(() => {
    const wasOn = recorder.isActive;
    recorder.cancel();
    setState("idle");
    if (wasOn) latest.current.onAbort();
  }, [recorder]);

  return { state, press, release, abort, onEnergy: recorder.onEnergy };
}

export type HeldTake = ReturnType<typeof useHeldTake>;
