export interface PlayCallbacks {
  onEnded?: () => void;
  /** At most once for each playback. */
  onError?: (error: unknown) => void;
}

const isNamed = (error: unknown, name: string) =>
  error instanceof DOMException && error.name === name;

/** The browser lets no sound start before the first tap on the page. Nothing is wrong with it. */
export const isRefusedStart = (error: unknown) => isNamed(error, "NotAllowedError");

/** Paused while it was loading. That is no failure either. */
const isInterruptedStart = (error: unknown) => isNamed(error, "AbortError");

/**
 * Safari lets an element play only within seconds of a tap, unless the tap itself loaded it. This
 * makes one, for a sound that may take longer to arrive.
 */
export function openPlayer(): HTMLAudioElement {
  const audio = new Audio();
  audio.load();
  return audio;
}

/**
 * Starts a sound and hands back its element at once.
 *
 * With `recover` the address is an object URL of a file on the device, freed here when the sound is
 * over. When that file turns out to be broken, `recover` finds another address, which plays in the
 * same element: whoever holds it keeps control. Null says that there is none and that the learner
 * has been told.
 */
export function playAudioUrl(
  url: string,
  { onEnded, onError }: PlayCallbacks = {},
  recover?: () => Promise<string | null>,
  audio = new Audio(),
): HTMLAudioElement {
  let isHeld = Boolean(recover);
  const release = () => {
    if (isHeld) URL.revokeObjectURL(url);
    isHeld = false;
  };

  const start = (source: string, onFailure: (error: unknown) => void) => {
    let failed = false;
    // A broken file reports itself twice: by an event and by the refused start.
    const fail = (error: unknown) => {
      if (failed || isInterruptedStart(error)) return;
      failed = true;
      release();
      onFailure(error);
    };
    audio.onerror = () => fail(audio.error);
    audio.src = source;
    audio.play().catch(fail);
  };
  const giveUp = (error: unknown) => onError?.(error);
  const replace = async (error: unknown) => {
    if (!recover || isRefusedStart(error)) return giveUp(error);
    try {
      const source = await recover();
      if (source && !audio.paused) start(source, giveUp);
    } catch (recoverError) {
      giveUp(recoverError);
    }
  };

  audio.onended = () => {
    release();
    onEnded?.();
  };
  audio.onemptied = release;
  start(url, (error) => void replace(error));
  return audio;
}

export function replayAudio(audio: HTMLAudioElement, onError: (error: unknown) => void): void {
  audio.currentTime = 0;
  audio.play().catch((error: unknown) => {
    if (!isInterruptedStart(error)) onError(error);
  });
}

/** Ends a sound for good, with its download. */
export function discardAudio(audio: HTMLAudioElement): void {
  audio.pause();
  audio.removeAttribute("src");
  audio.load();
}
