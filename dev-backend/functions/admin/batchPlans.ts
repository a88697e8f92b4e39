import { fields, number, text, texts } from "../../readers";
import type { WordRecord } from "../../records";
import { Refusal } from "../../refusal";
import { worldState, type World } from "../../world";
import { byAction, type FunctionTable, type Payload } from "../types";
import { forAdministrators } from "./pointsAdmin";

const PAGE_SIZE = 10;
const MAX_BATCH_SIZE = 1000;
const SOURCES = ["batch_import", "ai", "ecdict", "manual", "unknown"];
const STATUS_LABELS: Record<string, string> = {
  has_wordsense: "已有 WordSense",
  missing_wordsense: "缺失 WordSense",
};
/** The dictionary has its own words for two of the parts of speech. */
const DICTIONARY_POS: Record<string, string> = { noun: "n", verb: "v" };

type Order = (a: WordRecord, b: WordRecord) => number;
const ORDERS: Record<string, Order> = {
  alphabetical: (a, b) => a.word.localeCompare(b.word),
  ecdict_frequency: (a, b) => (a.frq || Infinity) - (b.frq || Infinity),
  created_at: (a, b) => a.created_date.localeCompare(b.created_date),
};

function chooseWords(world: World, filters: Payload): WordRecord[] {
  const lists = texts(filters.vocabulary_ids).map((id) => world.records("VocabularyList").get(id));
  const listed = lists.flatMap((list) => list?.word_ids ?? []);
  const words = world.records("WordV2");
  const candidates =
    lists.length > 0 ? [...new Set(listed)].flatMap((id) => words.get(id) ?? []) : words.filter();

  const sources = texts(filters.wordsense_sources);
  const senses = world
    .records("WordSense")
    .filter()
    .filter(({ source }) => sources.length === 0 || sources.includes(source));
  const withSense = new Set(senses.map(({ word_id }) => word_id));
  const status = text(filters.wordsense_status);
  const pos = text(filters.pos_filter) || "all";
  const wantedPos = DICTIONARY_POS[pos] ?? pos;
  const chosen = candidates.filter(
    (word) =>
      (status !== "has_wordsense" || withSense.has(word.id)) &&
      (status !== "missing_wordsense" || !withSense.has(word.id)) &&
      (pos === "all" || text(word.pos).split(/[/:]/).includes(wantedPos)),
  );
  const order = ORDERS[text(filters.sort_mode)];
  return order ? chosen.toSorted(order) : chosen;
}

function cut(world: World, given: unknown) {
  const filters = fields(given);
  const size = number(filters.batch_size);
  if (!Number.isInteger(size) || size < 1 || size > MAX_BATCH_SIZE) {
    throw new Refusal(400, { error: `批次大小必须是 1 到 ${MAX_BATCH_SIZE} 的整数。` });
  }
  const words = chooseWords(world, filters);
  const batches = Array.from({ length: Math.ceil(words.length / size) }, (_, index) =>
    words.slice(index * size, (index + 1) * size),
  );
  const stats = {
    total_words: words.length,
    total_batches: batches.length,
    batch_size: size,
    last_batch_count: batches.at(-1)?.length ?? 0,
  };
  return { filters, batches, stats };
}

function createPlan(world: World, given: unknown) {
  const { filters, batches, stats } = cut(world, given);
  const name = text(filters.name);
  if (!name) throw new Refusal(400, { error: "请输入方案名称。" });
  if (batches.length === 0) throw new Refusal(400, { error: "没有符合条件的单词。" });
  const lists = texts(filters.vocabulary_ids).map((id) => world.records("VocabularyList").get(id));
  const pos = text(filters.pos_filter);
  const plan = world.records("BatchPlan").create({
    ...filters,
    ...stats,
    status: "available",
    filters_summary: {
      scope_labels: lists.length > 0 ? lists.map((list) => list?.name) : ["全部单词"],
      source_labels: texts(filters.wordsense_sources),
      pos_label: pos === "all" ? "全部" : pos,
      wordsense_status_label: STATUS_LABELS[text(filters.wordsense_status)] ?? "不限制",
    },
  });
  for (const [index, words] of batches.entries()) {
    const start = index * stats.batch_size;
    world.records("BatchPlanBatch").create({
      plan_id: plan.id,
      batch_no: index + 1,
      start_index: start + 1,
      end_index: start + words.length,
      word_count: words.length,
      word_ids: words.map(({ id }) => id),
      preview_words: words.slice(0, 12).map(({ id, word }) => ({ id, word })),
    });
  }
  return { plan, stats };
}

/** A fresh world has one plan to work with. */
const plansOf = worldState((world) => {
  createPlan(world, {
    name: "日常核心词",
    vocabulary_scope: "vocabulary_lists",
    vocabulary_ids: ["vocabulary_everyday-45"],
    wordsense_status: "all",
    wordsense_sources: [],
    pos_filter: "all",
    sort_mode: "vocabulary_order",
    batch_size: 20,
  });
  return world.records("BatchPlan");
});

function planOf(world: World, { plan_id }: Payload) {
  const plan = plansOf(world).get(text(plan_id));
  if (!plan) throw new Refusal(404, { error: "批次方案不存在。" });
  return plan;
}

const batchesOf = (world: World, planId: string) =>
  world.records("BatchPlanBatch").filter({ plan_id: planId }, { orderBy: "batch_no" });

export const batchPlansFunctions: FunctionTable = {
  batchPlanService: forAdministrators(
    byAction({
      meta: (_payload, { world }) => ({
        vocabularies: world
          .records("VocabularyList")
          .filter({ is_system: true })
          .map(({ id, name, word_ids }) => ({ id, name, count: word_ids.length })),
        sources: SOURCES,
        word_total: world.records("WordV2").filter().length,
      }),
      list: (payload, { world }) => {
        const wanted = (field: string) => {
          const value = text(payload[field]);
          return value && value !== "all_filter" ? { [field]: value } : {};
        };
        const found = plansOf(world)
          .filter(
            { ...wanted("status"), ...wanted("wordsense_status") },
            { orderBy: "-created_date" },
          )
          .filter(({ name }) => text(name).includes(text(payload.search)));
        const page = number(payload.page, 1);
        const items = found.slice((page - 1) * PAGE_SIZE, page * PAGE_SIZE);
        return { items, total: found.length, page, page_size: PAGE_SIZE };
      },
      preview: ({ filters }, { world }) => cut(world, filters).stats,
      generate: ({ filters }, { world }) => {
        plansOf(world);
        return createPlan(world, filters);
      },
      detail: (payload, { world }) => {
        const plan = planOf(world, payload);
        return { plan, batches: batchesOf(world, plan.id) };
      },
      copy: (payload, { world }) => {
        const { id, created_date: _made, ...plan } = planOf(world, payload);
        const copy = plansOf(world).create({ ...plan, name: `${text(plan.name)} 副本` });
        for (const { created_date: _date, ...batch } of batchesOf(world, id)) {
          world.records("BatchPlanBatch").create({ ...batch, plan_id: copy.id });
        }
        return { plan: copy };
      },
      delete: (payload, { world }) => {
        plansOf(world).update(planOf(world, payload).id, { status: "deleted" });
        return {};
      },
    }),
  ),
};
