import { type Fields, fields, number, text } from "../../readers";
import { Refusal } from "../../refusal";
import { worldState } from "../../world";
import type { BackendApp, Context, Routes } from "../types";
import { speechUrl } from "../words/audio";
import { roundSources } from "./practice";
import { bookVoicePoints } from "./wallet";

const READING_PRICE = 1;

/** A dialogue as it is practised, be it a scene or the learner's own. */
export interface Dialogue {
  id: string;
  /** Shown above a dialogue of the learner's own. */
  draft?: { title_zh: string; title_en: string };
  turns: readonly {
    id: string;
    speaker_role: string | undefined;
    text_en: string;
    text_zh: string;
  }[];
}

interface Run {
  token: string;
  user_email: string;
  family: string;
  role: string;
  dialogue: Dialogue;
}

const runs = worldState(() => new Map<string, Run>());

/** Lines that read the same have one sentence, and one recording. */
const sentenceRef = (spoken: string) => Buffer.from(spoken).toString("base64url");

interface Family {
  /** "custom-dialogue": the addresses are `/practice/custom-dialogue/…`. */
  path: string;
  /** Of its rounds. */
  sourceType: string;
  /** Where its rounds name the turn. */
  turnField: string;
  /** The dialogue that a run is asked for. */
  find: (body: Fields, context: Context) => Dialogue | undefined;
}

function findAnyRun(token: unknown, { world, requireUser }: Context): Run {
  const { email } = requireUser();
  const run = [...runs(world).values()].find((other) => other.token === text(token));
  if (run?.user_email !== email) {
    throw new Refusal(410, { error: "This practice is over", code: "PRACTICE_RUN_EXPIRED" });
  }
  return run;
}

/** Best average of each dialogue that was played with spoken roles. */
const bestSessions = worldState(() => new Map<string, number>());

/** The result of a whole dialogue. The reply names the best one before it. */
export const serveSessions: Routes = (app) => {
  app.post("/api/local/voice/practice/conversation/session", async (c) => {
    const { context } = c.var;
    const body = fields(await c.req.json());
    const { user_email, dialogue } = findAnyRun(body.run_token, context);
    const bests = bestSessions(context.world);
    const key = `${user_email} ${dialogue.id}`;
    const previous_best = bests.get(key) ?? 0;
    bests.set(key, Math.max(previous_best, number(body.average_pronunciation)));
    return c.json({ ok: true, previous_best });
  });
};

/** The three calls by which dialogues of a family are practised, and their rounds. */
export function serveRuns(app: BackendApp, family: Family): void {
  const { path, sourceType, turnField, find } = family;
  const base = `/api/local/voice/practice/${path}`;

  const findRun = (token: unknown, context: Context): Run => {
    const run = findAnyRun(token, context);
    if (run.family === path) return run;
    throw new Refusal(410, { error: "Another practice", code: "PRACTICE_RUN_CONTEXT_MISMATCH" });
  };

  app.post(`${base}/run`, async (c) => {
    const { context } = c.var;
    const body = fields(await c.req.json());
    const { email } = context.requireUser();
    const key = `${email} ${text(body.request_id)}`;
    const dialogue = find(body, context);
    if (!dialogue)
      throw new Refusal(404, { error: "No such dialogue", code: "DIALOGUE_NOT_FOUND" });
    const known = runs(context.world);
    const run = known.get(key) ?? {
      token: context.world.newId("run"),
      user_email: email,
      family: path,
      role: text(body.learner_role_key),
      dialogue,
    };
    known.set(key, run);
    return c.json({ ok: true, run_token: run.token });
  });

  app.post(`${base}/dialogue-script`, async (c) => {
    const run = findRun(fields(await c.req.json()).run_token, c.var.context);
    const { id, draft, turns } = run.dialogue;
    const script = turns.map((turn) => ({
      turn_id: turn.id,
      speaker_role: turn.speaker_role,
      is_practice_turn: !run.role || turn.speaker_role === run.role,
      sentence_id: `sentence_${turn.id}`,
      sentence_ref: sentenceRef(turn.text_en),
      text: turn.text_en,
      translation_cn: turn.text_zh,
      spoken_text: turn.text_en,
    }));
    return c.json({
      ok: true,
      practice_role: run.role || null,
      draft,
      dialogues: [{ dialogue_id: id, turns: script }],
    });
  });

  app.post(`${base}/reference-audio`, async (c) => {
    const body = fields(await c.req.json());
    const { turns } = findRun(body.run_token, c.var.context).dialogue;
    const line = turns.find(({ text_en }) => sentenceRef(text_en) === body.sentence_ref);
    if (!line) throw new Refusal(404, { error: "No such line", code: "SENTENCE_NOT_FOUND" });
    const wallet = bookVoicePoints(c.var.context, READING_PRICE);
    return c.json({ ok: true, audio_url: speechUrl(line.text_en), ...wallet });
  });

  roundSources[sourceType] = (body, context) => {
    const { turns } = findRun(body.practice_run_token, context).dialogue;
    const line = turns.find(({ id }) => id === text(body[turnField]));
    return line ? { text: line.text_en, target: line.id } : null;
  };
}
