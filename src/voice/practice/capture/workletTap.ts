import { withDeadline } from "@/api/deadline";
import type { Samples } from "./pcm";

const PCM_RECORDER_WORKLET_URL = "/voice-poc/pcm-recorder-worklet.js";
/** A browser may leave open whether sound can go on, such as during a phone call. */
const RESUME_PATIENCE_MS = 1000;
export const DEFAULT_DEVICE_SAMPLE_RATE = 48_000;

let moduleUrl: Promise<string> | undefined;

/**
 * From the page's memory it is there at once, and without a network: when a sound context loads it,
 * the learner is already speaking.
 */
export function loadWorkletModule(): Promise<string> {
  moduleUrl ??= withDeadline(fetch(PCM_RECORDER_WORKLET_URL))
    .then((response) => {
      if (!response.ok) throw new Error(`Recorder module: HTTP ${response.status}`);
      return response.blob();
    })
    .then((code) => URL.createObjectURL(code));
  moduleUrl.catch(() => {
    moduleUrl = undefined;
  });
  return moduleUrl;
}

const deviceOf = (stream: MediaStream) => stream.getTracks()[0]?.label;

export type WorkletTap = Awaited<ReturnType<typeof openWorkletTap>>;

/** Hands over the stream's sound block by block, some 350 a second, from `start` on. */
export async function openWorkletTap(stream: MediaStream, onBlock: (samples: Samples) => void) {
  const context = new AudioContext();
  const device = deviceOf(stream);
  let tapped: MediaStream | null = null;
  let source: AudioNode | null = null;
  let isOn = false;

  // A call or an alarm takes the sound away, and the browser may leave it to the page to go on. Asked
  // while it is still "interrupted", Safari would stay silent for good.
  context.onstatechange = () => {
    if (isOn && context.state === "suspended") context.resume().catch(() => undefined);
  };

  function connect(tappedNext: MediaStream, recorder: AudioNode): void {
    source = context.createMediaStreamSource(tappedNext);
    source.connect(recorder);
    tapped = tappedNext;
  }

  try {
    await Promise.all([
      context.state === "suspended" && context.resume(),
      loadWorkletModule().then((url) => context.audioWorklet.addModule(url)),
    ]);
    const recorder = new AudioWorkletNode(context, "pcm-recorder-processor");
    // Only what leads to the output is computed, and nobody wants to hear himself.
    recorder.connect(new GainNode(context, { gain: 0 })).connect(context.destination);
    connect(stream, recorder);
    recorder.port.onmessage = ({ data }: MessageEvent<Samples>) => onBlock(data);

    const rest = () => {
      source?.disconnect();
      source = null;
      tapped = null;
    };
    return {
      sampleRate: context.sampleRate || DEFAULT_DEVICE_SAMPLE_RATE,
      start(): void {
        isOn = true;
        recorder.port.postMessage({ command: "start" });
      },
      stop(): void {
        isOn = false;
        recorder.port.postMessage({ command: "stop" });
      },

      /** Costs nothing then, until it is moved to a stream. */
      rest(): void {
        rest();
        context.suspend().catch(() => undefined);
      },

      /** False when it cannot listen there: another device may have another rate. */
      async moveTo(next: MediaStream): Promise<boolean> {
        if (next === tapped && context.state === "running") return true;
        if (deviceOf(next) !== device) return false;
        rest();
        try {
          const patience = new Promise((resolve) => setTimeout(resolve, RESUME_PATIENCE_MS));
          await Promise.race([context.resume(), patience]);
          connect(next, recorder);
          return context.state === "running";
        } catch {
          return false;
        }
      },

      close(): void {
        rest();
        recorder.port.onmessage = null;
        recorder.disconnect();
        // It waits for the sound thread, and the upload of what was recorded should not.
        setTimeout(() => context.close().catch(() => undefined));
      },
    };
  } catch (error) {
    void context.close();
    throw error;
  }
}
