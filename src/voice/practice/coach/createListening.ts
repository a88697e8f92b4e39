import { withDeadline } from "@/api/deadline";
import type { WordV2 } from "@/words/api/records";
import { playWordAudio } from "@/words/audio/audioService";
import { isRecordingActive } from "../api/recordingActivity";
import { fetchRoundReferenceAudio, type PracticeRound } from "../api/rounds";
import { isOutOfPoints } from "../api/wallet";
import { takeFloor } from "../player/takeFloor";
import { createCardVoice } from "./cardVoice";
import type { VoicePracticeAction } from "./practiceState";
import { isSentenceRound } from "./practiceTarget";

interface Practice {
  roundOf: () => PracticeRound | null;
  dispatch: (action: VoicePracticeAction) => boolean;
  noteShortage: (error: unknown) => void;
  onReply: (payload: unknown) => void;
}

/** The model voices of a practice, on its cards and in the player below them. */
export function createListening({ roundOf, dispatch, noteShortage, onReply }: Practice) {
  let reference: { round: PracticeRound; url: Promise<string> } | null = null;

  async function fetchReference(round: PracticeRound): Promise<string> {
    const asked = fetchRoundReferenceAudio(round.id ?? "");
    const reply = await withDeadline(asked);
    onReply(reply);
    if (!reply.audio_url) throw new Error("no reference voice");
    return reply.audio_url;
  }

  /** It costs points, so each round asks for it once, whoever plays it. */
  function findReference(round: PracticeRound): Promise<string> {
    if (reference?.round === round) return reference.url;
    const asked = { round, url: fetchReference(round) };
    reference = asked;
    asked.url.catch(() => {
      if (reference === asked) reference = null;
    });
    return asked.url;
  }

  const explain = (error: unknown) => {
    if (!isOutOfPoints(error)) return dispatch({ type: "PLAY_FAILED" });
    noteShortage(error);
    return dispatch({ type: "PLAY_INSUFFICIENT" });
  };
  const card = createCardVoice({
    onStopped: () => dispatch({ type: "PLAY_ENDED" }),
    onFailed: (error) => {
      // Its address may have lapsed: the next press asks for another one.
      reference = null;
      explain(error);
    },
  });

  return {
    /** The play button of the sentence in sight. */
    playSentence: () => {
      const round = roundOf();
      if (!round || isRecordingActive()) return;
      if (dispatch({ type: "PLAY_STARTED" })) void card.play(() => findReference(round));
      else card.pause();
    },

    playWord: async (word: WordV2) => {
      if (isRecordingActive()) return;
      let isWanted = true;
      let audio: HTMLAudioElement | null = null;
      takeFloor(() => {
        isWanted = false;
        audio?.pause();
      });
      audio = (await playWordAudio(word))?.audio ?? null;
      if (!isWanted) audio?.pause();
    },

    /** For the player, at its first press and when what it got does not play. */
    findRecording: async (isBroken: boolean): Promise<string | null> => {
      const round = roundOf();
      if (!round) return null;
      if (isBroken) reference = null;
      if (!isSentenceRound(round)) {
        const { word } = round;
        return (word && (await playWordAudio(word, { resolveOnly: true }))?.url) ?? null;
      }
      try {
        return await findReference(round);
      } catch (error) {
        if (roundOf() === round) explain(error);
        throw error;
      }
    },
  };
}
