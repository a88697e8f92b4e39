/*
 * Runs lists of actions through the reducer and checks the phase, the chat and the best score they
 * leave behind. The table cases start from `begun`, which goes as far as the first sentence card,
 * and add their own actions to it. The chat is compared as a flat list in which a card stands as
 * its status and any other message as its text key. The later tests cover an empty queue and the
 * score of a repeated sentence.
 */
import { expect, test } from "vitest";
import type { PronunciationAssessment } from "../api/pronunciationAssessment";
import { bestScoreOf } from "./createCoach";
import {
  VOICE_PRACTICE_INITIAL_STATE,
  voicePracticeReducer,
  type VoicePracticeAction,
  type VoicePracticeState,
} from "./practiceState";

/**
 * `reduce` also hands over an index and the array; the reducer takes two parameters and ignores
 * the rest.
 */
const after = (actions: VoicePracticeAction[], state = VOICE_PRACTICE_INITIAL_STATE) =>
  actions.reduce(voicePracticeReducer, state);

/** What the chat shows after its welcome. */
const chatOf = ({ messages }: VoicePracticeState) =>
  messages.slice(1).map((message) => (message.kind === "task" ? message.status : message.textKey));

const sentence = (id: string) => ({
  id: `round ${id}`,
  practice_type: "sentence",
  sentence_id: id,
});
const assessment = (pronunciation: number): PronunciationAssessment => ({
  ok: true,
  scores: { pronunciation },
});
/**
 * Only "a" brings an earlier score, so a score found for "b" could only have leaked from "a".
 */
const queue = [{ sentence_id: "a", best_score: 90 }, { sentence_id: "b" }];
const begun: VoicePracticeAction[] = [
  { type: "SELECT_SOURCE", source: "recent_sentences" },
  { type: "QUEUE_LOADED", targets: queue },
  { type: "ROUND_READY", round: sentence("a") },
];
/**
 * The order matters: ASSESS_STARTED counts only while recording, so RECORD_STARTED has to come
 * first.
 */
const takeOf = (score: number): VoicePracticeAction[] => [
  { type: "RECORD_STARTED" },
  { type: "ASSESS_STARTED" },
  { type: "ASSESS_OK", assessment: assessment(score) },
];
const first = ["voice.source.recent_sentences", "voice.targetIntroSentence"];

// The phases decide which actions count. In the wallet's case PLAY_INSUFFICIENT is ignored while
// recording, ASSESS_INSUFFICIENT leads to "insufficient_points", SKIP_REQUESTED is ignored there,
// and the dismissal ends in "waiting_recording" with the card still active.
test.each<[string, VoicePracticeAction[], string, string[]]>([
  ["the first card is explained", [], "target_ready", ["active", "voice.nowRepeat"]],
  [
    "an error is gone with the next take, and the next card needs no words",
    [
      { type: "RECORD_FAILED", textKey: "voice.micDenied" },
      ...takeOf(80),
      { type: "NEXT_REQUESTED" },
      { type: "ROUND_READY", round: sentence("b") },
    ],
    "target_ready",
    ["completed", "voice.nowRepeat", "voice.nextSentence", "active"],
  ],
  [
    "another attempt gets a card of its own",
    [
      ...takeOf(80),
      { type: "RETRY_REQUESTED" },
      { type: "ROUND_READY", round: sentence("a"), introKey: "voice.tryAgainIntro" },
    ],
    "target_ready",
    ["completed", "voice.nowRepeat", "voice.tryAgain", "voice.tryAgainIntro", "active"],
  ],
  [
    "the wallet's refusal changes nothing about the card",
    [
      { type: "RECORD_STARTED" },
      { type: "PLAY_INSUFFICIENT" },
      { type: "ASSESS_STARTED" },
      { type: "ASSESS_INSUFFICIENT" },
      { type: "SKIP_REQUESTED" },
      { type: "DISMISS_INSUFFICIENT" },
    ],
    "waiting_recording",
    ["active", "voice.nowRepeat"],
  ],
  [
    "what comes too late counts for nothing",
    [
      ...takeOf(80),
      { type: "SELECT_SOURCE", source: "recent_words" },
      { type: "PLAY_STARTED" },
      { type: "PLAY_FAILED" },
    ],
    "showing_result",
    ["completed", "voice.nowRepeat"],
  ],
  [
    "a microphone that is allowed or refused too late brings nothing back",
    [
      { type: "LEAVE_PRACTICE" },
      { type: "ASSESS_RETRYABLE", textKey: "voice.tooShort" },
      { type: "RECORD_FAILED", textKey: "voice.micDenied" },
    ],
    "selecting_source",
    ["active", "voice.nowRepeat"],
  ],
])("%s", (_name, actions, phase, chat) => {
  const state = after([...begun, ...actions]);
  expect(state.phase).toBe(phase);
  expect(chatOf(state)).toEqual([...first, ...chat]);
});

test.each([
  [12, 12, "voice.empty.allPracticed.word", null],
  [0, 0, "voice.empty.noCandidates.word", "/learn"],
])("no words, %i of %i practised: %s", (practicedCount, totalCandidates, textKey, to) => {
  const counts = { practicedCount, totalCandidates };
  const state = after([{ type: "QUEUE_EMPTY", queueType: "word", counts }]);
  // `to && { to }` leaves null as null, so the first row demands that there is no link at all.
  expect(state.messages.at(-1)).toMatchObject({ textKey, link: to && { to } });
});

test("the best score is that of the list or of this visit, for the same sentence", () => {
  // The retry leaves the round in place until the next one is ready, so the score is still asked
  // for "a": 93 from this visit beats 90 from the list.
  const state = after([...begun, ...takeOf(93), { type: "RETRY_REQUESTED" }]);
  expect(bestScoreOf(after(begun))).toBe(90);
  expect(bestScoreOf(state)).toBe(93);
  const next: VoicePracticeAction[] = [
    { type: "NEXT_REQUESTED" },
    { type: "ROUND_READY", round: sentence("b") },
  ];
  // The 93 belongs to "a"; "b" has no score in the list or in the chat, which gives 0.
  expect(bestScoreOf(after([...begun, ...takeOf(93), ...next]))).toBe(0);
});
