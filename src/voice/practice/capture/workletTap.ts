import type { Samples } from "./pcm";

const PCM_RECORDER_WORKLET_URL = "/voice-poc/pcm-recorder-worklet.js";
export const DEFAULT_DEVICE_SAMPLE_RATE = 48_000;

let moduleUrl: Promise<string> | undefined;

/**
 * Every take loads the module into a new audio context. From the page's memory it is there at once,
 * and without a network: the learner is already speaking.
 */
export function loadWorkletModule(): Promise<string> {
  moduleUrl ??= fetch(PCM_RECORDER_WORKLET_URL)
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

export interface WorkletTap {
  /** Hz, as the device gives it. */
  sampleRate: number;
  /** No further block comes. The stream is left as it is. */
  close: () => void;
}

/** Hands over the stream's sound block by block, some 350 a second. */
export async function openWorkletTap(
  stream: MediaStream,
  onBlock: (samples: Samples) => void,
): Promise<WorkletTap> {
  const context = new AudioContext();
  const nodes: AudioNode[] = [];
  const close = () => {
    for (const node of nodes) {
      if (node instanceof AudioWorkletNode) {
        node.port.onmessage = null;
        node.port.postMessage({ command: "stop" });
      }
      node.disconnect();
    }
    // It waits for the sound thread, and the upload of what was recorded should not.
    setTimeout(() => void context.close());
  };
  try {
    await Promise.all([
      context.state === "suspended" && context.resume(),
      loadWorkletModule().then((url) => context.audioWorklet.addModule(url)),
    ]);
    const source = context.createMediaStreamSource(stream);
    const recorder = new AudioWorkletNode(context, "pcm-recorder-processor");
    // Only what leads to the output is computed, and nobody wants to hear himself.
    const silence = new GainNode(context, { gain: 0 });
    nodes.push(source, recorder, silence);
    recorder.port.onmessage = ({ data }: MessageEvent<Samples>) => onBlock(data);
    source.connect(recorder).connect(silence).connect(context.destination);
    recorder.port.postMessage({ command: "start" });
    return { sampleRate: context.sampleRate || DEFAULT_DEVICE_SAMPLE_RATE, close };
  } catch (error) {
    close();
    throw error;
  }
}
