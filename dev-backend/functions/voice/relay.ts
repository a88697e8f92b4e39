import type { IncomingMessage } from "node:http";
import type { Duplex } from "node:stream";
import { type WebSocket, WebSocketServer } from "ws";
import { watchMessage } from "../../callWatch";
import { type Fields, fields, text } from "../../readers";
import { type LiveTalk, takeTicket } from "./realtime";
import { addUtterance, beginVoiceSession } from "./sessionReports";
import { bookVoicePoints, voicePrice } from "./wallet";

const SOUND = 1;
const FRAME_SECONDS = 0.02;
const LOUD = 0.02;
/** A click does not interrupt the partner. */
const SPEECH_FRAMES = 10;
/** After so long a pause it is the partner's turn. */
const PAUSE_FRAMES = 20;
const LONGEST_TURN_FRAMES = 1500;
const WORD_MS = 90;
const MINUTE_MS = 60_000;

const ANSWERS = [
  "That sounds like a good day! What did you like best?",
  "Really? I would have done the same. And then?",
  "Let me think about that. Have you ever tried it yourself?",
  "You put that very well. Tell me more about your friends.",
];
const HEARD = "Well, where shall I begin? It was a long day, but a good one.";
const TRANSLATIONS = [
  ["Excuse me, how do I get to the station?", "请问，去车站怎么走？"],
  ["Straight on, then turn left at the bridge.", "一直走，到桥边左转。"],
  ["Thank you, that is very kind of you.", "谢谢，您真热心。"],
] as const;

const server = new WebSocketServer({ noServer: true });

/** Takes over a connection that asks to become a live one. */
export function connectRelay(request: IncomingMessage, connection: Duplex, head: Buffer): void {
  // A browser that has gone away must not take the server with it.
  connection.on("error", () => connection.destroy());
  const { searchParams } = new URL(request.url ?? "/", "http://localhost");
  const talk = takeTicket(searchParams.get("ticket") ?? "");
  if (talk) server.handleUpgrade(request, connection, head, (socket) => void relay(socket, talk));
  else connection.end("HTTP/1.1 401 Unauthorized\r\nConnection: close\r\n\r\n");
}

const isLoud = (frame: Buffer): boolean => {
  let sum = 0;
  for (let at = 1; at + 1 < frame.length; at += 2) sum += (frame.readInt16LE(at) / 32_768) ** 2;
  return Math.sqrt(sum / ((frame.length - 1) / 2)) > LOUD;
};

/** A partner who has a line for every pause, and says it in the learner's own voice. */
async function relay(socket: WebSocket, talk: LiveTalk): Promise<void> {
  const { context, run_token, role } = talk;
  const { world } = context;
  const mode = talk.target ? "realtime_translation" : "free_conversation";
  let heard: Buffer[] = [];
  let loudFrames = 0;
  let quietFrames = 0;
  let turns = 0;
  const words: string[] = [];

  const tell = (type: string, message: Fields = {}) =>
    socket.send(JSON.stringify({ type, ...message }));
  const isAnswered = (name: string, payload: unknown) =>
    watchMessage(context, `relay/${name}`, payload);

  /** The learner has said what was heard since his last pause. */
  function endTurn(): number {
    const seconds = heard.length * FRAME_SECONDS;
    heard = [];
    if (seconds > 0) addUtterance(world, run_token, { by: "learner", text: HEARD, seconds });
    return seconds;
  }

  function answer(): void {
    for (const frame of heard) socket.send(frame);
    const seconds = endTurn();
    const line = talk.target
      ? TRANSLATIONS[turns % TRANSLATIONS.length]?.[talk.target.startsWith("zh") ? 1 : 0]
      : ANSWERS[turns % ANSWERS.length];
    const said = line ?? "";
    words.push(...said.split(/(?<= )|(?<=[，、])/), "\n");
    addUtterance(world, run_token, { by: "tutor", text: said, seconds });
    turns += 1;
  }

  function hear(frame: Buffer): void {
    const loud = isLoud(frame);
    loudFrames = loud ? loudFrames + 1 : 0;
    quietFrames = loud ? 0 : quietFrames + 1;
    if (loudFrames === SPEECH_FRAMES) tell("speech.started");
    if (loud || heard.length > 0) heard.push(frame);
    const isOver = quietFrames >= PAUSE_FRAMES || heard.length >= LONGEST_TURN_FRAMES;
    if (isOver && heard.length > 0) answer();
  }

  async function turnRound(message: Fields): Promise<void> {
    const { source_language, target_language } = message;
    if (await isAnswered("direction", message)) {
      talk.target = text(target_language);
      tell("translation.direction.updated", { source_language, target_language });
    } else tell("translation.direction.error");
  }

  if (!(await isAnswered("connect", { run_token }))) return socket.close(4000, "refused");
  if (socket.readyState !== socket.OPEN) return;
  beginVoiceSession(context, { run_token, role });
  tell("session.config", { audio_input_rate: 24_000, transport: "echo", supports_video: true });

  socket.on("message", (data: Buffer, isBinary) => {
    if (!isBinary) void turnRound(fields(JSON.parse(data.toString())));
    else if (data[0] === SOUND) hear(data);
    else void isAnswered("picture", { bytes: data.length - 1 });
  });
  const speaking = setInterval(() => {
    const word = words.shift();
    if (word) tell("transcript.delta", { delta: word });
  }, WORD_MS);
  const charging = setInterval(() => {
    try {
      bookVoicePoints(context, voicePrice(world, mode));
    } catch {
      socket.close(4002, "no points left");
    }
  }, MINUTE_MS);
  socket.on("close", () => {
    clearInterval(speaking);
    clearInterval(charging);
    endTurn();
  });
}
