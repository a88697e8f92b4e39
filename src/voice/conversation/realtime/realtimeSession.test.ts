// @vitest-environment jsdom
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { RealtimeMode } from "../api/realtime";
import type { CameraGrabberOptions } from "./cameraGrabber";
import { createRealtimeSession } from "./createRealtimeSession";
import { createSeededRandom } from "./orb/numbers";
import type { RealtimeCaptureOptions } from "./realtimeCapture";

/**
 * Stands in for the relay's connection. Nothing drains here, so tests set `bufferedAmount` by hand
 * to play a slow network.
 */
class FakeSocket extends EventTarget {
  readonly OPEN = 1;
  readyState = 1;
  bufferedAmount = 0;
  sent: unknown[] = [];

  send(data: unknown) {
    // Binary frames become number arrays and text becomes parsed JSON, so one `sent` list keeps
    // the order of both and compares with toEqual.
    this.sent.push(data instanceof Uint8Array ? [...data] : JSON.parse(String(data)));
  }
  /** Its event comes a round trip later, or much later. */
  close() {
    // 3 is CLOSED: the socket counts as shut at once, while its listeners have heard nothing yet.
    this.readyState = 3;
  }
  receive(data: object | string) {
    const isText = !(data instanceof ArrayBuffer) && typeof data !== "string";
    // Objects are sent as JSON text. Strings go as they are, so that a test can send broken JSON
    // too.
    this.dispatchEvent(new MessageEvent("message", { data: isText ? JSON.stringify(data) : data }));
  }
  drop() {
    // The state changes before the event, so a listener finds the socket already closed. 1006 is
    // the code for a connection that ended without a close frame.
    this.readyState = 3;
    this.dispatchEvent(new CloseEvent("close", { code: 1006 }));
  }
}

/** Something asked for, which a test answers or refuses whenever it likes. */
interface Question {
  name: string;
  answer: () => void;
  refuse: () => void;
}

/**
 * Builds a session whose microphone, run, ticket and camera requests wait as questions, so that a
 * test decides their order and outcome. The other arrays record what the session did with its
 * surroundings.
 */
function createStage(mode: RealtimeMode = "free_conversation") {
  const questions: Question[] = [];
  const sockets: FakeSocket[] = [];
  // Devices are never taken out, only switched off, so counting those that are on finds one left
  // running as well as one opened twice.
  const devices: { kind: "microphone" | "camera"; isOn: boolean }[] = [];
  const tracks: EventTarget[] = [];
  const captures: RealtimeCaptureOptions[] = [];
  const runs: string[] = [];
  const heard: number[][] = [];
  const pictures: CameraGrabberOptions["onFrame"][] = [];

  // `give` runs on the answer, not on the request: a device counts as on only once it is granted,
  // and a refusal turns nothing on.
  const ask = <Answer>(name: string, give: () => Answer) =>
    new Promise<Answer>((resolve, reject) => {
      // Takes the question off the list before replying, so `questions` holds only what is still
      // open. `question` is declared below, but is read only when a test replies.
      const end = (reply: () => void) => () => {
        questions.splice(questions.indexOf(question), 1);
        reply();
      };
      const question: Question = {
        name,
        answer: end(() => resolve(give())),
        refuse: end(() => reject(new Error("no"))),
      };
      questions.push(question);
    });
  const turnOn = (kind: "microphone" | "camera") => {
    // The recorded object itself is returned, so switching it off later shows in `devices`.
    const device = { kind, isOn: true };
    devices.push(device);
    return device;
  };

  const session = createRealtimeSession({
    mode,
    roleProfileId: "r1",
    path: "/free-conversation/r1",
    openMicrophone: () =>
      ask("microphone", () => {
        const device = turnOn("microphone");
        // A real EventTarget, so tests can dispatch "mute", "unmute" and "ended" on it. Only
        // `stop` turns a microphone off.
        const track = Object.assign(new EventTarget(), { stop: () => (device.isOn = false) });
        tracks.push(track);
        return { getTracks: () => [track] } as unknown as MediaStream;
      }),
    issueRun: ({ requestId }) => {
      // Recorded when asked for, so a run that is refused or never answered counts as well.
      runs.push(requestId);
      return ask("run", () => "run1");
    },
    fetchTicket: () => ask("ticket", () => "ticket1"),
    openSocket: () => {
      const socket = new FakeSocket();
      sockets.push(socket);
      return socket as unknown as WebSocket;
    },
    // Settles at once and keeps the options, through which a test reads the rate and feeds in
    // sound.
    capture: async (_, _signal, options) => void captures.push(options),
    playback: {
      isSpeaking: () => false,
      level: () => 0,
      unlock: () => undefined,
      pushFrame: (frame) => void heard.push([...new Uint8Array(frame)]),
      // An empty array marks a stop, which keeps frames and stops in one order.
      stop: () => void heard.push([]),
      rest: () => undefined,
      dispose: () => undefined,
    },
    isPageHidden: () => false,
    openCamera: (signal, { onFrame }) =>
      ask("camera", () => {
        const device = turnOn("camera");
        // The signal may have ended while the question was open. A listener added after that would
        // never fire, so the device is switched off here.
        if (signal.aborted) device.isOn = false;
        signal.addEventListener("abort", () => (device.isOn = false));
        pictures.push(onFrame);
        return { stream: () => ({ active: true }) as MediaStream, flip: async () => undefined };
      }),
  });

  // Lets pending promise callbacks run without moving the fake clock forward.
  const settle = () => vi.advanceTimersByTimeAsync(0);
  const answer = async (...names: string[]) => {
    // The session gets time to go on after each answer, because it may ask the next question only
    // then.
    for (const name of names) {
      const question = questions.find((asked) => asked.name === name);
      expect(question, `${name} is asked for`).toBeDefined();
      question?.answer();
      await settle();
    }
  };
  const phase = () => session.state.get().phase;
  const connect = async (config: object = {}) => {
    void session.start();
    await answer("microphone", "run", "ticket");
    // `config` is spread last, so a test can add fields or replace `supports_video`.
    sockets.at(-1)?.receive({ type: "session.config", supports_video: true, ...config });
    expect(phase()).toBe("connected");
    return sockets.at(-1)!;
  };
  const isOn = (kind: string) => devices.filter((device) => device.kind === kind && device.isOn);
  const openSockets = () => sockets.filter(({ readyState }) => readyState === 1);
  return {
    session,
    questions,
    sockets,
    tracks,
    captures,
    runs,
    heard,
    pictures,
    settle,
    answer,
    phase,
    connect,
    isOn,
    openSockets,
  };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("whatever happens in whatever order, nothing stays open and nothing begins twice", async () => {
  // A fixed seed repeats the same walks on each run, so a failing trace can be reproduced.
  const random = createSeededRandom(7);
  const reached = new Set<string>();
  for (let walk = 0; walk < 400; walk += 1) {
    const { session, questions, sockets, runs, phase, isOn, openSockets, settle } = createStage();
    const config = { type: "session.config", supports_video: true };
    const done: string[] = [];
    let starts = 0;
    // The count need not be whole: 2.5 gives three steps, at 2.5, 1.5 and 0.5.
    for (let steps = random() * 60; steps > 0; steps -= 1) {
      // Built anew for each step, because questions come and go and sockets are added. Sockets of
      // earlier talks stay in, so late messages get tried too.
      const events: [name: string, happen: () => void][] = [
        ["start", () => void session.start()],
        ["hang up", () => session.hangUp()],
        ["start over", () => session.startOver()],
        ["camera", () => session.toggleCamera()],
        ...questions.flatMap(({ name, answer, refuse }): typeof events => [
          [`answer ${name}`, answer],
          [`refuse ${name}`, refuse],
        ]),
        // A line that was closed still tells what was on its way, and that it is closed.
        ...sockets.flatMap((socket): typeof events => [
          ["configure", () => socket.receive(config)],
          ["drop", () => socket.drop()],
        ]),
      ];
      const [name, happen] = events[Math.floor(random() * events.length)]!;
      // Looked at before the event happens, since starting leaves "idle". A start in another phase
      // is not counted and so must not issue a run.
      if (name === "start" && phase() === "idle") starts += 1;
      done.push(name);
      happen();
      await settle();

      const now = phase();
      reached.add(now);
      // Given to each check, so that a failure prints the whole order of events that led to it.
      const trace = `${done.join(", ")} -> ${now}`;
      // The microphone must be on in exactly these phases. While it is being requested, no device
      // is on yet.
      const isRunning = ["issuing_run", "fetching_ticket", "connected"].includes(now);
      const isCameraShown = session.camera.state.get().stream !== null;
      expect(isOn("microphone").length, trace).toBe(isRunning ? 1 : 0);
      expect(isOn("camera").length, trace).toBe(isCameraShown ? 1 : 0);
      expect(isCameraShown && now !== "connected", trace).toBe(false);
      // At most one, not exactly one: before "connected" there need not be a socket yet.
      expect(openSockets().length, trace).toBeLessThanOrEqual(isRunning ? 1 : 0);
      expect(runs.length, trace).toBeLessThanOrEqual(starts);
    }
    session.close();
    // Permissions and replies that arrive after closing must not leave anything on. The copy is
    // needed because each answer removes itself from the list being walked.
    for (const { answer } of questions.slice()) answer();
    await settle();
    expect([...isOn("microphone"), ...isOn("camera"), ...openSockets()], done.join()).toEqual([]);
    expect(vi.getTimerCount()).toBe(0);
  }
  // RealtimePhase has seven values, so the walks have been through all of them.
  expect(reached.size).toBe(7);
}, 60_000);

test("a line that is slow to close says nothing about the next talk", async () => {
  const { session, connect, phase, isOn } = createStage();
  const before = await connect();
  session.hangUp();
  session.startOver();
  await connect();
  // The old socket still speaks and drops after the second talk has connected. Neither its words
  // nor its end may reach that talk.
  before.receive({ type: "transcript.delta", delta: "Hello?" });
  before.drop();
  // The transcript shows new words after 125 ms, so a stray "Hello?" would be visible by now.
  await vi.advanceTimersByTimeAsync(125);
  expect([phase(), session.transcript.get(), isOn("microphone").length]).toEqual([
    "connected",
    [],
    1,
  ]);
});

test("who gets no answer is told so, and lets go of the microphone", async () => {
  // Each row lists what is answered before the silence. In the last one all three are, but the
  // relay never sends its configuration.
  for (const answered of [["microphone"], ["microphone", "run"], ["microphone", "run", "ticket"]]) {
    const { session, questions, answer, phase, isOn, openSockets } = createStage();
    void session.start();
    await answer(...answered);
    expect(isOn("microphone")).toHaveLength(1);
    await vi.advanceTimersByTimeAsync(30_000);
    // The token is null even where the run was issued, because the talk did not come about.
    expect(session.state.get()).toMatchObject({ phase: "error", runToken: null });
    expect([...isOn("microphone"), ...openSockets()]).toEqual([]);
    // Too late.
    for (const question of questions.slice()) question.answer();
    // Late answers get time to take effect, and still must not bring the failed talk back.
    await vi.advanceTimersByTimeAsync(0);
    expect(phase()).toBe("error");
    session.startOver();
    expect(phase()).toBe("idle");
  }
});

test("sound, pictures and words cross the line in their own forms", async () => {
  const { session, captures, heard, pictures, answer, connect } = createStage();
  const socket = await connect({ transport: "echo", audio_input_rate: "16000" });
  // A repeated configuration must not start a second capture: the list of rates below still has
  // one entry.
  socket.receive({ type: "session.config", transport: "echo", supports_video: true });
  expect(captures.map(({ rate }) => rate)).toEqual([16_000]);

  // With an echo the sound comes back with its own mark, so a leading 1 is cut off: [1, 5, 6] is
  // heard as [5, 6]. The next frame starts with 2 and is played whole.
  socket.receive(new Uint8Array([1, 5, 6]).buffer);
  socket.receive(new Uint8Array([2, 5, 6]).buffer);
  socket.receive({ type: "speech.started" });
  expect(heard).toEqual([[5, 6], [2, 5, 6], []]);

  session.toggleCamera();
  await answer("camera");
  captures[0]?.onFrame(new Uint8Array([7, 8]));
  pictures[0]?.(new Uint8Array([9]));
  // Above the 64,000 bytes from which pictures wait, but below the 480,000 that mean a lost line:
  // picture 10 is dropped and sound 11 still goes out.
  socket.bufferedAmount = 100_000;
  pictures[0]?.(new Uint8Array([10]));
  captures[0]?.onFrame(new Uint8Array([11]));
  expect(socket.sent).toEqual([
    [1, 7, 8],
    [2, 9],
    [1, 11],
  ]);

  // Broken JSON, values that are no message, a delta without text and an unknown type are all
  // passed over, and the talk goes on.
  for (const frame of ["{", "null", "[]", '{"type":"transcript.delta"}', '{"type":"new"}']) {
    socket.receive(frame);
  }
  // All three arrive within one 125 ms wait, so they are shown together as a single piece.
  for (const delta of ["Good", " mor", "ning"]) socket.receive({ type: "transcript.delta", delta });
  await vi.advanceTimersByTimeAsync(125);
  expect(session.transcript.get()).toEqual(["Good morning"]);

  // Past 480,000 bytes the next sound frame is not sent but reports the line as lost, although the
  // socket itself still says it is open.
  socket.bufferedAmount = 500_000;
  captures[0]?.onFrame(new Uint8Array([12]));
  // With its run, for a report.
  const lost = { phase: "error", error: { code: "CONNECTION_LOST" }, runToken: "run1" };
  expect(session.state.get()).toMatchObject(lost);
});

test("a talk goes on with another microphone, and says when there is none", async () => {
  const { session, questions, tracks, captures, answer, connect, settle, isOn } = createStage();
  await connect();
  const isDeaf = () => session.state.get().isDeaf;
  tracks[0]?.dispatchEvent(new Event("mute"));
  expect(isDeaf()).toBe(true);
  tracks[0]?.dispatchEvent(new Event("unmute"));
  expect(isDeaf()).toBe(false);

  // A track that has ended makes the session ask for a microphone again, and a second capture
  // starts once it is granted.
  tracks[0]?.dispatchEvent(new Event("ended"));
  await answer("microphone");
  expect([captures.length, isDeaf()]).toEqual([2, false]);
  tracks[1]?.dispatchEvent(new Event("ended"));
  questions[0]?.refuse();
  await settle();
  expect(isDeaf()).toBe(true);
  session.hangUp();
  // "ended" does not switch the fake device off, so an empty list means that the session stopped
  // both tracks itself.
  expect(isOn("microphone")).toEqual([]);
});

test("a direction is turned round only with the relay's consent", async () => {
  const { session, connect } = createStage("realtime_translation");
  const shown = () => {
    const { direction, directionSwitch } = session.state.get();
    return `${direction.source} ${direction.target} ${directionSwitch}`;
  };
  // Before a talk no consent is needed: ja to fr is taken, then swapped to fr to ja. Repeating the
  // suggestion does not undo the swap.
  session.suggestDirection({ source: "ja", target: "fr" });
  session.swapDirection();
  session.suggestDirection({ source: "ja", target: "fr" });
  expect(shown()).toBe("fr ja none");
  const socket = await connect();
  // The relay offered video in `connect`, yet a translation shows no pictures.
  expect(session.state.get().canShowPictures).toBe(false);

  // The second swap comes while the first is waiting, so only one request goes out.
  session.swapDirection();
  session.swapDirection();
  expect(socket.sent).toEqual([
    { type: "translation.direction.update", source_language: "ja", target_language: "fr" },
  ]);
  expect(shown()).toBe("ja fr waiting");
  // The relay's reply decides, even against what was asked: "French" becomes fr, and the unknown "
  // Klingon " is trimmed and kept as its own code.
  const updated = { type: "translation.direction.updated", target_language: "French" };
  socket.receive({ ...updated, source_language: " Klingon " });
  expect(shown()).toBe("Klingon fr none");

  // A refusal and ten seconds of silence end alike: the new direction shown while waiting is taken
  // back.
  const failures = [
    () => socket.receive({ type: "translation.direction.error" }),
    () => vi.advanceTimersByTime(10_000),
  ];
  for (const fail of failures) {
    session.swapDirection();
    expect(shown()).toBe("fr Klingon waiting");
    fail();
    expect(shown()).toBe("Klingon fr failed");
  }
  // When sending throws, the swap fails at once instead of waiting for a reply that cannot come.
  socket.send = () => {
    throw new Error("closing");
  };
  session.swapDirection();
  expect(shown()).toBe("Klingon fr failed");
  // This close fires no event, so the session has not been told that its socket is shut.
  socket.close();
  session.swapDirection();
  expect(shown()).toBe("Klingon fr failed");
});
