import { setTimeout as delay } from "node:timers/promises";
import { text, texts } from "../../readers";
import type { SenseRecord, WordRecord } from "../../records";
import { Refusal } from "../../refusal";
import { senseRank } from "../../seed/words";
import { setVocabularyWords } from "../../vocabularyWords";
import type { World } from "../../world";
import { byAction, type Context, type FunctionTable, type Payload } from "../types";

const GENERATION_MS = 300;
/** Its generation always fails. */
const UNLUCKY_WORD = "glacier";
/** The supposed shares of uses, in the order of the meanings. */
const SHARES = [50, 25, 12, 8];

export const wordsFunctions: FunctionTable = {
  async generateWordSenses(payload, { world, requireUser, requireAdmin }) {
    const force = payload.force_regenerate === true;
    if (force) requireAdmin();
    else requireUser();
    const word = requireWord(world, payload);
    await delay(GENERATION_MS);
    if (word.word === UNLUCKY_WORD) {
      return { ok: false, error: "generation_failed", error_message: "AI 服务暂时不可用" };
    }

    const meanings = meaningsOf(word);
    const senses = world.records("WordSense");
    const stored = senses.filter({ word_id: word.id });
    if (meanings.length === 0 || (stored.length > 0 && !force)) {
      const skip_reasons = [meanings.length === 0 ? "没有中文释义" : "已有义项"];
      return { senses: stored, deleted_count: 0, created_count: 0, skip_reasons, ai_called: false };
    }
    const deleted_count = senses.deleteMany({ word_id: word.id });
    const created = meanings.map((meaning, index) => {
      const percent = SHARES[index] ?? 5;
      return senses.create({
        word_id: word.id,
        word: word.word,
        ...meaning,
        meaning_en: "",
        sense_order: index + 1,
        estimated_frequency_percent: percent,
        ...senseRank(percent),
        source: "ai",
        usage_count: 0,
      });
    });
    return {
      senses: created,
      deleted_count,
      created_count: created.length,
      skip_reasons: [],
      ai_called: true,
    };
  },

  getWordSenseUsage(payload, { world, requireAdmin }) {
    requireAdmin();
    const senses = world.records("WordSense").filter({ word_id: text(payload.word_id) });
    return { usage: Object.fromEntries(senses.map((sense) => [sense.id, usageOf(sense)])) };
  },

  mergeWordSenses(payload, { world, requireAdmin }) {
    requireAdmin();
    const senses = world.records("WordSense");
    const ofWord = senses.filter({ word_id: text(payload.word_id) });
    const kept = ofWord.find(({ id }) => id === payload.into_sense_id);
    const fromIds = texts(payload.from_sense_ids);
    const merged = ofWord.filter(({ id }) => fromIds.includes(id));
    if (!kept || merged.length !== fromIds.length || merged.includes(kept)) {
      throw new Refusal(400, { error: "invalid_senses" });
    }
    const moved = merged.reduce((sum, sense) => sum + (sense.usage_count || 0), 0);
    senses.update(kept.id, { usage_count: (kept.usage_count || 0) + moved });
    for (const { id } of merged) senses.delete(id);
    return { moved: { learner_progress: moved, sentences: 0 }, deleted: { questions: 0 } };
  },

  adminWordVocabularyMembership: byAction({
    list(payload, { world, requireAdmin }) {
      requireAdmin();
      const { id } = requireWord(world, payload);
      const lists = world
        .records("VocabularyList")
        .filter({ is_system: true }, { orderBy: "sort_order" });
      return {
        vocabularies: lists.map((list) => ({
          id: list.id,
          name: list.name,
          slug: list.slug,
          is_member: list.word_ids.includes(id),
        })),
      };
    },
    setMembership(payload, context) {
      context.requireAdmin();
      const { id } = requireWord(context.world, payload);
      const list = requireSystemList(payload, context);
      const others = list.word_ids.filter((wordId) => wordId !== id);
      const member = payload.member === true;
      setVocabularyWords(context.world, list.id, member ? [...others, id] : others);
      return { vocabulary_id: list.id, is_member: member };
    },
  }),
};

function requireWord(world: World, payload: Payload): WordRecord {
  const word = world.records("WordV2").get(text(payload.word_id));
  if (!word) throw new Refusal(404, { error: "word_not_found" });
  return word;
}

function requireSystemList(payload: Payload, { world }: Context) {
  const list = world.records("VocabularyList").get(text(payload.vocabulary_id));
  if (!list?.is_system) throw new Refusal(404, { error: "vocabulary_not_found" });
  return list;
}

/** The meanings of translation lines such as "n. 书；书籍". */
const meaningsOf = ({ translation }: WordRecord) =>
  (translation ?? "").split("\n").flatMap((line) => {
    const [, pos, rest = ""] = /^([a-z]+)\. (.+)$/.exec(line) ?? [];
    return pos ? rest.split("；").map((meaning_cn) => ({ pos, meaning_cn })) : [];
  });

const usageOf = ({ usage_count }: SenseRecord) => ({
  learner_progress: usage_count || 0,
  questions: 0,
  sentences: 0,
  batch_items: 0,
  import_queue: 0,
  total: usage_count || 0,
});
