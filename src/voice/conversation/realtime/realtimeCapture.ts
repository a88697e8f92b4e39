import { beginRecordingActivity } from "../../practice/api/recordingActivity";
import type { LastingTap } from "../../practice/capture/lastingTap";
import { requireLiveTrack } from "../../practice/capture/microphone";
import { floatToPcm16, rootMeanSquare } from "../../practice/capture/pcm";
import { createStreamingResampler } from "../../practice/capture/streamingResampler";
import { DEFAULT_DEVICE_SAMPLE_RATE } from "../../practice/capture/workletTap";
import { atEnd } from "./atEnd";

const REALTIME_DEFAULT_INPUT_RATE = 24_000;
const REALTIME_CAPTURE_FRAME_MS = 20;

export interface RealtimeCaptureOptions {
  /** Hz; what is no rate counts as the usual one. */
  rate: number | null | undefined;
  /** 20 ms of sound, 16 bits a sample. Its memory is used again for the next frame. */
  onFrame: (frame: Uint8Array) => void;
  onLevel: (level: number) => void;
}

export type RealtimeCapture = ReturnType<typeof createRealtimeCapture>;

/** Hands over a stream's sound as a steady row of short frames, until the signal ends it. */
export function createRealtimeCapture(tap: Pick<LastingTap, "open">) {
  return async (
    stream: MediaStream,
    signal: AbortSignal,
    { rate, onFrame, onLevel }: RealtimeCaptureOptions,
  ): Promise<void> => {
    requireLiveTrack(stream);
    const frameRate = rate && rate > 0 ? Math.round(rate) : REALTIME_DEFAULT_INPUT_RATE;
    const resampler = createStreamingResampler(frameRate);
    const frame = new Int16Array(Math.round((frameRate * REALTIME_CAPTURE_FRAME_MS) / 1000));
    const frameBytes = new Uint8Array(frame.buffer);
    let filled = 0;
    let deviceRate = DEFAULT_DEVICE_SAMPLE_RATE;

    const tapped = await tap.open(stream, (block) => {
      onLevel(rootMeanSquare(block));
      let samples = floatToPcm16(resampler.push(block, deviceRate));
      while (samples.length > 0) {
        const part = samples.subarray(0, frame.length - filled);
        frame.set(part, filled);
        filled += part.length;
        samples = samples.subarray(part.length);
        if (filled === frame.length) {
          filled = 0;
          onFrame(frameBytes);
        }
      }
    });
    deviceRate = tapped.sampleRate;
    atEnd(signal, tapped.close);
    atEnd(signal, beginRecordingActivity());
  };
}
