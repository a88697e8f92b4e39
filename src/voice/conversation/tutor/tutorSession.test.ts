/*
 * Takes whole talks through the fake backend, microphone and voice, and checks the phase, the
 * transcript and what is still open. `begin` leads a talk to its first listening and `exchange`
 * through one answered turn, so a test spells out just the steps it is about. `give` throws when
 * nobody waits for the named thing, so the sequence of `give` calls also proves what the session
 * asks for and when. The last test replaces the fixed sequence with random but repeatable moves,
 * and checks rules that must hold after each of them.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { RequestError } from "@/api/request";
import { createFakeTalk, heard, recording, refusal } from "./fakeTalk";
import { TALKING_PHASES } from "./tutorState";

beforeEach(() => {
  // With the clock at 0, times in the tests are plain numbers: the run below expires at 600_000,
  // ten minutes on.
  vi.useFakeTimers({ now: 0 });
});

const RUN = {
  run_token: "run",
  expires_at: new Date(600_000).toISOString(),
  opening_text: "<speak>Hello there</speak>",
};
const ANSWER = {
  transcript_text: "I am fine",
  reply_text: "Good to hear",
  turn_index: 1,
  balance_outlook: { est_seconds_left: 900 },
};

type Talk = ReturnType<typeof createFakeTalk>;

/** Until the learner is listened to for the first time. */
async function begin(run: object = { ...RUN, opening_text: "" }): Promise<Talk> {
  const talk = createFakeTalk();
  // Not awaited, because the session needs the microphone and the run, which the next lines give
  // in that order.
  void talk.session.start();
  await talk.give("microphone");
  await talk.give("run", run);
  return talk;
}

/**
 * The talk must be listening when this is called. Fields in `answer` replace those of `ANSWER`,
 * for example to set another turn index or balance.
 */
async function exchange(talk: Talk, answer: object = {}): Promise<void> {
  await talk.give("listen", heard("completed"));
  await talk.give("turn", { ...ANSWER, ...answer });
  await talk.give("sound");
  await talk.give("play");
  await talk.give("line", "ended");
}

test("a talk: greeting, an interruption, two turns, the page hidden and shown, the end", async () => {
  const talk = await begin(RUN);
  await talk.give("sound");
  // Having the sound is not enough: the phase changes when `play` resolves, that is when the
  // greeting can be heard.
  expect(talk.state().phase).toBe("issuing_run");
  await talk.give("play");
  expect(talk.state().phase).toBe("playing_reply");
  talk.interrupt();
  await vi.advanceTimersByTimeAsync(0);
  // What was not said is not in the transcript.
  expect([talk.state().phase, ...talk.said()]).toEqual(["listening", "Hello"]);

  await exchange(talk);
  await exchange(talk, { turn_index: 2 });
  // The interrupted greeting stays at the five letters that the fake line reveals, while replies
  // whose line ended normally stand in full.
  expect(talk.said()).toEqual(["Hello", "I am fine", "Good to hear", "I am fine", "Good to hear"]);
  // The greeting is fetched as turn 0, the answers under the index that the backend gave them.
  expect(talk.calls("sound").map(({ args }) => args)).toEqual([
    ["run", 0],
    ["run", 1],
    ["run", 2],
  ]);

  talk.session.pageLeft();
  await vi.advanceTimersByTimeAsync(0);
  expect(talk.state().phase).toBe("ended");
  expect(talk.open()).toEqual({ ears: 0, voices: 0, hearing: null });

  talk.session.pageShown();
  await talk.give("status", { active: true });
  // Pressed twice, yet one status and one microphone are enough to be listening again, and no
  // second run is created.
  void talk.session.continue();
  void talk.session.continue();
  await talk.give("status", { active: true });
  await talk.give("microphone");
  expect(talk.state().phase).toBe("listening");
  expect(talk.calls("run")).toHaveLength(1);

  void talk.session.end();
  // Nobody is listened to while the backend is told.
  expect(talk.open()).toEqual({ ears: 0, voices: 0, hearing: null });
  await talk.give("revoke");
  expect(talk.state()).toMatchObject({ phase: "ended", runExpiresAt: null });
});

test("an ended talk is gone on with only where the backend would not end it", async () => {
  const talk = await begin();
  void talk.session.end();
  // The revoke gets no answer here. After five seconds the session has stopped waiting and treats
  // the run as over.
  await vi.advanceTimersByTimeAsync(5000);
  expect(talk.state()).toMatchObject({ isRunBusy: false, runExpiresAt: null });

  const refused = await begin();
  void refused.session.end();
  // A revoke that fails leaves the expiry in place, which `canContinue` needs in order to offer
  // going on.
  await refused.give("revoke", new Error("network"));
  expect(refused.state().runExpiresAt).toBe(600_000);
});

test("a device whose clock runs ahead leaves it to the backend whether a talk can go on", async () => {
  // By the device's clock this run expired ten minutes before the talk began, so a local
  // comparison alone would refuse to go on.
  const expires_at = new Date(-600_000).toISOString();
  const talk = await begin({ ...RUN, expires_at, opening_text: "" });
  talk.session.pageLeft();
  void talk.session.continue();
  await talk.give("status", { active: true });
  await talk.give("microphone");
  expect(talk.state().phase).toBe("listening");
});

test("what is no speech is not sent", async () => {
  const talk = await begin();
  await talk.give("listen", heard("no_speech"));
  // A take of 250 ms is dropped without a hint, like the one without speech before it.
  await talk.give("listen", heard("completed", { ...recording, durationMs: 250 }));
  expect(talk.state()).toMatchObject({ phase: "listening", hint: null });
  // Long enough at 2000 ms, but its rms is 0.003 where the usual recording has 0.1, so the learner
  // gets a hint, which is gone four seconds later.
  await talk.give("listen", heard("manual", { ...recording, rms: 0.003 }));
  expect(talk.state()).toMatchObject({ phase: "listening", hint: "tooQuiet" });
  await vi.advanceTimersByTimeAsync(4000);
  expect(talk.state().hint).toBeNull();
  expect(talk.calls("turn")).toEqual([]);
  await talk.give("listen", heard("completed"));
  await talk.give("turn", { silence: true });
  // `toMatchObject` compares the length of arrays: `[{}]` means one message, the one from before
  // the turn, so the silent turn has added none.
  expect(talk.state()).toMatchObject({ phase: "listening", hint: "tooQuiet", transcript: [{}] });
});

test("points that run out are announced, and end the talk after the answer", async () => {
  const talk = await begin();
  const left = async (est_seconds_left: number) => {
    await exchange(talk, { balance_outlook: { est_seconds_left } });
    const { minutesLeft, isBalanceCritical } = talk.state();
    return [minutesLeft, isBalanceCritical];
  };
  // 150 seconds are two and a half minutes, and are announced as 3.
  expect(await left(150)).toEqual([3, false]);
  // Lets the announcement run out. At 100 seconds it does not come back, and at 40 the balance
  // counts as critical instead.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(await left(100)).toEqual([null, false]);
  expect(await left(40)).toEqual([null, true]);
  // `exchange` still gives the sound, the playing and the end of the line, so this would throw if
  // the talk ended before the answer had been spoken.
  await left(0);
  expect(talk.state()).toMatchObject({ phase: "ended", endedReason: "pointsExhausted" });
  expect(talk.said().at(-1)).toBe("Good to hear");
});

test("a refusal for want of points means another thing at each step", async () => {
  const outOfPoints = refusal("INSUFFICIENT_VOICE_POINTS");
  const atStart = createFakeTalk();
  void atStart.session.start();
  await atStart.give("microphone");
  // Refused before there is a run: trying again starts from "idle", and the caller is told once.
  await atStart.give("run", outOfPoints);
  expect(atStart.state()).toMatchObject({ phase: "error", error: { retryPhase: "idle" } });
  expect(atStart.onOutOfPoints).toHaveBeenCalledOnce();

  const talk = await begin();
  await talk.give("listen", heard("completed"));
  // Refused at the first turn, with nothing answered yet: an error from which the learner can go
  // on in the same run.
  await talk.give("turn", outOfPoints);
  expect(talk.state()).toMatchObject({ phase: "error", error: { retryPhase: "listening" } });
  void talk.session.retry();
  await talk.give("microphone");
  await exchange(talk);
  await talk.give("listen", heard("completed"));
  // The same refusal after an answered turn ends the talk, with the points as the reason.
  await talk.give("turn", outOfPoints);
  expect(talk.state()).toMatchObject({ phase: "ended", endedReason: "pointsExhausted" });
});

test("an answer whose voice fails can still be read", async () => {
  const talk = await begin();
  await talk.give("listen", heard("completed"));
  await talk.give("turn", ANSWER);
  await talk.give("sound", refusal("TTS_FAILED"));
  expect(talk.state()).toMatchObject({ phase: "error", error: { code: "TTS_FAILED" } });
  // The reply is in the transcript in full although no line was ever created to reveal it.
  expect(talk.said().at(-1)).toBe("Good to hear");
});

test("what was said outlasts a lost network and a hidden page, and is paid for once", async () => {
  const talk = await begin();
  await talk.give("listen", heard("completed"));
  await talk.give("turn", new TypeError("Failed to fetch"));
  // The turn is sent again within one second, and after the second failure within two more.
  // Otherwise the next `give` would find nobody waiting.
  await vi.advanceTimersByTimeAsync(1000);
  await talk.give("turn", new RequestError("Tutor API 502", 502, null, "TUTOR_REQUEST_FAILED"));
  await vi.advanceTimersByTimeAsync(2000);
  // The page is left while the third attempt is under way. Its answer still reaches the
  // transcript, but no sound is fetched for it.
  talk.session.pageLeft();
  await talk.give("turn", ANSWER);
  const [first, second, third] = talk.calls("turn").map(({ args }) => args);
  // The arguments include the request id, so the attempts carry the same one and can be recognised
  // as one turn.
  expect([second, third]).toEqual([first, first]);
  expect(talk.said().slice(1)).toEqual(["I am fine", "Good to hear"]);
  expect(talk.state().phase).toBe("ended");
  expect(talk.calls("sound")).toEqual([]);
});

test("after a run that is over a new one is asked for", async () => {
  const talk = await begin();
  await talk.give("listen", heard("completed"));
  await talk.give("turn", refusal("PRACTICE_RUN_EXPIRED"));
  void talk.session.retry();
  expect(talk.state().phase).toBe("idle");
  void talk.session.start();
  await talk.give("microphone");
  // The first argument of `createRun` is the request id, which must be a new one for a new run.
  const [first, second] = talk.calls("run").map(({ args }) => args[0]);
  expect(second).not.toBe(first);
});

/** The same numbers for the same seed. */
function createDice(seed: number) {
  let state = seed;
  return (sides: number) => {
    // The product can pass 2^53 and be rounded, but it is rounded the same way each time, so a
    // seed still repeats its sequence.
    state = (state * 1_103_515_245 + 12_345) % 2_147_483_648;
    return Math.floor((state / 2_147_483_648) * sides);
  };
}

/**
 * Names that are missing here, such as "microphone" or "play", are answered with undefined.
 */
const GOOD: Record<string, unknown> = {
  run: RUN,
  turn: ANSWER,
  listen: heard("completed"),
  line: "ended",
  status: { active: true },
};
const FAILURES = [
  new Error("network"),
  refusal("INSUFFICIENT_VOICE_POINTS"),
  refusal("PRACTICE_RUN_REVOKED"),
  refusal("STT_FAILED"),
];

/** Presses what the screen offers until the learner is listened to. */
async function goOn(talk: Talk): Promise<void> {
  const { session, state, page } = talk;
  page.isHidden = false;
  // The limit turns a dead end into a failed expectation in the caller instead of an endless loop.
  for (let step = 0; step < 40 && state().phase !== "listening"; step += 1) {
    const { phase } = state();
    if (phase === "idle") void session.start();
    if (phase === "error") void session.retry();
    if (phase === "ended") {
      void session.continue();
      session.talkAgain();
    }
    await vi.advanceTimersByTimeAsync(0);
    // `filter` makes a copy, which the loop needs because each `end` removes its entry from
    // `waiting`. A pending "listen" is left alone, as that is the goal.
    const answerable = talk.waiting.filter(({ what }) => what !== "listen");
    answerable.forEach(({ what, end }) => end(GOOD[what]));
    await vi.advanceTimersByTimeAsync(0);
  }
}

test("in whatever order things happen, no microphone stays open and there is a way on", async () => {
  for (let seed = 1; seed <= 400; seed += 1) {
    const roll = createDice(seed * 7919);
    const talk = createFakeTalk();
    const { session, state, page, waiting } = talk;
    const story: string[] = [];
    const answer = () => {
      // With nothing waiting, `roll(0)` gives 0 and the entry is undefined, so the step passes
      // without an answer.
      const entry = waiting[roll(waiting.length)];
      if (!entry) return;
      // Three answers in four are good.
      const isGood = roll(4) > 0;
      story.push(isGood ? entry.what : `no ${entry.what}`);
      // The end of a line resolves with "error" and does not reject, so its failure is a value,
      // not an `Error`.
      const failure = entry.what === "line" ? "error" : FAILURES[roll(FAILURES.length)];
      entry.end(isGood ? GOOD[entry.what] : failure);
    };
    const moves: Record<string, () => unknown> = {
      start: () => void session.start(),
      finish: () => session.finishSpeaking(),
      end: () => void session.end(),
      continue: () => void session.continue(),
      again: () => session.talkAgain(),
      retry: () => void session.retry(),
      interrupt: () => talk.interrupt(),
      hide: () => {
        page.isHidden = true;
        session.pageLeft();
      },
      show: () => {
        page.isHidden = false;
        session.pageShown();
      },
      wait: () => vi.advanceTimersByTimeAsync(roll(2) ? 5000 : 100_000),
    };
    for (let step = 0; step < 40; step += 1) {
      // Rolls of 2, 3 and 4 answer something that waits; 0 and 1, two in five, make a move.
      const name = roll(5) > 1 ? null : Object.keys(moves)[roll(Object.keys(moves).length)];
      if (name) {
        story.push(name);
        await moves[name]?.();
      } else answer();
      await vi.advanceTimersByTimeAsync(0);

      const { phase } = state();
      const { ears, voices, hearing } = talk.open();
      // Passed to each expectation, so that a failure names its seed and the steps that led there.
      const told = `seed ${seed}: ${story.join(", ")} → ${phase}`;
      const isTalking = TALKING_PHASES.includes(phase);
      // One microphone at most, and none outside a talk or its start.
      expect(ears, told).toBeLessThanOrEqual(isTalking || phase === "issuing_run" ? 1 : 0);
      // A voice may exist only while the ears are open, so nothing goes on speaking after the
      // microphone is given back.
      expect(voices, told).toBeLessThanOrEqual(ears);
      expect(hearing === "listening", told).toBe(phase === "listening");
      // While the learner is listened to there is no voice that the microphone could pick up.
      if (hearing === "listening") expect(voices, told).toBe(0);
      if (page.isHidden) expect(isTalking, told).toBe(false);
    }
    await goOn(talk);
    expect(state().phase, `seed ${seed}: ${story.join(", ")}`).toBe("listening");
    session.close();
    // Checked without moving the clock: `close` must release everything at once.
    expect(talk.open()).toEqual({ ears: 0, voices: 0, hearing: null });
  }
}, 60_000);
