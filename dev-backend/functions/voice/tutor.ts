import { fields, number, text } from "../../readers";
import { Refusal } from "../../refusal";
import { readWav } from "../../wav";
import { worldState } from "../../world";
import type { Context, Routes } from "../types";
import { speechFile } from "../words/audio";
import { openRoles } from "./roles";
import { addUtterance, beginVoiceSession } from "./sessionReports";
import { bookVoicePoints, voicePrice } from "./wallet";

/** So long does a point last. */
const SECONDS_PER_POINT = 6;
const RUN_MS = 30 * 60_000;
const SILENCE_RMS = 0.01;

/** What the tutor understands, turn by turn, and what he answers. */
const TURNS = [
  [
    "I went to the market this morning.",
    '<speak>Lovely! <break time="300ms"/>What did you buy there, and what did you pay for it?</speak>',
  ],
  [
    "I bought some peaches and a fish.",
    "<speak>Peaches &amp; fish? I hope not on the same plate!</speak>",
  ],
  ["We ate them in the evening.", "That sounds like a good day. Who did the cooking?"],
  ["My brother cooked for all of us.", "You are lucky. What is the best thing he makes?"],
] as const;

interface Run {
  token: string;
  email: string;
  expiresAt: number;
  state: "active" | "revoked";
  /** What the tutor has said so far, the opening first. */
  lines: string[];
  /** Replies by request id: a turn that is sent again is answered, and paid for, once. */
  replies: Map<string, unknown>;
}

/** By user and request id. */
const runs = worldState(() => new Map<string, Run>());

const refuse = (status: 404 | 410, error_code: string, error: string) =>
  new Refusal(status, { error, error_code });

function findRun(token: unknown, { world, requireUser }: Context): Run {
  const { email } = requireUser();
  const run = [...runs(world).values()].find((other) => other.token === text(token));
  if (run?.email !== email) throw refuse(404, "PRACTICE_RUN_NOT_FOUND", "No such run");
  return run;
}

const endOf = (run: Run, { now }: Context) => {
  if (run.state === "revoked") return "revoked";
  return run.expiresAt <= now().getTime() ? "expired" : null;
};

function openRun(body: Record<string, unknown>, context: Context) {
  const { world, requireUser, now } = context;
  const { email } = requireUser();
  const role = openRoles(world).find(
    ({ id, mode_key }) => id === body.role_profile_id && mode_key === "speaking_training",
  );
  if (!role) throw refuse(404, "TUTOR_ROLE_PROFILE_NOT_FOUND", "No such role");
  bookVoicePoints(context, 1);
  const key = `${email} ${text(body.request_id)}`;
  // The first role greets aloud, the others only in writing.
  const opening = role.persona_key
    ? `<speak>Hello, I'm ${role.display_name}. <break/> How was your day?</speak>`
    : "";
  let run = runs(world).get(key);
  if (!run || endOf(run, context)) {
    for (const other of runs(world).values()) if (other.email === email) other.state = "revoked";
    run = {
      token: world.newId("tutor_run"),
      email,
      expiresAt: now().getTime() + RUN_MS,
      state: "active",
      lines: [opening],
      replies: new Map(),
    };
    runs(world).set(key, run);
    beginVoiceSession(context, { run_token: run.token, role });
  }
  return {
    ok: true,
    run_token: run.token,
    expires_at: new Date(run.expiresAt).toISOString(),
    context: { display_name: role.display_name },
    opening_text: opening,
  };
}

function answerTurn(body: Record<string, unknown>, context: Context) {
  const run = findRun(body.run_token, context);
  const end = endOf(run, context);
  if (end) throw refuse(410, `PRACTICE_RUN_${end.toUpperCase()}`, "This run is over");
  const known = run.replies.get(text(body.request_id));
  if (known) return known;

  const { durationMs, rms } = readWav(Buffer.from(text(body.audio_base64), "base64"));
  const outlook = (points: unknown) => ({
    balance_outlook: { est_seconds_left: number(points) * SECONDS_PER_POINT },
  });
  const isSilent = rms < SILENCE_RMS;
  const { remaining_voice_points } = bookVoicePoints(
    context,
    isSilent ? 0 : voicePrice(context.world, "speaking_training"),
  );
  if (isSilent) return { ok: true, silence: true, ...outlook(remaining_voice_points) };

  const turn_index = run.lines.length;
  const [transcript_text, reply_text] = TURNS[(turn_index - 1) % TURNS.length] ?? TURNS[0];
  run.lines.push(reply_text);
  const say = (by: "learner" | "tutor", spoken: string, seconds: number) =>
    addUtterance(context.world, run.token, { by, text: spoken, seconds });
  say("learner", transcript_text, Math.round(durationMs / 1000));
  say("tutor", reply_text.replace(/<[^>]*>/g, ""), 4);
  const reply = {
    ok: true,
    silence: false,
    transcript_text,
    reply_text,
    turn_index,
    ...outlook(remaining_voice_points),
  };
  run.replies.set(text(body.request_id), reply);
  return reply;
}

export const tutorRoutes: Routes = (app) => {
  const base = "/api/local/tutor";
  app.post(`${base}/run`, async (c) => c.json(openRun(fields(await c.req.json()), c.var.context)));
  app.get(`${base}/run-status`, (c) => {
    const reason = endOf(findRun(c.req.query("run_token"), c.var.context), c.var.context);
    return c.json({ ok: true, active: reason === null, reason });
  });
  app.post(`${base}/revoke-run`, async (c) => {
    findRun(fields(await c.req.json()).run_token, c.var.context).state = "revoked";
    return c.json({ ok: true });
  });
  app.post(`${base}/turn`, async (c) =>
    c.json(answerTurn(fields(await c.req.json()), c.var.context)),
  );
  app.get(`${base}/turn-audio`, (c) => {
    const { run_token, turn_index } = c.req.query();
    const line = findRun(run_token, c.var.context).lines[number(turn_index, -1)];
    if (!line) throw refuse(404, "TURN_NOT_FOUND", "No such turn");
    return c.body(speechFile(line), 200, { "Content-Type": "audio/wav" });
  });
};
