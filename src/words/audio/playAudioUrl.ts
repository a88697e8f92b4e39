export interface PlayCallbacks {
  onEnded?: () => void;
  /** At most once for each playback. */
  onError?: (error: unknown) => void;
}

const isNamed = (error: unknown, name: string) => error instanceof DOMException && error.name === name;

/**
 * Starts a sound and hands back its element at once.
 *
 * With `recover` the address is an object URL of a file on the device, freed here when the sound is
 * over. When that file turns out to be broken, `recover` finds another address, which plays in the
 * same element: whoever holds it keeps control.
 */
export function playAudioUrl(
  url: string,
  { onEnded, onError }: PlayCallbacks = {},
  recover?: () => Promise<string>,
): HTMLAudioElement {
  const audio = new Audio();
  let isHeld = Boolean(recover);
  const release = () => {
    if (isHeld) URL.revokeObjectURL(url);
    isHeld = false;
  };

  const start = (source: string, onFailure: (error: unknown) => void) => {
    let failed = false;
    // A broken file reports itself twice: by an event and by the refused start.
    const fail = (error: unknown) => {
      // Paused while it was loading. That is no failure.
      if (failed || isNamed(error, "AbortError")) return;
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
    // The browser wants a tap before the first sound. The file is sound.
    if (!recover || isNamed(error, "NotAllowedError")) return giveUp(error);
    try {
      const source = await recover();
      if (!audio.paused) start(source, giveUp);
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

/** Ends a sound for good, with its download. */
export function discardAudio(audio: HTMLAudioElement): void {
  audio.pause();
  audio.removeAttribute("src");
  audio.load();
}
