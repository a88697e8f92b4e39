/*
 * Replaces the browser's microphone and sound contexts with ones that a test controls. An init
 * script builds them before the page's own scripts run and leaves them on the window, where the
 * returned functions reach them to speak, to interrupt sound and to count what is still open. A
 * separate helper makes the page believe that it is hidden or visible.
 */
import type { Page } from "@playwright/test";

interface Devices {
  voice: GainNode;
  tracks: MediaStreamTrack[];
  contexts: AudioContext[];
}

/**
 * A handle leaves the objects in the page, since audio nodes and tracks cannot be copied out to
 * the test.
 */
const devices = (page: Page) =>
  page.evaluateHandle(() => (window as unknown as { devices: Devices }).devices);

/** A microphone that hears a voice while the test says so. Call it before the page is opened. */
export async function useVoiceDevices(page: Page) {
  await page.addInitScript(() => {
    const contexts: AudioContext[] = [];
    // Created before the class is replaced below, so this context is missing from the list: it is
    // neither suspended nor counted.
    const device = new AudioContext();
    const voice = new GainNode(device, { gain: 0 });
    const sound = new OscillatorNode(device, { type: "sawtooth", frequency: 140 });
    sound.connect(voice);
    sound.start();
    const tracks: MediaStreamTrack[] = [];
    navigator.mediaDevices.getUserMedia = async () => {
      await device.resume();
      // Each request gets its own stream from the one voice, so stopping one leaves the others
      // live.
      const microphone = new MediaStreamAudioDestinationNode(device);
      voice.connect(microphone);
      tracks.push(...microphone.stream.getTracks());
      return microphone.stream;
    };
    window.AudioContext = class extends AudioContext {
      constructor(options?: AudioContextOptions) {
        super(options);
        contexts.push(this);
      }
    };
    Object.assign(window, { devices: { voice, tracks, contexts } });
  });

  return {
    speak: async (ms: number) => {
      const known = await devices(page);
      await known.evaluate(async ({ voice }, duration) => {
        voice.gain.value = 0.2;
        await new Promise((resolve) => setTimeout(resolve, duration));
        voice.gain.value = 0;
      }, ms);
    },
    /** As a call or an alarm does. */
    takeSound: async () =>
      (await devices(page)).evaluate(async ({ contexts }) => {
        const running = contexts.filter(({ state }) => state === "running");
        await Promise.all(running.map((context) => context.suspend()));
      }),
    /** Microphones and sound contexts that the page holds. */
    open: async () =>
      (await devices(page)).evaluate(({ tracks, contexts }) => ({
        microphones: tracks.filter(({ readyState }) => readyState === "live").length,
        contexts: contexts.filter(({ state }) => state !== "closed").length,
      })),
  };
}

/** As when another window covers the page, or the phone is locked. */
export const setHidden = (page: Page, hidden: boolean) =>
  page.evaluate((isHidden) => {
    // Without configurable, a second call could not redefine the properties to show the page
    // again.
    Object.defineProperties(document, {
      hidden: { configurable: true, value: isHidden },
      visibilityState: { configurable: true, value: isHidden ? "hidden" : "visible" },
    });
    document.dispatchEvent(new Event("visibilitychange"));
  }, hidden);
