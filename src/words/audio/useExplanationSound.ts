import { useEffect, useRef, useState } from "react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { PLAYBACK_FAILED_MESSAGE, textAudioErrorMessage } from "./audioErrors";
import { playTextAudio } from "./audioService";
import { discardAudio, isRefusedStart, replayAudio } from "./playAudioUrl";

/** The spoken explanation of one word: its sound, and what a player shows of it. */
export function useExplanationSound(wordId: string, findScript: () => Promise<string | null>) {
  const { t } = useI18n();
  const [isBusy, setIsBusy] = useState(false);
  const [isPlaying, setIsPlaying] = useState(false);
  const [isReady, setIsReady] = useState(false);
  const current = useRef<HTMLAudioElement | null>(null);
  const isMounted = useRef(false);

  const drop = () => {
    if (current.current) discardAudio(current.current);
    current.current = null;
    setIsPlaying(false);
  };

  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
      // It lasts for minutes, and nothing could stop it any more.
      if (current.current) discardAudio(current.current);
    };
  }, []);

  const fail = (error: unknown) => {
    drop();
    // The browser only wants another tap, and the player offers that anyway.
    if (isRefusedStart(error)) return;
    console.error("Audio playback failed:", error);
    toast.error(PLAYBACK_FAILED_MESSAGE);
  };

  const hold = (audio: HTMLAudioElement) => {
    current.current = audio;
    // The element knows best: calls, headphones and the lock screen pause it too.
    const follow = () => {
      if (current.current === audio) setIsPlaying(!audio.paused);
    };
    audio.addEventListener("play", follow);
    audio.addEventListener("pause", follow);
    follow();
  };

  const replay = (audio: HTMLAudioElement) =>
    replayAudio(audio, (error) => {
      if (current.current === audio) fail(error);
    });

  const speak = async (text: string, forceRegenerate: boolean) => {
    let hasFailed = false;
    const onError = (error: unknown) => {
      hasFailed = true;
      fail(error);
    };
    const metadata = { wordId };
    const script = { text, type: "script", metadata, forceRegenerate, onError };
    const audio = (await playTextAudio(script))?.audio;
    if (!audio) return;
    setIsReady(true);
    if (hasFailed) return;
    // Only paused: a player that was opened in the meantime may have joined and plays it again.
    if (!isMounted.current) return audio.pause();
    hold(audio);
    if (audio.paused) replay(audio);
  };

  const synthesise = async (forceRegenerate: boolean) => {
    setIsBusy(true);
    drop();
    try {
      const text = await findScript();
      if (text && isMounted.current) await speak(text, forceRegenerate);
    } catch (error) {
      console.error("Audio script playback failed:", error);
      toast.error(textAudioErrorMessage(error, t("audio.generateScriptFailed")));
    } finally {
      setIsBusy(false);
    }
  };

  return {
    isBusy,
    isPlaying,
    isReady,
    play: () => {
      const audio = current.current;
      // A file of the device is let go at its end. Asking for it again finds it at once.
      if (!audio || (audio.ended && audio.src.startsWith("blob:"))) return void synthesise(false);
      replay(audio);
    },
    pause: () => current.current?.pause(),
    stop: () => {
      if (!current.current) return;
      current.current.pause();
      current.current.currentTime = 0;
    },
    regenerate: () => void synthesise(true),
    /** The script has changed: the next play speaks the new one. */
    reset: () => {
      drop();
      setIsReady(false);
    },
  };
}
