// @vitest-environment jsdom
import { act, useEffect } from "react";
import { createRoot } from "react-dom/client";
import { beforeEach, expect, test, vi } from "vitest";
import { isRecordingActive } from "../api/recordingActivity";
import { createLastingTap } from "./lastingTap";
import { createPcmRecorder } from "./pcmRecorder";
import { type HeldTake, useHeldTake } from "./useHeldTake";

// Tells React that updates are wrapped in act here; otherwise it warns about each of them.
vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
vi.stubGlobal("fetch", async () => new Response(""));
URL.createObjectURL = () => "blob:recorder";

/**
 * Stopping changes only the state and sends no "ended" event, as with real tracks. A test that
 * takes the device away has to send the event itself.
 */
class Track extends EventTarget {
  readyState = "live";
  stop = () => void (this.readyState = "ended");
}

/** A device of 48 kHz whose owner answers the browser's question when the test says so. */
const microphone = {
  tracks: [] as Track[],
  questions: [] as { allow: () => void; refuse: (name: string) => void }[],
  port: { onmessage: null as ((event: { data: Float32Array }) => void) | null, postMessage() {} },
  // Each block holds 128 samples, so 375 of them are 48,000 samples, which is one second at 48
  // kHz.
  hear: (blocks: number, loudness = 0.5) => {
    for (let i = 0; i < blocks; i += 1)
      microphone.port.onmessage?.({ data: new Float32Array(128).fill(loudness) });
  },
  isOn: () => microphone.tracks.some(({ readyState }) => readyState === "live"),
};

/**
 * Each request stays open until the test answers it, so a release or a second press can come in
 * between.
 */
const getUserMedia = () =>
  new Promise((resolve, reject) => {
    microphone.questions.push({
      allow: () => {
        const track = new Track();
        microphone.tracks.push(track);
        resolve({ getTracks: () => [track] });
      },
      refuse: (name) => reject(new DOMException("No", name)),
    });
  });
vi.stubGlobal("navigator", { mediaDevices: { getUserMedia } });

/**
 * Stands in for the worklet, the gain and the source alike. All share one port, so sound reaches
 * the handler that was set last.
 */
class Node {
  port = microphone.port;
  connect = (next: unknown) => next;
  disconnect() {}
}
vi.stubGlobal("AudioWorkletNode", Node);
vi.stubGlobal("GainNode", Node);
vi.stubGlobal(
  "AudioContext",
  class {
    sampleRate = 48_000;
    state = "running";
    resume = async () => undefined;
    suspend = async () => undefined;
    audioWorklet = { addModule: async () => undefined };
    createMediaStreamSource = () => new Node();
    close = async () => undefined;
  },
);

let take!: HeldTake;
const told: string[] = [];
const tell = (event: string) => () => void told.push(event);

function Page() {
  const shown = useHeldTake({
    onPress: tell("press"),
    onRecording: tell("on"),
    onTake: ({ durationMs }) => told.push(`take of ${durationMs} ms`),
    onAbort: tell("abort"),
    onFailed: (text) => told.push(text),
  });
  // Runs after each render, so the tests press and release with the newest take and not with one
  // from an earlier state.
  useEffect(() => {
    take = shown;
  });
  return null;
}

const root = createRoot(document.createElement("div"));
const press = () => act(async () => void take.press());
const release = () => act(async () => void take.release());
/**
 * Answers the oldest open question first. The name of the error matters only for a refusal.
 */
const answer = (how: "allow" | "refuse") =>
  act(async () => microphone.questions.shift()?.[how]("NotAllowedError"));

// The old page is taken down before the lists are emptied, so that nothing it does on leaving
// shows up in the next test.
beforeEach(async () => {
  await act(async () => root.render(null));
  await act(async () => root.render(<Page />));
  microphone.tracks.length = 0;
  microphone.questions.length = 0;
  told.length = 0;
});

test("the microphone is on while the button is held, and then the take is there", async () => {
  await press();
  await answer("allow");
  expect([take.state, isRecordingActive()]).toEqual(["recording", true]);
  // The first 375 blocks make the 1000 ms. The same number after the release must not lengthen the
  // take.
  microphone.hear(375);
  await release();
  microphone.hear(375);
  expect(told).toEqual(["press", "on", "take of 1000 ms"]);
});

test.each<[string, () => Promise<void>, string[]]>([
  [
    "let go to answer yes",
    async () => {
      // The stream arrives when nobody holds the button any more. It has to be switched off again,
      // and the page hears of an abort instead of a take.
      await release();
      await answer("allow");
    },
    ["press", "abort"],
  ],
  [
    "let go to answer no",
    async () => {
      // A refusal is reported even after the release, in place of the abort.
      await release();
      await answer("refuse");
    },
    ["press", "voice.micDenied"],
  ],
  [
    "the page is left before the answer",
    async () => {
      await act(async () => root.render(null));
      await answer("allow");
    },
    ["press"],
  ],
  [
    "the headset is taken away, then the finger",
    async () => {
      await answer("allow");
      // The loss of the device already ends the take with a message, so the release after it must
      // add no second event.
      await act(async () => microphone.tracks[0]?.dispatchEvent(new Event("ended")));
      await release();
    },
    ["press", "on", "voice.micDenied"],
  ],
  [
    "pressed again before the answer, and let go at the end",
    async () => {
      await release();
      await press();
      // The first answer belongs to the press that was given up, so its track is ended, and only
      // the second one records. No sound was heard in it, hence a take of 0 ms.
      await answer("allow");
      await answer("allow");
      expect(microphone.tracks.map(({ readyState }) => readyState)).toEqual(["ended", "live"]);
      await release();
    },
    ["press", "press", "on", "take of 0 ms"],
  ],
])("%s: no microphone stays on, and reference voices play", async (_case, happen, events) => {
  await press();
  await happen();
  expect(told).toEqual(events);
  expect([microphone.isOn(), isRecordingActive()]).toEqual([false, false]);
});

test("a reset keeps whole blocks from the end, and counts from there", async () => {
  const recorder = createPcmRecorder(createLastingTap());
  const frames: number[] = [];
  recorder.onEnergy(({ frame }) => frames.push(frame));
  // Not awaited yet, since the start waits for the microphone question that the next line answers.
  // That line throws, and is tried again, until the question is there.
  const started = recorder.start();
  await vi.waitFor(() => microphone.questions.shift()!.allow());
  await started;
  // The quiet blocks are there to be thrown away: if any outlived the reset, the loudness at the
  // end would fall below 0.5.
  microphone.hear(1000, 0.1);
  microphone.hear(188, 0.5);
  const kept = recorder.resetCapture();
  // 188 blocks of 128 samples are 24,064 samples, or 501 ms when rounded. Blocks are not cut, so
  // the length is not an even 500.
  expect(kept).toMatchObject({ durationMs: 501, sampleRate: 48_000 });
  expect(kept.energyFrames).toHaveLength(188);
  microphone.hear(187, 0.5);
  // The kept blocks are numbered anew from 1 to 188, so the first one after the reset is 189.
  expect(frames.slice(-187)[0]).toBe(189);
  // Half a second gives 8000 samples, as the recorder hands out 16,000 a second and not the 48,000
  // of the device.
  expect(recorder.snapshot(0.5).samples).toHaveLength(8000);

  const recording = await recorder.stop();
  // 188 kept and 187 new blocks make 375, which is exactly one second.
  expect(recording).toMatchObject({ durationMs: 1000, rms: expect.closeTo(0.5) });
  // The header takes 44 bytes, and each of the 16,000 samples takes two.
  expect(recording?.blob.size).toBe(44 + 2 * 16_000);
  expect(await recorder.stop()).toBeNull();
});
