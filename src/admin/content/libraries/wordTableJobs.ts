/*
 * Holds the long jobs on the word table: importing, counting, clearing, removing duplicates and
 * checking tags. They report through the job's log, and those that run in steps ask isStopped
 * between them, so a stop leaves the finished steps in place. Import and clearing write one
 * request at a time through withinLimits, which waits and tries again on a rate limit. A run that
 * fails to import is counted and passed over, whereas a failed request in counting, clearing or
 * tag checking is thrown to the caller.
 */
import { errorFirst } from "@/admin/kit/errorText";
import { errorStatus } from "@/api/serviceError";
import {
  commitDeduplication,
  countTags,
  createWords,
  deleteWord,
  type EcdictWord,
  listWordIds,
  planDeduplication,
} from "../api/wordTable";
import { readDictionary } from "./readDictionary";

const NDJSON_IMPORT_BATCH_SIZE = 100;
const MAX_TRIES = 5;
const RATE_LIMIT_STEP_SECONDS = 5;
const COUNTED_AT_ONCE = 500;
const CLEARED_AT_ONCE = 300;
const SHOWN_TAGS = 5;

/** What a long job has of the page: somewhere to tell, and whether to go on. */
export interface Job {
  log: (line: string) => void;
  /** Asked for, or nobody is there any more. */
  isStopped: () => boolean;
}

export interface ImportFigures {
  percent: number;
  inserted: number;
  failed: number;
}

const reason = errorFirst("未知错误");
/**
 * The message is searched too, for errors that don't carry 429 as their status.
 */
const isRateLimit = (error: unknown) =>
  errorStatus(error) === 429 || /rate limit|429/i.test(reason(error));
const sleep = (seconds: number) => new Promise((resolve) => setTimeout(resolve, seconds * 1000));

/** Slows down where the backend asks for it. */
async function withinLimits(send: () => Promise<unknown>, job: Job, attempt = 1): Promise<void> {
  try {
    await send();
  } catch (error) {
    // Other errors are thrown at once. A rate limit is waited out for 5, 10, 15 and 20 seconds,
    // and the fifth failure is thrown. A stop isn't looked at during these waits.
    if (!isRateLimit(error) || attempt === MAX_TRIES) throw error;
    const seconds = attempt * RATE_LIMIT_STEP_SECONDS;
    job.log(`  ⏳ 速率限制，${seconds}s 后重试（第 ${attempt} 次）…`);
    await sleep(seconds);
    await withinLimits(send, job, attempt + 1);
  }
}

/** True when it has come to the file's end. A run under way is finished before a stop takes effect. */
export async function importWords(
  file: File,
  job: Job,
  onFigures: (figures: ImportFigures) => void,
): Promise<boolean> {
  const { log, isStopped } = job;
  log(`▶ 读取文件: ${file.name}`);
  // The file is read to its end before the first write, which is what makes the total known for
  // the percentage.
  const read = await readDictionary({ file, runSize: NDJSON_IMPORT_BATCH_SIZE }, isStopped);
  if (!read) {
    log("⏹ 已手动停止");
    return false;
  }
  const { runs, failed: broken } = read;
  const total = runs.reduce((sum, { count }) => sum + count, 0);
  log(`✓ 解析完成，共 ${total} 条${broken > 0 ? `，${broken} 行解析失败` : ""}`);
  log("⏳ 跳过去重检查，直接导入（清空后重导无需去重）…");
  log("⏳ 写入目标：WordV2 实体");
  log(`✓ 待导入: ${total} 词`);

  const figures = { percent: 0, inserted: 0, failed: 0 };
  const decoder = new TextDecoder();
  let end = 0;
  for (const { json, count } of runs) {
    if (isStopped()) {
      log("⏹ 已手动停止");
      return false;
    }
    // start and end give the position in the file's words, failed runs included, as end moves
    // before the try. After two runs of 100, a third of 40 that fails is logged as 201~240.
    const start = end;
    end += count;
    try {
      const rows = JSON.parse(decoder.decode(json)) as EcdictWord[];
      // oxlint-disable-next-line no-await-in-loop -- one run after the other
      await withinLimits(() => createWords(rows), job);
      figures.inserted += count;
      // Worked out from the position but only on success: with three runs of 100 of which the
      // second fails, it goes 33, 33, 100. total can't be 0 here, since a run has at least one
      // word.
      figures.percent = Math.round((end / total) * 100);
      log(`  ✓ ${end}/${total}，本批 ${count} 词`);
    } catch (error) {
      figures.failed += count;
      log(`  ✗ 第 ${start + 1}~${end} 批失败: ${reason(error)}`);
    }
    // A copy, because figures is changed in place by the next run.
    onFigures({ ...figures });
  }
  log(`✅ 完成！导入 ${figures.inserted}，失败 ${figures.failed}`);
  return true;
}

export async function countWords({ log, isStopped }: Job): Promise<number | null> {
  log("⏳ 正在统计 WordV2 单词总数…");
  let total = 0;
  // A full page means that there may be another, and a shorter one ends the count. 1200 words take
  // pages of 500, 500 and 200; exactly 1000 take a third, empty page.
  for (let size = COUNTED_AT_ONCE; size === COUNTED_AT_ONCE;) {
    // Null and not the partial total, so that a stopped count can't be taken for a finished one.
    if (isStopped()) return null;
    // oxlint-disable-next-line no-await-in-loop -- each page tells whether there is another
    size = (await listWordIds(COUNTED_AT_ONCE, total)).length;
    total += size;
    if (size > 0) log(`  已计数 ${total}…`);
  }
  log(`✅ WordV2 共有 ${total} 条单词`);
  return total;
}

/** True when the table is empty. */
export async function clearWords(job: Job): Promise<boolean> {
  const { log, isStopped } = job;
  log("🗑 正在分批清空 WordV2 表（前端逐批删除）…");
  let deleted = 0;
  // Each pass lists from offset 0, since the words listed before are deleted by then and the rest
  // have moved up; a growing offset would skip some. Only an empty list ends the loop.
  for (let pass = 1; ; pass += 1) {
    log(`  ⏳ 第 ${pass} 批，已删除 ${deleted} 条…`);
    // oxlint-disable-next-line no-await-in-loop -- what is left is known only after the last pass
    const ids = await listWordIds(CLEARED_AT_ONCE, 0);
    if (ids.length === 0) break;
    for (const id of ids) {
      if (isStopped()) return false;
      // oxlint-disable-next-line no-await-in-loop -- the backend takes one at a time
      await withinLimits(() => deleteWord(id), job);
      deleted += 1;
    }
    log(`  ✓ 本批删除 ${ids.length} 条，累计 ${deleted}`);
  }
  log(`✅ 清空完成！共删除 ${deleted} 条`);
  return true;
}

export async function removeDuplicates({ log, isStopped }: Job): Promise<void> {
  log("正在执行只读去重检查…");
  try {
    const plan = await planDeduplication();
    const { duplicate_group_count: groups = 0, mergeable_count: mergeable = 0 } = plan;
    log(`发现 ${groups} 个重复组、${plan.duplicate_record_count ?? 0} 条重复记录。`);
    log(
      `其中 ${mergeable} 条未被引用，可安全删除；${plan.protected_referenced_count ?? 0} 条因有关联数据将保留。`,
    );
    // The last point at which a stop counts: once the question is confirmed, the commit is sent.
    if (!mergeable || isStopped()) return;
    const question = `去重预览：${groups} 个重复组，可安全删除 ${mergeable} 条未被引用的记录。\n\n确认后服务端会在单个事务中重新核对计划并执行。继续吗？`;
    if (!window.confirm(question)) {
      log("已取消实际去重；数据库未修改。");
      return;
    }
    // The token comes from the plan whose figures were just confirmed, so there is no commit
    // without a plan before it.
    const done = await commitDeduplication(plan.confirm_token);
    log(
      `去重完成：删除 ${done.deleted_count ?? 0} 条；保留 ${done.protected_referenced_count ?? 0} 条有关联的重复记录。`,
    );
  } catch (error) {
    // Failures of the plan and the commit alike end in the log, so the caller sees a normal
    // return.
    log(`去重失败：${reason(error)}`);
  }
}

export async function checkTags({ log }: Job): Promise<void> {
  log("🔍 验证 tag 字段…");
  const counts = await countTags();
  // Words without a tag arrive under the name "untagged". They are kept out of tags, or the sum
  // below would count them as tagged.
  const untagged = counts.find(({ tag }) => tag === "untagged")?.count ?? 0;
  const tags = counts.filter(({ tag }) => tag !== "untagged");
  const tagged = tags.reduce((sum, { count }) => sum + (count ?? 0), 0);
  if (tagged === 0) {
    log(`❌ ${untagged} 个单词全部没有 tag！请确认 NDJSON 源文件中 tag 字段是否存在。`);
    return;
  }
  log(`✅ tag 验证通过：${tagged} 个单词带 tag，${untagged} 个未标记`);
  // Takes the first five in the reply's order, without sorting. With 8 tags, 5 are listed and the
  // line after them tells of 3 more.
  for (const { tag, count } of tags.slice(0, SHOWN_TAGS))
    log(`  tag "${tag}" → ${count ?? 0} 个单词`);
  if (tags.length > SHOWN_TAGS) log(`  …另有 ${tags.length - SHOWN_TAGS} 种 tag`);
}
