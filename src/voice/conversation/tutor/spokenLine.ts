const REPLY_FADE_OUT_MS = 300;
const FADE_STEP_MS = 20;
/** With all else that changes on the page it stays below 15 renders a second. */
const REVEAL_EVERY_MS = 120;
/** Where the sound does not say how long it is. */
const MS_PER_CHARACTER = 95;

/** "paused": the learner talked over it. */
export type LineEnd = "ended" | "error" | "paused";

export type SpokenLine = ReturnType<typeof createSpokenLine>;

/** One line of the tutor's voice, in the element that speaks all of them. */
export function createSpokenLine(audio: HTMLAudioElement, sound: Blob) {
  const url = URL.createObjectURL(sound);
  audio.src = url;
  audio.volume = 1;
  const listening = new AbortController();
  const { signal } = listening;
  let settle: (end: LineEnd) => void = () => undefined;
  const end = new Promise<LineEnd>((resolve) => {
    settle = resolve;
  });
  audio.addEventListener("ended", () => settle("ended"), { signal });
  audio.addEventListener("error", () => settle("error"), { signal });
  // A call or an unplugged headset pauses it, too: then the learner can still read all of it.
  audio.addEventListener("pause", () => settle(fade && !audio.ended ? "paused" : "ended"), {
    signal,
  });
  let fade: ReturnType<typeof setInterval> | undefined;
  let reveal: ReturnType<typeof setInterval> | undefined;

  return {
    /** Resolves when it can be heard, and fails when the browser does not play it. */
    play: () => audio.play(),

    /** Resolves once it is silent, whatever the reason. */
    end,

    /** Gives the beginning of the text that has been heard, until the line is over. */
    revealText(text: string, show: (heard: string) => void): void {
      clearInterval(reveal);
      let shown = 0;
      const look = () => {
        const { duration, currentTime } = audio;
        const lengthMs =
          Number.isFinite(duration) && duration > 0
            ? duration * 1000
            : text.length * MS_PER_CHARACTER;
        const progress = Math.min(1, (currentTime * 1000) / lengthMs);
        const heard = Math.max(1, Math.round(text.length * progress));
        if (heard !== shown) show(text.slice(0, heard));
        shown = heard;
      };
      look();
      reveal = setInterval(look, REVEAL_EVERY_MS);
      void end.then(() => clearInterval(reveal));
    },

    /** The learner has begun to speak: falls silent as a person would. */
    fadeOut(): void {
      if (audio.paused || fade) return;
      const { volume } = audio;
      const startedAt = performance.now();
      fade = setInterval(() => {
        const left = 1 - (performance.now() - startedAt) / REPLY_FADE_OUT_MS;
        audio.volume = volume * Math.max(0, left);
        if (left <= 0) audio.pause();
      }, FADE_STEP_MS);
      void end.then(() => clearInterval(fade));
    },

    /** Silence at once, and the sound's memory is free. */
    release(): void {
      clearInterval(reveal);
      clearInterval(fade);
      listening.abort();
      audio.pause();
      settle("paused");
      // Browsers keep the sound of an element for long after it has gone out of use.
      audio.removeAttribute("src");
      audio.load();
      URL.revokeObjectURL(url);
    },
  };
}
