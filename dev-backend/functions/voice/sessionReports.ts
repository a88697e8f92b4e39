import { type Fields, fields, number, text } from "../../readers";
import { Refusal } from "../../refusal";
import { type World, worldState } from "../../world";
import { byAction, type Context, type FunctionTable, type Routes } from "../types";
import { voiceCatalogue, type VoiceRole } from "./roles";

type Side = "learner" | "tutor";

interface VoiceSession {
  run_token: string;
  user_email: string;
  /** "vtt" for the tutor, "rtv" for live talk. */
  variant: "vtt" | "rtv";
  persona_display_name: string;
  persona_key: string;
  /** The persona remembers it, until the learner wants to be a stranger again. */
  remembered: boolean;
  created_at: string;
  said: { by: Side; text: string; seconds: number }[];
  /** How often its report has been asked for. */
  reports: number;
  ratings: Fields;
  comment: string | null;
  rated_at: string | null;
}

const SEEDED_SESSIONS = 25;
const HOUR_MS = 3_600_000;
const SMALL_TALK = [
  "I went to the market this morning and bought some peaches",
  "My sister is moving to another city, so we had dinner together",
  "I would rather read a good book than watch television",
  "The train was late again and I almost missed the meeting",
];

const newSession = (
  user_email: string,
  run_token: string,
  { mode_key, display_name, persona_key }: VoiceRole,
  created_at: string,
): VoiceSession => ({
  run_token,
  user_email,
  variant: mode_key === "speaking_training" ? "vtt" : "rtv",
  persona_display_name: display_name,
  persona_key,
  remembered: true,
  created_at,
  said: [],
  reports: 0,
  ratings: {},
  comment: null,
  rated_at: null,
});

/** What was talked about before today, by each learner but the one who has done nothing yet. */
function seedSessions(world: World, user_email: string): VoiceSession[] {
  if (user_email === "empty@example.com") return [];
  const roles = voiceCatalogue(world).roles.filter(
    ({ mode_key }) => mode_key !== "realtime_translation",
  );
  return Array.from({ length: SEEDED_SESSIONS }, (_, index) => {
    const role = roles[index % roles.length]!;
    const created_at = new Date(Date.now() - (index * 17 + 20) * HOUR_MS).toISOString();
    const isRated = user_email === "paid@example.com" && index % 8 === 0;
    return {
      ...newSession(user_email, `talk/${index + 1}`, role, created_at),
      said: Array.from({ length: 2 * (2 + (index % 5)) }, (_line, line) => ({
        by: line % 2 ? "learner" : "tutor",
        text: SMALL_TALK[(index + line) % SMALL_TALK.length] ?? "",
        seconds: 6 + ((index + line) % 9),
      })),
      reports: 10,
      ...(isRated && { ratings: { teaching: 4, fun: 3 }, rated_at: created_at }),
      comment: isRated && index === 0 ? "很有耐心，会等我把话说完。" : null,
    };
  });
}

const sessions = worldState(() => new Map<string, VoiceSession[]>());

function sessionsOf(world: World, email: string): VoiceSession[] {
  const known = sessions(world).get(email) ?? seedSessions(world, email);
  sessions(world).set(email, known);
  return known;
}

/** A talk begins. It is in the history from its first word on. */
export function beginVoiceSession(
  { world, requireUser, now }: Context,
  run: { run_token: string; role: VoiceRole },
): void {
  const { email } = requireUser();
  const session = newSession(email, run.run_token, run.role, now().toISOString());
  sessionsOf(world, email).unshift(session);
}

export function addUtterance(
  world: World,
  run_token: string,
  utterance: VoiceSession["said"][number],
): void {
  const all = [...sessions(world).values()].flat();
  all.find((session) => session.run_token === run_token)?.said.push(utterance);
}

function findSession(runToken: unknown, { world, requireUser }: Context): VoiceSession {
  const mine = sessionsOf(world, requireUser().email);
  const found = mine.find(({ run_token }) => run_token === text(runToken));
  if (!found) {
    throw new Refusal(404, { error: "No such run", error_code: "PRACTICE_RUN_NOT_FOUND" });
  }
  return found;
}

/** Live talk is still being counted for a while. */
const isProvisional = ({ variant, reports }: VoiceSession) => variant === "rtv" && reports < 3;
const secondsOf = ({ said }: VoiceSession) =>
  said.reduce((total, { seconds }) => total + seconds, 0);
const turnsOf = ({ said }: VoiceSession) => said.filter(({ by }) => by === "learner").length;

const summary = (session: VoiceSession): Fields => ({
  run_token: session.run_token,
  variant: session.variant,
  kind: session.variant === "vtt" ? "tutor" : "realtime",
  persona_display_name: session.persona_display_name,
  created_at: session.created_at,
  duration_seconds: secondsOf(session),
  turn_count: turnsOf(session),
  provisional: isProvisional(session),
  report_generated: session.reports > 0,
  rated: Object.keys(session.ratings).length > 0,
});

const LEVELS = ["veryHigh", "high", "mediumHigh", "medium", "low", "unranked"];

function sideStats({ said }: VoiceSession, side: Side): Fields {
  const lines = said.filter(({ by }) => by === side);
  const words = lines.flatMap((line) => line.text.toLowerCase().match(/[a-z']+/g) ?? []);
  const seconds = lines.reduce((total, line) => total + line.seconds, 0);
  const buckets = Object.fromEntries(LEVELS.map((level) => [level, 0]));
  for (const word of words) {
    const level = LEVELS[Math.min(LEVELS.length - 1, Math.floor(word.length / 2.2))] ?? "unranked";
    buckets[level] = (buckets[level] ?? 0) + 1;
  }
  return {
    utterance_count: lines.length,
    sentence_count: lines.length,
    word_count: words.length,
    distinct_word_count: new Set(words).size,
    speaking_seconds: seconds,
    ...(side === "tutor"
      ? { speaking_seconds_estimated: true }
      : {
          words_per_minute: seconds ? Math.round((words.length * 60) / seconds) : 0,
          frequency_buckets: buckets,
        }),
  };
}

function reportOf(session: VoiceSession): Fields {
  session.reports += 1;
  const isHeard = session.variant === "rtv";
  return {
    ok: true,
    stats: {
      duration_seconds: secondsOf(session),
      turn_count: turnsOf(session),
      provisional: isProvisional(session),
      learner: sideStats(session, "learner"),
      tutor: sideStats(session, "tutor"),
      audio_impression: isHeard
        ? {
            status: "partial",
            text: "A calm, friendly voice. Long sentences lose their melody towards the end.",
            scores: { pronunciation: 4, intonation: 3 },
          }
        : null,
    },
    eval_status: turnsOf(session) > 0 ? "generated" : "unconfigured",
    evaluation: {
      scores: { fluency: 4, vocabulary: 3, accuracy: 4, engagement: 5, pronunciation: null },
      corrections_count: turnsOf(session),
      comment_en: "You keep the talk going and ask back. Watch the past tense of common verbs.",
      suggestions_en: [
        'Say "I went", not "I have gone", when you name the time.',
        "Try one new word from your wordbook in each talk.",
      ],
    },
    persona_ratings: session.ratings,
    feedback_comment: session.comment,
  };
}

function keepFeedback(session: VoiceSession, { ratings, comment }: Fields): Fields {
  session.ratings = fields(ratings);
  session.comment = text(comment) || null;
  session.rated_at = new Date().toISOString();
  return { ok: true };
}

/** What learners said about their tutors, for the console. */
const tutorFeedback = (world: World) =>
  world
    .records("User")
    .filter()
    .flatMap(({ email }) => sessionsOf(world, email))
    .filter(({ variant, rated_at }) => variant === "vtt" && rated_at !== null)
    .map((session) => ({
      run_id: session.run_token,
      updated_at: session.rated_at,
      user_email: session.user_email,
      persona_display_name: session.persona_display_name,
      persona_ratings: session.ratings,
      feedback_comment: session.comment,
      eval_status: "generated",
    }));

/** The learner's talks that a persona still knows of, by its key. */
function memories({ world, requireUser }: Context): Map<string, VoiceSession[]> {
  const known = new Map<string, VoiceSession[]>();
  for (const session of sessionsOf(world, requireUser().email)) {
    const { persona_key, remembered, said } = session;
    if (!persona_key || !remembered || said.length === 0) continue;
    known.set(persona_key, [...(known.get(persona_key) ?? []), session]);
  }
  return known;
}

export const sessionReportsFunctions: FunctionTable = {
  voiceSessionHistoryService: byAction({
    list: (payload, { world, requireUser }) => {
      const limit = number(payload.limit, 20);
      const offset = number(payload.offset);
      const held = sessionsOf(world, requireUser().email).filter(({ said }) => said.length > 0);
      return {
        sessions: held.slice(offset, offset + limit).map(summary),
        pagination: { limit, offset, has_more: held.length > offset + limit },
      };
    },
    get: ({ run_token }, context) => ({ session: summary(findSession(run_token, context)) }),
  }),
  listTutorSessionFeedback: (_payload, { world, requireAdmin }) => {
    requireAdmin();
    return { feedback: tutorFeedback(world) };
  },
};

export const sessionReportsRoutes: Routes = (app) => {
  app.get("/api/local/voice/memory/personas", (c) => {
    const personas = [...memories(c.var.context)].map(([persona_key, talks]) => ({
      persona_key,
      display_names: [...new Set(talks.map((talk) => talk.persona_display_name))],
      session_count: talks.length,
      last_session_at: talks[0]?.created_at,
    }));
    return c.json({ ok: true, personas });
  });
  app.post("/api/local/voice/memory/clear", async (c) => {
    const { persona_key } = fields(await c.req.json());
    for (const talk of memories(c.var.context).get(text(persona_key)) ?? [])
      talk.remembered = false;
    return c.json({ ok: true });
  });

  // The same two calls for the tutor and for live talk.
  for (const base of ["/api/local/tutor", "/api/local/voice/practice/realtime"]) {
    app.post(`${base}/session-report`, async (c) => {
      const { run_token } = fields(await c.req.json());
      return c.json(reportOf(findSession(run_token, c.var.context)));
    });
    app.post(`${base}/session-feedback`, async (c) => {
      const body = fields(await c.req.json());
      return c.json(keepFeedback(findSession(body.run_token, c.var.context), body));
    });
  }
};
