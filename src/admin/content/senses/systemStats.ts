/*
 * Works out figures over all senses and words by reading both entities page by page and keeping
 * only running counts. The senses are scanned first, then the words, and the result is put
 * together once both are done. A scan that fails leaves an entry in `errors` and turns its figures
 * into null or empty lists, while the other still runs. `isWanted` is asked before each page and
 * after a failure; once it says no, the whole run rejects instead of returning figures.
 */
import { errorFirst } from "@/admin/kit/errorText";
import { rawEntityClient } from "@/api/entities";
import { unhurriedWrite } from "@/api/write";
import { withRetries } from "@/platform/retry";

const PAGE_SIZE = 500;
/**
 * 200 pages of 500 make 100,000 records for each entity. A scan that uses up all its pages is
 * reported as sampled.
 */
const MAX_PAGES = 200;
/**
 * Also the order in which the levels are returned. "unknown" takes in every value that isn't one
 * of the others.
 */
const FREQUENCY_BUCKETS = ["core", "common", "secondary", "rare", "unknown"];

/**
 * Only the first two stages send requests. The other three are derived from the scan of the
 * senses, and their entries serve just to describe a failure.
 */
const STAGES = {
  wordsense_total: {
    entity: "WordSense",
    params: { method: "list", orderBy: "-created_date", pageSize: PAGE_SIZE, maxPages: MAX_PAGES },
  },
  wordv2_total: {
    entity: "WordV2",
    params: { method: "list", orderBy: "word", pageSize: PAGE_SIZE, maxPages: MAX_PAGES },
  },
  words_with_sense_count: { entity: "WordSense", params: { field: "word_id" } },
  source_distribution: { entity: "WordSense", params: { field: "source" } },
  frequency_level_distribution: { entity: "WordSense", params: { field: "frequency_level" } },
} as const;

export type StatsStage = keyof typeof STAGES;

export interface StatsErrorEntry {
  stage: StatsStage;
  message: string;
  entity: string;
  params: object;
}

export interface Share {
  name: string;
  count: number;
}

/** A figure that could not be read is null; `errors` tells why. */
export interface SystemWordSenseStats {
  wordsense_total: number | null;
  wordv2_total: number | null;
  words_with_sense_count: number | null;
  missing_wordsense_count: number | null;
  source_distribution: readonly Share[];
  frequency_level_distribution: readonly Share[];
  errors: readonly StatsErrorEntry[];
  /** There were more records than are ever read. */
  is_sampled: boolean;
}

/**
 * Goes by the message alone, so an error that names neither the limit nor 429 isn't taken for one.
 */
const isRateLimit = (error: unknown) =>
  /rate limit exceeded|429|too many/i.test(error instanceof Error ? error.message : String(error));

const text = (value: unknown) => (typeof value === "string" ? value.trim() : "");

/** Hands over one page after the other, so that nobody needs to hold 100,000 whole records. */
async function scanAllPages(
  stage: "wordsense_total" | "wordv2_total",
  isWanted: () => boolean,
  take: (rows: readonly Record<string, unknown>[]) => void,
): Promise<{ isSampled: boolean }> {
  const { entity, params } = STAGES[stage];
  const client = rawEntityClient<Record<string, unknown>>(entity);
  for (let page = 0; page < MAX_PAGES; page += 1) {
    const skip = page * PAGE_SIZE;
    const note = (error: unknown) => {
      const call = { entity, orderBy: params.orderBy, pageSize: PAGE_SIZE, skip };
      console.error("[WordSenseStats] refresh failed", `${entity}.list`, error, call);
    };
    // Throws rather than returns, so that a count broken off halfway can't pass for a full one.
    if (!isWanted()) throw new Error("Nobody waits for the figures any more");
    // oxlint-disable-next-line no-await-in-loop -- a scan must not take the backend's whole strength
    const rows = await withRetries(() => client.list(params.orderBy, PAGE_SIZE, skip), {
      retries: 3,
      // Only a rate limit is worth another try; any other error counts as final. Rate limits are
      // logged here because a later success would otherwise hide them.
      isFinal: (error) => {
        if (isRateLimit(error)) note(error);
        return !isRateLimit(error);
      },
    });
    take(rows);
    // A page that isn't full is the last. With 1,200 records the third page brings 200 and ends
    // the scan; with exactly 1,000 it takes a third, empty page to know.
    if (rows.length < PAGE_SIZE) return { isSampled: false };
  }
  return { isSampled: true };
}

/**
 * Largest first, and by name where counts are equal, so the order doesn't depend on which record
 * was read first.
 */
function tally(names: Iterable<[string, number]>): Share[] {
  return [...names]
    .map(([name, count]) => ({ name, count }))
    .toSorted((a, b) => b.count - a.count || a.name.localeCompare(b.name));
}

interface SenseFigures {
  total: number;
  words: Set<string>;
  sources: Map<string, number>;
  levels: Map<string, number>;
}

function addSenses(figures: SenseFigures, rows: readonly Record<string, unknown>[]): void {
  const add = (counts: Map<string, number>, name: string) =>
    counts.set(name, (counts.get(name) ?? 0) + 1);
  figures.total += rows.length;
  for (const { word_id, source, frequency_level } of rows) {
    // A set, because a word with several senses counts once. A sense without a word id still
    // counts in the total and in both distributions.
    if (text(word_id)) figures.words.add(text(word_id));
    add(figures.sources, text(source) || "unknown");
    const level = text(frequency_level);
    add(figures.levels, FREQUENCY_BUCKETS.includes(level) ? level : "unknown");
  }
}

/** Each part fails on its own. */
async function loadSystemWordSenseStats(isWanted: () => boolean): Promise<SystemWordSenseStats> {
  const errors: StatsErrorEntry[] = [];
  const fail = (stage: StatsStage, error: unknown) => {
    // Thrown on from inside the `catch` handlers, this rejects the whole run; a run nobody waits
    // for should not be reported as failed figures.
    if (!isWanted()) throw error;
    const message = errorFirst("Unknown error")(error);
    errors.push({ stage, message, ...STAGES[stage] });
    console.error("[WordSenseStats] refresh failed", stage, error, STAGES[stage]);
    return null;
  };

  const figures: SenseFigures = {
    total: 0,
    words: new Set(),
    sources: new Map(),
    levels: new Map(),
  };
  // Null after a failure, otherwise an object. The object is truthy even if there were no records,
  // so the checks below tell a true 0 from a figure that couldn't be read.
  const senses = await scanAllPages("wordsense_total", isWanted, (rows) =>
    addSenses(figures, rows),
  ).catch((error: unknown) => fail("wordsense_total", error));

  let wordCount = 0;
  const words = await scanAllPages("wordv2_total", isWanted, (rows) => {
    wordCount += rows.length;
  }).catch((error: unknown) => fail("wordv2_total", error));

  // The three derived figures get entries of their own, so each one explains its gap.
  if (!senses) {
    const lost = (what: string) => new Error(`WordSense 数据读取失败，无法计算${what}。`);
    fail("words_with_sense_count", lost("拥有 WordSense 的单词数"));
    fail("source_distribution", lost(" source 分布"));
    fail("frequency_level_distribution", lost(" frequency_level 分布"));
  }
  // After a failed scan `figures` or `wordCount` may hold the pages read so far; `&&` keeps such
  // partial counts out. The missing words need both scans: 1,000 words of which 400 have senses
  // leave 600.
  return {
    wordsense_total: senses && figures.total,
    wordv2_total: words && wordCount,
    words_with_sense_count: senses && figures.words.size,
    missing_wordsense_count: senses && words && wordCount - figures.words.size,
    source_distribution: senses ? tally(figures.sources) : [],
    frequency_level_distribution: senses
      ? FREQUENCY_BUCKETS.map((name) => ({ name, count: figures.levels.get(name) ?? 0 }))
      : [],
    errors,
    is_sampled: Boolean(senses?.isSampled || words?.isSampled),
  };
}

/**
 * Reads every record there is, and so only when somebody asks for it. That takes longer than a query
 * may; `isWanted` ends it when its panel has gone.
 */
export const systemStatsRefresh = unhurriedWrite((isWanted: () => boolean) =>
  loadSystemWordSenseStats(isWanted),
);
