/*
 * Shows a connected talk: the orb and a level meter, the camera preview, the words said so far,
 * and the button that hangs up. Phase and flags come in as `state`, while loudness is read through
 * the session's level functions and the camera picture through the camera's own store. The `texts`
 * prefix picks the wording, and with the translation prefix it also brings in the row that turns
 * the direction round. Presses go to the session, whose changes come back as a new `state`; only
 * the preview writes to a DOM element itself.
 */
import { ArrowLeftRight, Mic, PhoneOff } from "lucide-react";
import { useEffect, useRef, useSyncExternalStore } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Alert } from "@/ui/Alert";
import { BottomBar } from "@/ui/BottomBar";
import { Button } from "@/ui/Button";
import { IMPATIENT_PRESS_MS, singly } from "@/ui/doublePress";
import { LevelMeter } from "../shared/LevelMeter";
import { VoiceOrb } from "./orb/VoiceOrb";
import type { TalkView } from "./talkView";
import { TalkWords } from "./TalkWords";
import { languageLabel } from "./translationLanguages";

/** Both sides talk and listen. */
export function LiveTalk({ state, session, texts }: TalkView) {
  const { t } = useI18n();
  // The partner's voice wins over a silent microphone: with both flags true the orb shows "ai",
  // since he can still be heard, and the alert below tells of the microphone.
  const { isAiSpeaking, isDeaf } = state;
  return (
    <>
      <section className="relative flex flex-col items-center gap-2">
        <p className="absolute top-0 left-0 flex items-center gap-2 text-sm text-muted-foreground">
          <span aria-hidden className="size-2 rounded-full bg-success" />
          {t(`${texts}.connected`)}
        </p>
        <CameraPreview session={session} />
        <VoiceOrb
          state={isAiSpeaking ? "ai" : isDeaf ? "idle" : "user"}
          level={isAiSpeaking ? session.aiLevel : session.micLevel}
          className="w-[clamp(0px,60dvh-20rem,13rem)]"
        />
        <output className="text-2xl/8 font-semibold">
          {t(`${texts}.${isAiSpeaking ? "aiSpeaking" : "listening"}`)}
        </output>
        <LevelMeter level={session.micLevel} tone="bg-success" className="h-6" />
      </section>
      {texts === "voice.translation" && <LiveDirection state={state} session={session} />}
      <TalkWords session={session} />
      <BottomBar className="space-y-2">
        {isDeaf && <Alert variant="destructive">{t("voice.realtime.error.micUnavailable")}</Alert>}
        <Button
          variant="destructive"
          size="lg"
          className="w-full"
          // "Talk again" comes to the same place, and would hide the report.
          onClick={singly(() => session.hangUp(), IMPATIENT_PRESS_MS)}
        >
          <PhoneOff aria-hidden />
          {t(`${texts}.hangUp`)}
        </Button>
        {!isDeaf && (
          <p className="flex items-center justify-center gap-1.5 text-xs text-muted-foreground">
            <Mic aria-hidden className="size-3.5" />
            {t(`${texts}.micLive`)}
          </p>
        )}
      </BottomBar>
    </>
  );
}

/** What the partner sees. */
function CameraPreview({ session }: Pick<TalkView, "session">) {
  const { t } = useI18n();
  // The camera has a store of its own, so turning it on or flipping it does not pass through the
  // talk's `state`.
  const { stream } = useSyncExternalStore(session.camera.state.subscribe, session.camera.state.get);
  const video = useRef<HTMLVideoElement>(null);
  useEffect(() => {
    // A stream is an object and has to be set on the element. This runs after the video is
    // mounted, and again when a flip brings another stream; with the camera off there is no
    // element, hence the check.
    if (video.current) video.current.srcObject = stream;
  }, [stream]);
  // This has to stay below the hooks, which React needs in the same order on each render.
  if (!stream) return null;
  return (
    <video
      ref={video}
      autoPlay
      muted
      playsInline
      aria-label={t("voice.realtime.cameraPreview")}
      className="absolute top-0 right-0 z-10 w-[min(6rem,12dvh)] -scale-x-100 rounded-xl border border-border bg-muted shadow-md md:w-[min(8rem,14dvh)]"
    />
  );
}

/**
 * Keyed by `directionSwitch`. With "none" the note is null and its output element stays in place,
 * empty, so a later note changes the text of an element that is already there.
 */
const SWITCH_NOTES = {
  none: null,
  waiting: "voice.translation.switchingDirection",
  failed: "voice.translation.directionSwitchFailed",
} as const;

function LiveDirection({ state, session }: Pick<TalkView, "state" | "session">) {
  const { t, locale } = useI18n();
  // While a switch is waiting this is already the new pair. From de → en it shows en → de at once,
  // and goes back to de → en if the relay refuses or does not answer in time.
  const { source, target } = state.direction;
  const note = SWITCH_NOTES[state.directionSwitch];
  return (
    <div className="flex min-h-14 items-center gap-3 rounded-xl border border-border bg-card px-4 py-2">
      <div className="min-w-0 flex-1">
        <p className="text-sm">
          {t("voice.translation.direction")}: {languageLabel(source, locale)} →{" "}
          {languageLabel(target, locale)}
        </p>
        <output className="block text-xs text-muted-foreground">{note && t(note)}</output>
      </div>
      <Button
        variant="link"
        disabled={state.directionSwitch === "waiting"}
        onClick={singly(() => session.swapDirection())}
      >
        <ArrowLeftRight aria-hidden />
        {t("voice.translation.swapLanguages")}
      </Button>
    </div>
  );
}
