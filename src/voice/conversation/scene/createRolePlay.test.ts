// @vitest-environment node
import { beforeEach, expect, test, vi } from "vitest";
import { RequestError } from "@/api/request";
import type { EnergyFrame } from "../../practice/capture/energyHistory";
import type { PcmRecorder } from "../../practice/capture/pcmRecorder";
import { createTurnListener } from "../turn/turnListener";
import { createRolePlay } from "./createRolePlay";
import { type ImmersivePhase, isActivePhase } from "./immersiveState";
import { buildSceneReport, isSceneReportValid } from "./sceneReport";
import { createSharedMicrophone } from "./sharedMicrophone";

/**
 * Turns 1 and 4 are the guest's, so a finished dialogue has two captured lines. Turns 2 and 3 put
 * two partner lines in a row.
 */
const SPEAKERS = ["waiter", "guest", "waiter", "friend", "guest"];
const SCRIPT = {
  practice_role: "guest",
  dialogues: [
    {
      turns: SPEAKERS.map((speaker_role, index) => ({
        turn_id: `turn_${index}`,
        speaker_role,
        is_practice_turn: speaker_role === "guest",
        text: "Good evening",
      })),
    },
  ],
};

class Track extends EventTarget {
  readyState = "live";
  stop = () => void (this.readyState = "ended");
}

/** Something that waits for the world: a request, the browser's question, or the end of a sound. */
interface Open {
  what: string;
  answer: () => void;
  fail: (error: unknown) => void;
}

/** A role-play in a world that answers only when the test says so. */
function createWorld() {
  let open: Open[] = [];
  // The reply is worked out when the test answers, not when the question is asked, so points and
  // microphone count as they are at that moment. What the reply throws becomes a rejection.
  const ask = <Reply>(what: string, answer: () => Reply) =>
    new Promise<Reply>((resolve, reject) => {
      const settle = (end: () => void) => () => {
        // Makes a new array instead of removing in place, so goOn can loop over the open entries
        // and answer each without skipping one.
        open = open.filter((other) => other !== entry);
        try {
          end();
        } catch (error) {
          reject(error as Error);
        }
      };
      const entry: Open = {
        what,
        answer: settle(() => resolve(answer())),
        fail: (error) => settle(() => reject(error as Error))(),
      };
      open.push(entry);
    });

  const world = {
    points: 100,
    hasMicrophone: true,
    tracks: [] as Track[],
    runs: new Set<string>(),
    /** What was paid for, and the length of its sound. */
    takes: new Map<string, number>(),
    isRecording: false,
    isPlaying: false,
    get open() {
      return open;
    },
    // A track's own stop sends no "ended" event, as in a browser, so the loss of the device is
    // announced by hand.
    unplug() {
      const track = world.tracks.at(-1);
      if (track?.readyState !== "live") return;
      track.stop();
      track.dispatchEvent(new Event("ended"));
    },
    isMicrophoneOn: () => world.tracks.some(({ readyState }) => readyState === "live"),
  };

  vi.stubGlobal("navigator", {
    mediaDevices: {
      getUserMedia: () =>
        ask("microphone", () => {
          if (!world.hasMicrophone) throw new DOMException("None", "NotFoundError");
          const track = new Track();
          // Tracks are kept after they end, so isMicrophoneOn also notices an older one that was
          // left live.
          world.tracks.push(track);
          return { getTracks: () => [track] };
        }),
    },
  });
  const microphone = createSharedMicrophone();

  let elapsedMs = 0;
  let hear = (_frame: EnergyFrame) => undefined as void;
  const recorder = {
    onEnergy: (listener: typeof hear) => void (hear = listener),
    async start() {
      if (world.isRecording) return;
      // Set before the microphone answers: a recorder that still waits for it counts as recording
      // in the checks below. Sound reaches it only once a track is live.
      world.isRecording = true;
      elapsedMs = 0;
      await microphone.open();
    },
    async stop() {
      world.isRecording = false;
      return { blob: new Blob(), durationMs: elapsedMs };
    },
    cancel: () => void (world.isRecording = false),
    // Sets the clock back and returns that zero, so a later stop counts just the sound heard
    // since.
    resetCapture: () => ({ energyFrames: [], durationMs: (elapsedMs = 0) }),
  } as unknown as PcmRecorder;
  const sound = (ms: number, rms: number) => {
    // Looked at again for each block, because hearing one may end the recording. A block is 800
    // samples at 16,000 a second, which is 50 ms.
    for (let at = 0; at < ms && world.isRecording && world.isMicrophoneOn(); at += 50) {
      elapsedMs += 50;
      hear({ rms, elapsedMs, samples: 800, sampleRate: 16_000, frame: 0 });
    }
  };

  const play = createRolePlay({
    client: {
      getPreview: async () => ({ roles: [{ role_key: "guest" }, { role_key: "waiter" }] }),
      issueRun: ({ requestId }) =>
        ask("run", () => {
          // The request id serves as the token and is kept in a set, so a request repeated with
          // the same id is still one run.
          world.runs.add(requestId);
          return { run_token: requestId };
        }),
      getScript: () => ask("script", () => SCRIPT),
      fetchReferenceAudio: () => ask("voice", () => ({ audio_url: "/voice.wav" })),
      createRound: ({ captureId }) => ask("round", () => ({ round_id: captureId })),
    },
    listener: createTurnListener(recorder),
    judge: { warmUp: () => undefined, judge: async () => 1, close: () => undefined },
    microphone,
    sound: {
      unlock: () => undefined,
      settleOutput: async () => undefined,
      playToEnd: () => {
        // Stays true when the sound ends by itself; it takes a call of stop to clear it. The
        // checks therefore see whether a change of phase stops the sound.
        world.isPlaying = true;
        return ask("sound", () => "ended" as const).catch(() => "error");
      },
      stop: () => void (world.isPlaying = false),
      dispose: () => undefined,
    },
    submitTake: ({ requestId, durationMs }) =>
      ask("score", () => {
        // A take is paid for by its request id. Sending the same id again costs nothing and works
        // even with no points left; a new id is refused at zero.
        if (!world.takes.has(requestId)) {
          if (world.points === 0)
            throw new RequestError("", 402, null, "INSUFFICIENT_VOICE_POINTS");
          world.points -= 1;
          world.takes.set(requestId, durationMs ?? 0);
        }
        return { assessment: { ok: true, scores: { pronunciation: 80 } } };
      }),
    submitSession: () => ask("session", () => 0),
    fetchWallet: () => ask("wallet", () => ({ remaining_voice_points: String(world.points) })),
  });

  return {
    world,
    play,
    // 24 loud blocks and then 50 silent ones, cut short as soon as the recording ends.
    speak: () => {
      sound(1200, 0.2);
      sound(2500, 0);
    },
    phase: () => play.state.get().phase,
    tick: (ms = 0) => vi.advanceTimersByTimeAsync(ms),
  };
}

type World = ReturnType<typeof createWorld>;

/** What the screen of each phase offers, with nothing going wrong any more. */
async function goOn({ world, play, speak, phase, tick }: World): Promise<void> {
  const offers: Partial<Record<ImmersivePhase, () => void>> = {
    preview_ready: play.start,
    paused: play.resume,
    partner_audio_retry: play.replayPartner,
    learner_retry_exhausted: play.recordAgain,
    learner_recording: speak,
    assessment_blocked: () => void play.recheckBalance(),
  };
  // A phase without an offer just gets time and answers.
  offers[phase()]?.();
  // Longer than the 900, 350 and 300 ms that the role-play waits between phases, so one round is
  // enough to get past any of them.
  await tick(1000);
  for (const { answer } of world.open) answer();
  await tick();
}

beforeEach(() => {
  vi.useFakeTimers();
});

/**
 * The same seed gives the same numbers, so a failing run can be repeated. The shift keeps the seed
 * within 32 unsigned bits and the result below 1. Seed 0 first gives 1,013,904,223 / 2^32, about
 * 0.236, which picks index 5 of the 22 happenings: an answer.
 */
const random = (seed: number) => () => {
  // oxlint-disable-next-line no-bitwise
  seed = (Math.imul(seed, 1_664_525) + 1_013_904_223) >>> 0;
  return seed / 2 ** 32;
};

test("whatever happens, in whichever order, the dialogue can be played to its report", async () => {
  for (let seed = 0; seed < 300; seed += 1) {
    // oxlint-disable-next-line no-await-in-loop
    await playThrough(seed);
  }
}, 60_000);

/**
 * Sixty random steps, with a check of sound and microphone after each, and then a world without
 * trouble in which the dialogue must reach its end.
 */
async function playThrough(seed: number): Promise<void> {
  const stage = createWorld();
  const { world, play, speak, phase, tick } = stage;
  const chance = random(seed);
  const pick = <T>(choices: readonly T[]) => choices[Math.floor(chance() * choices.length)];
  // With nothing open the pick is undefined and the step does nothing.
  const answer = () => pick(world.open)?.answer();
  const further = () => goOn(stage);
  // Entries that stand here several times are picked more often: 4 of the 22 move the dialogue on
  // properly, so that runs also get beyond the first phases.
  const happenings: readonly (() => unknown)[] = [
    further,
    further,
    further,
    further,
    answer,
    answer,
    answer,
    speak,
    speak,
    () => pick(world.open)?.fail(new TypeError("no network")),
    () => pick(world.open)?.fail(new RequestError("", 503, null)),
    () => tick(pick([300, 3000, 61_000])),
    () => world.unplug(),
    () => (world.hasMicrophone = !world.hasMicrophone),
    () => (world.points = pick([0, 1, 100])!),
    () => play.pause(pick(["manual", "hidden"])!),
    play.resume,
    play.start,
    play.finishLine,
    play.recordAgain,
    play.replayPartner,
    () => play.recheckBalance(),
  ];

  play.open("guest");
  // A happening such as recheckBalance ends only when its request is answered, so each step waits
  // for the happening or for the tick, whichever comes first.
  for (let step = 0; step < 60; step += 1) {
    // oxlint-disable-next-line no-await-in-loop
    await Promise.race([pick(happenings)!(), tick()]);
    const isTalking = isActivePhase(phase()) && phase() !== "finalizing";
    const isOn = [world.isRecording, world.isPlaying, world.isMicrophoneOn()];
    // A pause may keep the microphone open but must neither record nor play. Outside the talking
    // phases, finalizing included, the microphone must be off as well.
    if (phase() === "paused") expect(isOn.slice(0, 2), `${seed}`).toEqual([false, false]);
    else if (!isTalking) expect(isOn, `${seed}`).toEqual([false, false, false]);
  }

  world.hasMicrophone = true;
  world.points = 100;
  // The limit turns a dialogue that is stuck into a failed expectation instead of an endless loop.
  for (let step = 0; step < 80 && phase() !== "completed"; step += 1) {
    // oxlint-disable-next-line no-await-in-loop
    await further();
  }
  const state = play.state.get();
  const report = buildSceneReport(state);
  // One run, however often requests failed or the dialogue was paused: going on must not issue a
  // second one.
  expect([phase(), report.capturedCount, world.runs.size], `${seed}`).toEqual(["completed", 2, 1]);
  expect(isSceneReportValid(report, state.assessmentQueueSummary), `${seed}`).toBe(true);
  // Each line is paid for once at most, and none holds what a partner said.
  expect(world.takes.size, `${seed}`).toBeLessThanOrEqual(2);
  // One speak lasts 3700 ms at most, so the limit has room for one of them but not for two.
  expect(Math.max(0, ...world.takes.values()), `${seed}`).toBeLessThan(5000);
  expect(world.isMicrophoneOn()).toBe(false);
  play.close();
}
