import { Pause, Play, Repeat } from "lucide-react";
import { useEffect, useEffectEvent, useState, useSyncExternalStore, type ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { isDoublePress } from "@/ui/doublePress";
import { formatPlaybackTime } from "./formatPlaybackTime";
import type { Span } from "./loop";
import { PlayerControlButton } from "./PlayerControlButton";
import { createReferencePlayer } from "./referencePlayer";
import { Waveform } from "./Waveform";

interface ReferenceAudioPlayerProps {
  audioUrl?: string | null;
  /** Asked by Play where no address is known yet, or where that one is broken: it may have lapsed. */
  resolveAudioUrl?: (isBroken: boolean) => Promise<string | null | undefined>;
  /** The class under which the device keeps the file: "listening" for whole passages. */
  cacheType?: string;
  /** A loop that the screen wants, such as the present sentence. */
  loopSpan?: Span | null;
  onPlayingChange?: (isPlaying: boolean) => void;
  /** With each frame. Whoever listens must not render as often. */
  onTimeChange?: (seconds: number) => void;
  silenced?: boolean;
  /** At the end of the row of buttons: the microphone, "next". */
  controls?: ReactNode;
}

/**
 * A recording to listen to before one reads it aloud. Silent for as long as any microphone is on. The
 * player of another text gets another `key`.
 */
export function ReferenceAudioPlayer(props: ReferenceAudioPlayerProps) {
  const { audioUrl, resolveAudioUrl, cacheType = "sentence", loopSpan, silenced = false } = props;
  const { t } = useI18n();
  const [player] = useState(createReferencePlayer);
  const state = useSyncExternalStore(player.state.subscribe, player.state.get);
  const { isPlaying, second, duration, loop } = state;
  const [found, setFound] = useState<string | null>(null);
  // A recording that the screen names takes the place of one that was asked for.
  const url = audioUrl || found;
  const tellPlaying = useEffectEvent((playing: boolean) => props.onPlayingChange?.(playing));
  const tellTime = useEffectEvent((seconds: number) => props.onTimeChange?.(seconds));

  useEffect(() => player.open(), [player]);
  useEffect(() => void player.setSource(url, cacheType), [player, url, cacheType]);
  useEffect(() => player.setSilenced(silenced), [player, silenced]);
  useEffect(() => player.time.subscribe(() => tellTime(player.time.get())), [player]);

  const { startSeconds, endSeconds } = loopSpan ?? {};
  useEffect(() => {
    const isSpan = startSeconds !== undefined && endSeconds !== undefined;
    player.setSpan(isSpan ? { startSeconds, endSeconds } : null);
  }, [player, startSeconds, endSeconds]);

  useEffect(() => {
    if (!isPlaying) return undefined;
    tellPlaying(true);
    return () => tellPlaying(false);
  }, [isPlaying]);

  const resolve = async (isBroken: boolean) => {
    const address = await resolveAudioUrl?.(isBroken);
    // Nothing was wrong with it: the network had broken off.
    if (address && address === url) void player.setSource(address, cacheType);
    setFound(address || null);
    return Boolean(address);
  };
  const { region } = loop;

  return (
    <div className="space-y-2">
      <Waveform player={player} />
      <p className="flex justify-between gap-3 px-1 text-xs text-muted-foreground tabular-nums">
        <span>{`${formatPlaybackTime(second)} / ${formatPlaybackTime(duration)}`}</span>
        <span className="truncate">
          {region
            ? `${formatPlaybackTime(region.startSeconds)} – ${formatPlaybackTime(region.endSeconds)}`
            : t("voice.loopHint")}
        </span>
      </p>
      <div className="flex items-center justify-around">
        <PlayerControlButton
          active
          icon={isPlaying ? <Pause aria-hidden /> : <Play aria-hidden />}
          onClick={(press) => {
            if (!isDoublePress(press)) void player.togglePlay(resolveAudioUrl && resolve);
          }}
        >
          {t(isPlaying ? "voice.pauseReference" : "voice.playShort")}
        </PlayerControlButton>
        <PlayerControlButton
          icon={<Repeat aria-hidden />}
          disabled={!region}
          active={loop.enabled}
          pressed={loop.enabled}
          onClick={(press) => {
            if (!isDoublePress(press)) player.toggleLoop();
          }}
        >
          {t("voice.loopShort")}
        </PlayerControlButton>
        {props.controls}
      </div>
    </div>
  );
}
