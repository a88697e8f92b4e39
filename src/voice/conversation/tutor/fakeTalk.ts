/*
 * Builds a tutor session whose slow outside calls are recorded and stay pending until a test
 * settles them by name. A call made through `ask` leaves one entry in `calls`, which stays, and
 * one in `waiting`, which goes when it is settled. `give` ends the oldest entry of a name and lets
 * the session react before the test looks at its state. Open ears, open voices and the use of the
 * microphone are tracked beside this, so that `open` shows what has not been released. `give`
 * moves vitest's clock, so fake timers must be on first.
 */
import { vi } from "vitest";
import { RequestError } from "@/api/request";
import type { HeardTurn } from "../turn/turnListener";
import { createTutorSession } from "./createTutorSession";
import type { LineEnd, SpokenLine } from "./spokenLine";
import type { Ears, TutorDependencies } from "./tutorDependencies";

/** Something that the session waits for, until the test says how it ends. */
interface Waiting {
  what: string;
  /** With a value or an error. */
  end: (value?: unknown) => void;
}

export const refusal = (code: string) => new RequestError("refused", 400, null, code);

export const recording = { blob: new Blob(), durationMs: 2000, rms: 0.1 };

/**
 * Without a second argument the take follows from the type: null for "no_speech", the good
 * recording for the others.
 */
export const heard = (
  type: HeardTurn["type"],
  take: object | null = type === "no_speech" ? null : recording,
) => ({ type, recording: take });

/** A session whose backend, microphone and voice do only what the test says. */
export function createFakeTalk() {
  const waiting: Waiting[] = [];
  const calls: { what: string; args: readonly unknown[] }[] = [];
  const page = { isHidden: false };
  const ears = new Set<Ears>();
  const voices = new Set<SpokenLine>();
  /** What the microphone is on for. */
  let hearing: "listening" | "watching" | null = null;
  let onInterrupted: (() => void) | null = null;

  const ask =
    <Value>(what: string) =>
    (...args: readonly unknown[]): Promise<Value> => {
      calls.push({ what, args });
      return new Promise((resolve, reject) => {
        const entry: Waiting = {
          what,
          end: (value) => {
            // An entry settles once. `fadeOut` and `release` may both end the same line, and
            // without this check `indexOf` would give -1 and `splice` would remove the last entry,
            // which belongs to another call.
            if (!waiting.includes(entry)) return;
            waiting.splice(waiting.indexOf(entry), 1);
            if (value instanceof Error) reject(value);
            else resolve(value as Value);
          },
        };
        waiting.push(entry);
      });
    };
  const find = (what: string) => waiting.find((entry) => entry.what === what);

  function createEars(): Ears {
    const made: Ears = {
      level: () => 0,
      watch: (tell) => {
        hearing = "watching";
        onInterrupted = tell;
        return Promise.resolve(true);
      },
      endWatch: () => {
        // Leaves "listening" alone, in case the watch is ended after the next turn has begun.
        if (hearing === "watching") hearing = null;
        onInterrupted = null;
      },
      listen: async (options) => {
        hearing = "listening";
        const turn = await ask<HeardTurn | null>("listen")(options);
        hearing = null;
        return turn;
      },
      finish: () => find("listen")?.end(heard("manual")),
      cancel: () => {
        // Cleared at once, not when `listen` goes on later, so that `open` is right in the same
        // tick.
        hearing = null;
        find("listen")?.end(null);
      },
      close: () => ears.delete(made),
    };
    ears.add(made);
    return made;
  }

  function createLine(): SpokenLine {
    const end = ask<LineEnd>("line")();
    // `ask` adds its entry synchronously, so the last one is this line's own. `find("line")` could
    // return an older line.
    const heardLine = waiting.at(-1);
    const made: SpokenLine = {
      play: ask("play"),
      end,
      revealText: (text, show) => show(text.slice(0, 5)),
      fadeOut: () => heardLine?.end("paused"),
      release: () => {
        voices.delete(made);
        heardLine?.end("paused");
      },
    };
    voices.add(made);
    return made;
  }

  const dependencies: TutorDependencies = {
    roleProfileId: "role",
    t: (key, params) => (params?.name ? `${key} ${params.name}` : key),
    readConfig: () => undefined,
    isPageHidden: () => page.isHidden,
    openEars: async () => {
      // Ears are counted from the moment the test grants the microphone; a refusal creates none.
      await ask("microphone")();
      return createEars();
    },
    judge: () => Promise.resolve(1),
    unlockVoice: () => undefined,
    createLine,
    createRun: ask("run"),
    fetchRunStatus: ask("status"),
    revokeRun: ask("revoke"),
    submitTurn: ask("turn"),
    fetchSound: ask("sound"),
    onOutOfPoints: vi.fn(),
  };
  const session = createTutorSession(dependencies);

  return {
    session,
    state: session.state.get,
    said: () => session.state.get().transcript.map(({ text }) => text),
    page,
    waiting,
    find,
    calls: (what: string) => calls.filter((call) => call.what === what),
    open: () => ({ ears: ears.size, voices: voices.size, hearing }),
    onOutOfPoints: dependencies.onOutOfPoints,
    interrupt: () => {
      const tell = onInterrupted;
      onInterrupted = null;
      tell?.();
    },
    /** Ends one wait, and lets everything follow that does not wait for more. */
    async give(what: string, value?: unknown): Promise<void> {
      const entry = find(what);
      if (!entry) throw new Error(`nobody waits for ${what}`);
      entry.end(value);
      // Advancing by zero still runs the promise callbacks that are due.
      await vi.advanceTimersByTimeAsync(0);
    },
  };
}
