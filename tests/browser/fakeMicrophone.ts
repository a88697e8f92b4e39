import type { Page } from "@playwright/test";

interface Device {
  speak: (ms: number) => void;
  unplug: () => void;
  plugIn: () => void;
  /** What the page has not given back. */
  inUse: () => { microphones: number; audioContexts: number };
}

const device = (page: Page) =>
  page.evaluateHandle(() => (window as unknown as { device: Device }).device);

/** A headset that speaks when the test says so. It also counts what the page holds. */
export async function useFakeMicrophone(page: Page) {
  await page.addInitScript(() => {
    const tracks: MediaStreamTrack[] = [];
    const contexts: AudioContext[] = [];
    const OwnContext = window.AudioContext;
    window.AudioContext = class extends OwnContext {
      constructor(options?: AudioContextOptions) {
        super(options);
        contexts.push(this);
      }
    };
    let isPluggedIn = true;
    let voice: GainNode | undefined;
    navigator.mediaDevices.getUserMedia = async () => {
      if (!isPluggedIn) throw new DOMException("No microphone", "NotFoundError");
      const room = new OwnContext();
      const throat = new OscillatorNode(room, { type: "sawtooth", frequency: 140 });
      voice = new GainNode(room, { gain: 0 });
      const output = new MediaStreamAudioDestinationNode(room);
      throat.connect(voice).connect(output);
      throat.start();
      tracks.push(...output.stream.getTracks());
      return output.stream;
    };
    const own: Device = {
      speak(ms) {
        const speaking = voice;
        if (!speaking) return;
        speaking.gain.value = 0.2;
        setTimeout(() => (speaking.gain.value = 0), ms);
      },
      unplug() {
        isPluggedIn = false;
        const track = tracks.at(-1);
        track?.stop();
        track?.dispatchEvent(new Event("ended"));
      },
      plugIn: () => void (isPluggedIn = true),
      inUse: () => ({
        microphones: tracks.filter(({ readyState }) => readyState === "live").length,
        audioContexts: contexts.filter(({ state }) => state !== "closed").length,
      }),
    };
    Object.assign(window, { device: own });
  });
  return {
    speak: async (ms = 1200) => (await device(page)).evaluate((own, time) => own.speak(time), ms),
    unplug: async () => (await device(page)).evaluate((own) => own.unplug()),
    plugIn: async () => (await device(page)).evaluate((own) => own.plugIn()),
    inUse: async () => (await device(page)).evaluate((own) => own.inUse()),
  };
}
