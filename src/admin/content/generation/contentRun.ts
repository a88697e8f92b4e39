/*
 * Works through the next words of a vocabulary one after another and has the backend make their
 * missing content. `runContentGeneration` fetches a queue, sends each word through `step`, which
 * waits and retries on rate limits, and saves a checkpoint after each word that it finishes or
 * gives up. The saved cursor is what a later run starts from, so it moves only past words that
 * were dealt with. A few failures are skipped; an unbroken series of them ends the run.
 */
import { errorFirst } from "@/admin/kit/errorText";
import { asText } from "@/api/readLike";
import { errorBody } from "@/api/serviceError";
import { getPromptNotConfiguredMessage } from "@/api/textTask";
import { generateWord, nextWords } from "../api/contentGeneration";
import type { Job } from "../libraries/wordTableJobs";

/**
 * Indexed by the attempt: up to three waits, hence at most four calls for one word.
 */
const RATE_LIMIT_BACKOFF_MS = [5000, 15_000, 30_000];
const MAX_CONSECUTIVE_GENERATION_FAILURES = 5;
const NAMED_FAILURES = 20;

/**
 * These keys decide what `sum` adds up. A counter that the backend sends under another name is
 * ignored until it is listed here.
 */
export const EMPTY_GENERATION_STATS = {
  words_processed: 0,
  word_audio_generated: 0,
  wordsense_generated: 0,
  advanced_generated: 0,
  example_audio_generated: 0,
  script_generated: 0,
  script_audio_generated: 0,
  skipped: 0,
  llm_calls: 0,
  audio_calls: 0,
};
type GenerationStats = typeof EMPTY_GENERATION_STATS;

const reason = errorFirst("未知错误");

/**
 * The status alone is not enough, as some failures tell of the limit only in their text, such as
 * "Rate limit" or "quota".
 */
function isRateLimitError(error: unknown): boolean {
  const isTooMany = (error as { status?: number } | null)?.status === 429;
  return isTooMany || /429|rate limit|rate_limited|quota/i.test(reason(error));
}

/**
 * Returns a new object, so the shared empty stats are never changed. A count that is missing or
 * not a number adds 0 instead of turning the total into NaN.
 */
const sum = (stats: GenerationStats, added: object): GenerationStats => {
  const counts = added as Record<string, unknown>;
  const entries = Object.entries(stats).map(
    ([key, count]) => [key, count + (Number(asText(counts[key])) || 0)] as const,
  );
  return Object.fromEntries(entries) as unknown as GenerationStats;
};

/** What is saved after each word, so that the next run goes on behind it. */
export interface Checkpoint {
  /**
   * The zero-based place of the next word to try, not of the last one made.
   */
  cursor: number;
  status: "running" | "done" | "stopped" | "failed";
  [field: string]: unknown;
}

interface ContentRun {
  vocab_id: string;
  cursor: number;
  limit: number;
  content_types: readonly string[];
  /** None: the backend chooses who speaks. */
  force_provider?: string;
}

interface RunPage extends Job {
  save: (checkpoint: Checkpoint) => Promise<unknown>;
  onProgress: (done: number, total: number, stats: GenerationStats) => void;
  /**
   * Replaces the real timer, so that the waits can be observed without waiting.
   */
  wait?: (milliseconds: number) => Promise<unknown>;
}

const sleep = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** Why a run as a whole has failed. */
function runFailureText(error: unknown): string {
  if (errorBody(error).code === "PROVIDER_NOT_CONFIGURED") {
    return "生成已停止：对应的 AI/TTS Provider 尚未配置，请先到 AI 设置完成配置。";
  }
  return getPromptNotConfiguredMessage(error) ?? `生成失败：${reason(error)}`;
}

/** Has missing content made for the next words of a vocabulary. Returns how many of them failed. */
export async function runContentGeneration(run: ContentRun, page: RunPage): Promise<number> {
  const { content_types, force_provider } = run;
  const { log, isStopped, save, onProgress, wait = sleep } = page;
  let { cursor } = run;
  let stats = EMPTY_GENERATION_STATS;

  const step = async (word_id: string, word: string, attempt = 0) => {
    try {
      return await generateWord({
        word_id,
        content_types,
        ...(force_provider && { force_provider }),
      });
    } catch (error) {
      // Past the end of the list this is undefined, which ends the retries. A requested stop also
      // ends them, so nobody has to sit through a wait of 30 seconds first.
      const pause = RATE_LIMIT_BACKOFF_MS[attempt];
      if (pause === undefined || !isRateLimitError(error) || isStopped()) throw error;
      log(`  ⏳ ${word} 触发速率限制，${pause / 1000}s 后重试（第 ${attempt + 1} 次）…`);
      await wait(pause);
      return step(word_id, word, attempt + 1);
    }
  };

  try {
    log("开始读取词库单词列表");
    const { vocab_id, limit } = run;
    const queue = await nextWords({ vocab_id, cursor, limit, content_types });
    const items = queue.items ?? [];
    const scanned = queue.scanned_count ?? items.length;
    const total = queue.total_count ?? "?";
    onProgress(0, items.length, stats);
    // The first checkpoint sets the counts to zero and clears the old error and end time, so the
    // record does not mix two runs.
    const none = { processed_count: 0, skipped_count: 0, llm_call_count: 0, audio_count: 0 };
    const started_at = new Date().toISOString();
    await save({
      cursor,
      status: "running",
      started_at,
      finished_at: null,
      ...none,
      last_error: "",
    });
    log(
      scanned === 0
        ? `已到词库末尾（共 ${total} 个单词），没有可扫描的内容`
        : `按词频顺序扫描第 ${cursor + 1}–${cursor + scanned} 个单词：${items.length} 个需要生成，${queue.skipped_existing_count ?? 0} 个已有内容或无需生成`,
    );

    const failedWords: string[] = [];
    // Counts failures since the last success. Four failures, a success and four more do not end
    // the run, though all eight are reported.
    let inARow = 0;
    let isBroken = false;
    for (const [index, { id, word, queue_offset }] of items.entries()) {
      if (isStopped()) {
        log("已手动停止");
        break;
      }
      log(`开始处理第 ${index + 1}/${items.length} 个单词：${word}`);
      log(`正在为 ${word} 生成所选内容，等待后台返回...`);
      try {
        const made = await step(id, word);
        made.logs.filter((line) => !/^(进入单词|开始发送)/.test(line)).forEach(log);
        stats = sum(stats, made.stats);
        inARow = 0;
      } catch (error) {
        // A word whose tries were cut short is the first one of the next run.
        if (isStopped() && isRateLimitError(error)) {
          log("已手动停止");
          break;
        }
        inARow += 1;
        failedWords.push(word);
        log(`  ✗ ${word} 生成失败，跳过：${reason(error)}`);
      }
      // Reached after success and failure alike, so a failing word cannot block the queue.
      // `queue_offset` is preferred because words needing nothing leave gaps: the second item may
      // stand at offset 27, giving 28, where counting from cursor 20 would give 22.
      cursor = (queue_offset ?? run.cursor + index) + 1;
      await save({ cursor, status: "running", last_word_id: id, last_word_text: word });
      onProgress(index + 1, items.length, stats);
      if (inARow === MAX_CONSECUTIVE_GENERATION_FAILURES) {
        log(`连续 ${inARow} 个单词失败，已停止本次运行。请检查 AI 供应商配置或额度后再继续。`);
        isBroken = true;
        break;
      }
    }

    // Read once, so that the cursor, the status and the closing log lines agree even if a stop is
    // asked for during the last save.
    const wasStopped = isStopped();
    // Words that were never tried stay in front of the next run.
    if (!wasStopped && !isBroken && queue.next_cursor != null) cursor = queue.next_cursor;
    // Used only when nobody stopped the run; a stop takes precedence over a series of failures.
    const outcome = isBroken ? "failed" : "done";
    await save({
      cursor,
      status: wasStopped ? "stopped" : outcome,
      processed_count: stats.words_processed,
      skipped_count: stats.skipped,
      llm_call_count: stats.llm_calls,
      audio_count: stats.audio_calls,
      ...(isBroken && { last_error: `连续 ${inARow} 个单词失败` }),
      finished_at: new Date().toISOString(),
    });
    if (!wasStopped && !isBroken) {
      log(
        queue.done
          ? `已扫描到词库末尾（共 ${total} 个单词），本轮完成`
          : `本轮完成，下次从第 ${cursor + 1} 个继续，还有约 ${queue.remaining_count ?? "?"} 个未扫描`,
      );
    }
    if (failedWords.length > 0) {
      const more = failedWords.length > NAMED_FAILURES ? " …" : "";
      const names = failedWords.slice(0, NAMED_FAILURES).join("、") + more;
      log(`本轮跳过 ${failedWords.length} 个失败单词：${names}`);
      log("这些单词仍缺内容，下次扫描会重新排队。");
    }
    return failedWords.length;
  } catch (error) {
    // A rejected `nextWords` or `save` ends up here, while a failed word is taken by the catch
    // inside the loop. The cursor already counts a word whose own checkpoint could not be saved.
    const finished_at = new Date().toISOString();
    // What has failed may be the saving itself.
    await save({ cursor, status: "failed", last_error: reason(error), finished_at }).catch(
      () => {},
    );
    // The message is made for the admin; the original error stays reachable as `cause`.
    throw new Error(runFailureText(error), { cause: error });
  }
}
