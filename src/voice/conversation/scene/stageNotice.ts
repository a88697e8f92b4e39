/*
 * Turns the player's state into what the stage shows: an icon, a title and sometimes a hint. The
 * phase picks a function from a table, and that function reads whatever else it needs from the
 * state. Texts stay message keys with parameters, so translating is left to the caller.
 */
import { Check, LoaderCircle, type LucideIcon, Mic, MicOff, Play, Volume2 } from "lucide-react";
import type { MessageKey, MessageParams } from "@/i18n/translate";
import { NO_SPEECH_AUTO_RETRIES } from "./immersivePlayerReducer";
import {
  currentTurn,
  type ImmersivePhase,
  type ImmersivePlayerState,
  noSpeechCount,
  roleLabelOf,
} from "./immersiveState";
import { sceneErrorText } from "./sceneErrors";

type Text = readonly [key: MessageKey, params?: MessageParams];

interface StageNotice {
  icon: LucideIcon;
  title: Text;
  hint?: Text;
}

/**
 * The spinner notice, shared by the phases in which the learner can only wait.
 */
const busy = (title: MessageKey): StageNotice => ({ icon: LoaderCircle, title: [title] });

/**
 * Partial on purpose: a phase without an entry falls through to the notice about requesting the
 * microphone.
 */
const NOTICES: Partial<Record<ImmersivePhase, (state: ImmersivePlayerState) => StageNotice>> = {
  run_issuing: () => busy("scene.immersive.issuingRun"),
  script_loading: () => busy("scene.immersive.loadingScript"),
  partner_audio_loading: () => busy("scene.immersive.partnerLoading"),
  partner_audio_playing: (state) => {
    // There may be no current turn, so the speaker's role is read with optional chaining.
    const role = roleLabelOf(state, currentTurn(state)?.speaker_role);
    return { icon: Volume2, title: ["scene.immersive.partnerSpeaking", { role }] };
  },
  partner_audio_retry: ({ error }) => ({ icon: Play, title: [sceneErrorText(error)] }),
  advancing: () => busy("scene.immersive.advancing"),
  learner_recording_arming: () => ({
    icon: Mic,
    title: ["scene.immersive.yourTurn"],
    hint: ["scene.immersive.arming"],
  }),
  learner_recording: ({ vadStatus }) => {
    // Silence after speech still counts as heard; otherwise the hint would fall back to "micLive"
    // at each pause between words.
    const isHeard = vadStatus === "speech_started" || vadStatus === "silence_after_speech";
    return {
      icon: Mic,
      title: ["scene.immersive.yourTurn"],
      hint: [isHeard ? "scene.immersive.hearingYou" : "scene.immersive.micLive"],
    };
  },
  turn_captured: () => ({ icon: Check, title: ["scene.immersive.captured"] }),
  learner_no_speech: (state) => {
    // These numbers fill the placeholders of the retry hint.
    const count = { attempt: noSpeechCount(state), total: NO_SPEECH_AUTO_RETRIES };
    return {
      icon: MicOff,
      title: ["scene.immersive.noSpeech"],
      hint: ["scene.immersive.noSpeechRetrying", count],
    };
  },
  learner_retry_exhausted: () => ({
    icon: MicOff,
    title: ["scene.immersive.noSpeech"],
    hint: ["scene.immersive.noSpeechExhausted"],
  }),
  finalizing: () => busy("scene.immersive.finalizing"),
};

/** Whose turn it is, in a few words. */
export const stageNotice = (state: ImmersivePlayerState): StageNotice =>
  NOTICES[state.phase]?.(state) ?? busy("scene.immersive.requestingMic");
