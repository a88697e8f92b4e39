import { entityClient } from "@/api/entities";
import { frequencyLevelFromRank, resolveFrequencyRank } from "./frequency";
import { normalizePosKey } from "./pos";
import { isStoredSenseId } from "./provisionalSenses";
import type { WordSense, WordV2 } from "./records";
import { asNumber, asRecord, asText } from "./wordDetails";
import { getWordSenses } from "./wordSenseService";

export interface SenseSaveSummary {
  created_count: number;
  updated_count: number;
  deleted_count: number;
  failed_count: number;
}

/** Lists every row that could not be saved. */
class SenseSaveError extends Error {
  override name = "SenseSaveError";

  constructor(
    failures: readonly string[],
    readonly summary: SenseSaveSummary,
  ) {
    super(`WordSense 保存失败：${failures.join("；")}`);
  }
}

function normalizeFrequencyPercent(value: unknown): number | null {
  if (value === null || value === undefined || value === "") return null;
  const percent = asNumber(value);
  if (percent === null) throw new Error("estimated_frequency_percent 必须是数字。");
  return Math.min(100, Math.max(0, percent));
}

/** Turns an edited row, or one typed as JSON, into the record to store. */
function normalizeManualWordSense(row: unknown, word: WordV2): WordSense {
  const edited = asRecord(row);
  const percent = normalizeFrequencyPercent(edited.estimated_frequency_percent);
  const rank = resolveFrequencyRank(
    asText(edited.frequency_rank ?? edited.frequency_level),
    percent,
  );
  const meaning = asText(edited.meaning_cn);
  if (!meaning) throw new Error("meaning_cn 不能为空。");
  return {
    pos: normalizePosKey(asText(edited.pos)),
    meaning_cn: meaning,
    meaning_en: asText(edited.meaning_en),
    frequency_rank: rank,
    frequency_level: frequencyLevelFromRank(rank),
    // Left out, the stored share stays as it is.
    ...(percent === null ? {} : { estimated_frequency_percent: percent }),
    source: "manual",
    ...(isStoredSenseId(asText(edited.id)) ? {} : { word_id: word.id, word: word.word }),
  };
}

/**
 * Replaces the word's senses by an edited list. Nothing is deleted unless every row was saved, and
 * a row can only update a sense of this very word: a list copied from another word must not change
 * that word and then empty this one.
 */
export async function saveManualWordSenses(
  word: WordV2,
  rows: unknown,
): Promise<{ senses: WordSense[]; saveSummary: SenseSaveSummary }> {
  if (!word?.id || !word.word) throw new Error("缺少单词信息，无法保存 WordSense。");
  if (!Array.isArray(rows)) throw new Error("WordSense JSON 必须是数组。");

  const client = entityClient<WordSense>("WordSense");
  const existing = (await client.filter({ word_id: word.id })) ?? [];
  const existingIds = new Set(existing.map(({ id }) => id));
  const keptIds = new Set<string>();
  const failures: string[] = [];
  const summary: SenseSaveSummary = {
    created_count: 0,
    updated_count: 0,
    deleted_count: 0,
    failed_count: 0,
  };

  async function saveRow(row: unknown): Promise<void> {
    const record = normalizeManualWordSense(row, word);
    const id = asText(asRecord(row).id);
    if (!isStoredSenseId(id)) {
      const created = await client.create(record);
      if (!created?.id) throw new Error("新增 WordSense 未返回数据库 id。");
      keptIds.add(created.id);
      summary.created_count += 1;
      return;
    }
    if (!existingIds.has(id)) throw new Error(`id ${id} 不属于当前单词，新增义项请删去 id。`);
    if (keptIds.has(id)) throw new Error(`id ${id} 重复，新增义项请删去 id。`);
    await client.update(id, record);
    keptIds.add(id);
    summary.updated_count += 1;
  }

  // One request at a time, so that the stored order is the order of the list.
  /* oxlint-disable no-await-in-loop */
  for (const [index, row] of rows.entries()) {
    try {
      await saveRow(row);
    } catch (error) {
      const reason = (error instanceof Error && error.message) || "未知错误";
      failures.push(`第 ${index + 1} 条保存失败：${reason}`);
      summary.failed_count += 1;
    }
  }
  if (failures.length > 0) throw new SenseSaveError(failures, summary);

  for (const { id } of existing) {
    if (!id || keptIds.has(id)) continue;
    await client.delete(id);
    summary.deleted_count += 1;
  }
  /* oxlint-enable no-await-in-loop */

  const senses = await getWordSenses(word.id);
  console.info("[WordSense] manual save result", summary);
  return { senses, saveSummary: summary };
}
