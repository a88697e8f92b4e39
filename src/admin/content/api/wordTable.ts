import { withDeadline } from "@/api/deadline";
import { entityClient } from "@/api/entities";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";

/** A word as the ECDICT import stores it. */
export interface EcdictWord {
  word: string;
  phonetic: string | null;
  definition: string | null;
  translation: string | null;
  pos: string | null;
  tag: string | null;
  exchange: string | null;
  collins: number | null;
  oxford: number | null;
  bnc: number | null;
  frq: number | null;
}

const words = entityClient<EcdictWord & { id: string }>("WordV2");

// A lost answer must not hold up a job of thousands of calls, which no button could stop then.
const CREATE_DEADLINE_MS = 120_000;

export const createWords = (rows: readonly EcdictWord[]) =>
  withDeadline(words.bulkCreate(rows), CREATE_DEADLINE_MS);

export const listWordIds = async (limit: number, skip: number): Promise<string[]> =>
  (await withDeadline(words.list("id", limit, skip))).map(({ id }) => id);

export const deleteWord = (id: string) => withDeadline(words.delete(id));

const tagCount = { tag: "", ...maybe({ count: 0 }) };
export type TagCount = typeof tagCount;

async function callTagCount(payload: Record<string, unknown>) {
  const example = { error: "", done: false, tags: [tagCount], tagCounts: {}, nextPage: 0 };
  const reply = await callService("countWordTags", payload, example);
  if (reply.error) throw new Error(reply.error);
  return reply;
}

/** Largest first; "untagged" counts the words without a tag. */
export const countTags = async (): Promise<TagCount[]> => (await callTagCount({})).tags ?? [];

/** The same for a table that is too large for one call. The counts so far go back as they came. */
export const countTagsFrom = (startPage: number, tagCounts: object) =>
  callTagCount({ startPage, tagCounts });

export const planDeduplication = () =>
  callService(
    "deduplicateWords",
    { action: "dry_run" },
    {
      duplicate_group_count: 0,
      duplicate_record_count: 0,
      mergeable_count: 0,
      protected_referenced_count: 0,
      confirm_token: "",
    },
  );

export const commitDeduplication = (confirm_token: string | undefined) =>
  callService(
    "deduplicateWords",
    { action: "commit", confirm: true, confirm_token },
    { deleted_count: 0, protected_referenced_count: 0 },
  );
