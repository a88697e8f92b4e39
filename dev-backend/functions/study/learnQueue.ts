import { number, text, texts } from "../../readers";
import type { ProgressRecord, UserRecord, VocabularyRecord, WordRecord } from "../../records";
import { type World, worldState } from "../../world";
import { byAction, type Context, type FunctionHandler, type FunctionTable } from "../types";

/** What a learner met in a vocabulary since the queue was last loaded. */
interface Run {
  served: Set<string>;
  /** They come back when a load finds no other new word. */
  skipped: Set<string>;
}

const runs = worldState(() => new Map<string, Run>());
/** Replies by request id: a repeated request changes nothing and hears the same. */
const replies = worldState(() => new Map<string, unknown>());

export const learnQueueFunctions: FunctionTable = {
  learnQueueService: byAction({
    loadQueue: withVocabulary((payload, context, queue) => {
      queue.run.served.clear();
      if (newWords(context, queue).length === 0) queue.run.skipped.clear();
      return serve(context, queue, number(payload.return_count, 10), []);
    }),
    refillQueue: withVocabulary((payload, context, queue) =>
      serve(context, queue, number(payload.return_count, 10), texts(payload.exclude_word_refs)),
    ),

    markWordLearning: once((payload, context) => {
      setProgress(payload, context, { status: "learning", due_date: context.today() });
      return afterAction(payload, context);
    }),
    markWordMastered: once((payload, context) => {
      setProgress(payload, context, { status: "mastered", due_date: null });
      return afterAction(payload, context);
    }),
    skipWord: once((payload, context) => {
      findQueue(payload, context)?.run.skipped.add(text(payload.word_ref));
      return afterAction(payload, context);
    }),

    markWordMasteredFromCard: once((payload, context) => {
      setProgress(payload, context, { status: "mastered", due_date: null });
      return {};
    }),
    unmarkWordMastered: once((payload, context) => {
      setProgress(payload, context, { status: "new", due_date: null });
      return {};
    }),
  }),
};

interface Queue {
  user: UserRecord;
  vocabulary: VocabularyRecord;
  run: Run;
}

function findQueue(payload: Record<string, unknown>, context: Context): Queue | null {
  const user = context.requireUser();
  const vocabulary = context.world.records("VocabularyList").get(text(payload.vocabulary_id));
  if (!vocabulary || !(vocabulary.is_system || vocabulary.created_by === user.email)) return null;
  const key = `${user.email} ${vocabulary.id}`;
  const run = runs(context.world).get(key) ?? { served: new Set(), skipped: new Set() };
  runs(context.world).set(key, run);
  return { user, vocabulary, run };
}

type QueueHandler = (
  payload: Record<string, unknown>,
  context: Context,
  queue: Queue,
) => Record<string, unknown>;

function withVocabulary(handler: QueueHandler): FunctionHandler {
  return (payload, context) => {
    const queue = findQueue(payload, context);
    return queue ? handler(payload, context, queue) : { ok: false, error: "vocabulary_not_found" };
  };
}

function once(handler: FunctionHandler): FunctionHandler {
  return (payload, context) => {
    const known = replies(context.world);
    const id = `${context.requireUser().email} ${text(payload.request_id)}`;
    const reply = known.get(id) ?? handler(payload, context);
    known.set(id, reply);
    return reply;
  };
}

const progressOf = (world: World, user: UserRecord) =>
  new Map(
    world
      .records("UserWordProgress")
      .filter({ user_email: user.email })
      .map((row) => [row.word_id, row.status]),
  );

/** The vocabulary's new words in its order, without those that the learner skipped. */
function newWords({ world }: Context, { user, vocabulary, run }: Queue): WordRecord[] {
  const progress = progressOf(world, user);
  return vocabulary.word_ids
    .filter((id) => (progress.get(id) ?? "new") === "new")
    .flatMap((id) => world.records("WordV2").get(id) ?? [])
    .filter(({ ref }) => !run.skipped.has(ref));
}

const unserved = (context: Context, queue: Queue) =>
  newWords(context, queue).filter(({ ref }) => !queue.run.served.has(ref));

function serve(context: Context, queue: Queue, count: number, excluded: string[]) {
  for (const ref of excluded) queue.run.served.add(ref);
  const words = unserved(context, queue).slice(0, count);
  for (const { ref } of words) queue.run.served.add(ref);
  const remaining = unserved(context, queue).length;
  return {
    cards: words.map((word) => card(context.world, word)),
    all_loaded: remaining === 0,
    has_more: remaining > 0,
    remaining_queue_count: remaining,
    stats: updateStats(context, queue),
  };
}

function card(world: World, { advanced_content: _left, ...word }: WordRecord) {
  const word_senses = world
    .records("WordSense")
    .filter({ word_id: word.id }, { orderBy: "sense_order" });
  return { ...word, word_senses, progress: { status: "new" } };
}

function afterAction(payload: Record<string, unknown>, context: Context) {
  const queue = findQueue(payload, context);
  if (!queue) return { ok: false, error: "vocabulary_not_found" };
  return {
    all_loaded: unserved(context, queue).length === 0,
    stats: updateStats(context, queue),
  };
}

function setProgress(
  payload: Record<string, unknown>,
  { world, requireUser }: Context,
  changes: Pick<ProgressRecord, "status" | "due_date">,
): void {
  const user_email = requireUser().email;
  const word_id = text(payload.word_id);
  const rows = world.records("UserWordProgress");
  const row = rows.find({ user_email, word_id });
  const fresh = { ...changes, interval_days: 0, last_reviewed_at: null };
  if (row) rows.update(row.id, fresh);
  else rows.create({ ...fresh, user_email, word_id, word_ref: text(payload.word_ref) });
}

/** The counts of the whole vocabulary, also kept as the learner's state in it. */
function updateStats({ world }: Context, { user, vocabulary }: Queue) {
  const progress = progressOf(world, user);
  const count = (...wanted: string[]) =>
    vocabulary.word_ids.filter((id) => wanted.includes(progress.get(id) ?? "new")).length;
  const stats = {
    total_count: vocabulary.word_ids.length,
    mastered_count: count("mastered"),
    reviewing_count: count("learning", "reviewing"),
    waiting_count: count("new"),
  };
  saveLearningState(world, user, vocabulary.id, {
    mastered_count: stats.mastered_count,
    bank_count: stats.waiting_count,
    queue_count: 0,
  });
  return stats;
}

/** Creates the learner's state in a vocabulary or changes it. */
export function saveLearningState(
  world: World,
  user: UserRecord,
  vocabulary_id: string,
  changes: Record<string, number>,
): void {
  const rows = world.records("UserVocabularyLearningState");
  const row = rows.find({ user_id: user.email, vocabulary_id });
  if (row) rows.update(row.id, changes);
  else rows.create({ user_id: user.email, vocabulary_id, generation: 1, ...changes });
}
