import { createRuns } from "@/platform/latestOnly";
import { discardAudio, openPlayer, playAudioUrl } from "@/words/audio/playAudioUrl";
import { takeFloor } from "../player/takeFloor";

interface CardVoiceHandlers {
  /** It has come to its end, was paused, or gave way to another voice. */
  onStopped: () => void;
  onFailed: (error: unknown) => void;
}

/** The model voice behind the play button of the sentence in sight. */
export function createCardVoice({ onStopped, onFailed }: CardVoiceHandlers) {
  const sounds = createRuns();
  let audio: HTMLAudioElement | null = null;

  const drop = () => {
    const dropped = audio;
    sounds.end();
    audio = null;
    if (dropped) discardAudio(dropped);
  };
  const end = () => {
    drop();
    onStopped();
  };
  const fail = (error: unknown) => {
    drop();
    onFailed(error);
  };

  return {
    end,
    /** Goes on where it was paused; `findUrl` is asked for a sentence that was not heard yet. */
    play: async (findUrl: () => Promise<string>): Promise<void> => {
      takeFloor(end);
      if (audio) {
        await audio.play().catch(fail);
        return;
      }
      const isWanted = sounds.begin();
      const player = openPlayer();
      try {
        const url = await findUrl();
        if (!isWanted()) return;
        audio = playAudioUrl(url, { onEnded: end, onError: fail }, undefined, player);
        // By its button, or by a headset that was taken off.
        player.addEventListener("pause", () => {
          if (audio === player && !player.ended) onStopped();
        });
      } catch (error) {
        if (isWanted()) fail(error);
      }
    },
    pause: () => {
      if (audio) audio.pause();
      else end();
    },
  };
}
