import type { Context as HonoContext } from "hono";
import { type Fields, fields, number, text } from "../../readers";
import type { WordRecord } from "../../records";
import { Refusal } from "../../refusal";
import { readWav } from "../../wav";
import { type World, worldState } from "../../world";
import type { Context, Routes } from "../types";
import { speechUrl } from "../words/audio";
import { assess } from "./assessment";
import { openRoles, publicRole } from "./roles";
import { bookVoicePoints, voicePrice, voiceSettings } from "./wallet";

const READING_PRICE = 1;
const SHORTEST_TAKE_MS = 300;
const SILENCE_RMS = 0.003;
/** How many of the words learnt last are there to practise. */
const CANDIDATES = 12;

interface RoundTarget {
  /** What is to be read. */
  text: string;
  /** Names the text among those of its source: the best score is kept by it. */
  target: string;
  /** Further fields of the reply's `round`. */
  round?: Fields;
}

/**
 * Finds what a round of each `source_type` is about. Other families add their own:
 * `roundSources.scene_dialogue = (body, context) => ({ text, target })`.
 */
export const roundSources: Record<string, (body: Fields, context: Context) => RoundTarget | null> =
  {
    recent_learning: ({ word_id }, { world }) => {
      const word = world.records("WordV2").get(text(word_id));
      return word ? wordRound(word) : null;
    },
    recent_word_examples: ({ sentence_id }, { world }) => {
      const word = world.records("WordV2").get(text(sentence_id).replace(/^sentence_/, ""));
      return word ? sentenceRound(word) : null;
    },
  };

const withoutAdvanced = ({ advanced_content: _left, ...word }: WordRecord): Fields => word;

const wordRound = (word: WordRecord): RoundTarget => ({
  text: word.word,
  target: word.id,
  round: { practice_type: "word", word_id: word.id, word: withoutAdvanced(word) },
});

const exampleOf = (word: WordRecord) =>
  word.detail_content?.meanings?.flatMap(({ examples }) => examples)[0];

function sentenceRound(word: WordRecord): RoundTarget | null {
  const example = exampleOf(word);
  if (!example) return null;
  const id = `sentence_${word.id}`;
  const sentence = {
    id,
    text: example.example_en,
    spoken_text: example.example_en,
    translation: example.example_zh,
  };
  return {
    text: example.example_en,
    target: id,
    round: {
      practice_type: "sentence",
      sentence_id: id,
      sentence,
      word_id: word.id,
      word: withoutAdvanced(word),
    },
  };
}

interface StoredRound extends RoundTarget {
  id: string;
  user_email: string;
  source: string;
  isSubmitted: boolean;
}

const rounds = worldState(() => new Map<string, StoredRound>());
/** Replies by request id: a take that is sent again is neither scored nor paid for again. */
const replies = worldState(() => new Map<string, Fields>());

function openRound(body: Fields, context: Context) {
  const user = context.requireUser();
  const source = text(body.source_type);
  const find = Object.hasOwn(roundSources, source) ? roundSources[source] : undefined;
  const found = find?.(body, context);
  if (!found) throw new Refusal(404, { error: "Nothing to read", code: "TARGET_NOT_FOUND" });
  const id = context.world.newId("round");
  const stored = { ...found, id, user_email: user.email, source, isSubmitted: false };
  rounds(context.world).set(id, stored);
  return { ok: true, round_id: id, round: { id, ...found.round } };
}

function findRound(id: unknown, { world, requireUser }: Context): StoredRound {
  const user = requireUser();
  const round = rounds(world).get(text(id));
  if (round?.user_email !== user.email) {
    throw new Refusal(410, { error: "This round is over", code: "ROUND_EXPIRED" });
  }
  return round;
}

/** The best take of every text that the learner has read, newest last. */
export const bestTakes = (world: World, user_email: string, source: string) =>
  world.records("VoiceBestTake").filter({ user_email, source });

function keepBest(world: World, round: StoredRound, assessment: ReturnType<typeof assess>): void {
  const { user_email, source, target } = round;
  const rows = world.records("VoiceBestTake");
  const best = rows.find({ user_email, source, target });
  const score = assessment.scores.pronunciation;
  const isBetter = score >= number(best?.score, -1);
  const take = isBetter ? { score, assessment, is_recent: true } : { is_recent: true };
  if (best) rows.update(best.id, take);
  else rows.create({ user_email, source, target, ...take });
}

/** The words learnt last, those with an example for sentences. Practised lately: not again. */
function practiceQueue(type: string, limit: number, { world, requireUser }: Context) {
  const { email } = requireUser();
  const isSentence = type === "sentence";
  const words = world
    .records("UserWordProgress")
    .filter({ user_email: email }, { orderBy: "-updated_date" })
    .flatMap(({ status, word_id }) =>
      status === "new" ? [] : (world.records("WordV2").get(word_id) ?? []),
    );
  const candidates = words.filter((word) => !isSentence || exampleOf(word)).slice(0, CANDIDATES);
  const best = new Map(
    bestTakes(world, email, isSentence ? "recent_word_examples" : "recent_learning").map((take) => [
      take.target,
      take,
    ]),
  );
  const targets = candidates
    .map(({ id }) => (isSentence ? { sentence_id: `sentence_${id}` } : { word_id: id }))
    .map((target) => ({ ...target, take: best.get(Object.values(target)[0]) }))
    .filter(({ take }) => take?.is_recent !== true);
  return {
    ok: true,
    targets: targets
      .slice(0, limit)
      .map(({ take, ...target }) => ({ ...target, best_score: number(take?.score) })),
    practiced_count: candidates.length - targets.length,
    total_candidates: candidates.length,
  };
}

interface Upload {
  requestId: string;
  roundId: string;
  file: Uint8Array;
}

/** The browser sends the file itself, the Android shell has it in JSON. */
async function readUpload(c: HonoContext): Promise<Upload> {
  if (c.req.header("Content-Type") === "audio/wav") {
    return {
      requestId: text(c.req.header("x-voice-request-id")),
      roundId: text(c.req.header("x-voice-round-id")),
      file: new Uint8Array(await c.req.arrayBuffer()),
    };
  }
  const body = fields(await c.req.json());
  return {
    requestId: text(body.request_id),
    roundId: text(body.round_id),
    file: Buffer.from(text(body.audio_base64), "base64"),
  };
}

function assessUpload({ requestId, roundId, file }: Upload, context: Context): Fields {
  const { world, requireUser } = context;
  const key = `${requireUser().email} ${requestId}`;
  const known = replies(world).get(key);
  if (known) return known;

  const round = findRound(roundId, context);
  if (round.isSubmitted) {
    throw new Refusal(409, { error: "Already scored", code: "ROUND_ALREADY_SUBMITTED" });
  }
  const { durationMs, rms } = readWav(file);
  if (durationMs < SHORTEST_TAKE_MS) {
    throw new Refusal(400, { error: "The recording is too short", code: "AUDIO_TOO_SHORT" });
  }
  const wallet = bookVoicePoints(context, voicePrice(world, "pronunciation_practice"));
  round.isSubmitted = true;
  const reply = { ok: true, assessment: score(round, rms, world), ...wallet };
  replies(world).set(key, reply);
  return reply;
}

function score(round: StoredRound, rms: number, world: World): Fields {
  if (rms < SILENCE_RMS) return { ok: false, code: "NO_SPEECH", message: "Nothing was heard" };
  const { next_score } = voiceSettings(world);
  const best = bestTakes(world, round.user_email, round.source).find(
    ({ target }) => target === round.target,
  );
  const risen = Math.min(98, best ? number(best.score) + 7 : 62 + (round.text.length % 17));
  const assessment = assess(round.text, next_score ?? risen);
  keepBest(world, round, assessment);
  return assessment;
}

export const practiceRoutes: Routes = (app) => {
  const base = "/api/local/voice/practice";
  app.get(`${base}/roles`, (c) => {
    const { world, requireUser } = c.var.context;
    requireUser();
    const roles = openRoles(world).map((role, index) => publicRole(world, role, index));
    return c.json({ ok: true, roles });
  });
  app.get(`${base}/queue`, (c) => {
    const { type = "word", limit } = c.req.query();
    return c.json(practiceQueue(type, number(limit, 10), c.var.context));
  });
  app.post(`${base}/round`, async (c) =>
    c.json(openRound(fields(await c.req.json()), c.var.context)),
  );
  app.post(`${base}/reference-audio`, async (c) => {
    const round = findRound(fields(await c.req.json()).round_id, c.var.context);
    const wallet = bookVoicePoints(c.var.context, READING_PRICE);
    return c.json({ ok: true, audio_url: speechUrl(round.text), ...wallet });
  });
  app.post(`${base}/assess`, async (c) => c.json(assessUpload(await readUpload(c), c.var.context)));
};
