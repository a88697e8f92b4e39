import { queryOptions } from "@tanstack/react-query";
import { QuotaError } from "@/api/quotaError";
import { maybe } from "@/api/readLike";
import { toServiceError } from "@/api/serviceError";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";
import { promoteEcdictExtraWord, type DictionarySearchRow } from "./dictionarySearch";

const wordbook = {
  id: "",
  ...maybe({
    name: "",
    /** The learner's own first wordbook, which every account has. */
    is_default_personal: false,
    word_count: 0,
  }),
};
export type Wordbook = typeof wordbook;

const writableWordbooks = {
  wordbooks: [wordbook],
  /** A permission counts only when it is exactly true. */
  capabilities: maybe({ can_create_custom_wordbooks: false }),
};
export type WritableWordbooks = typeof writableWordbooks;

const dailyUsage = maybe({
  /** False: the membership has no daily quota. */
  limited: false,
  remaining: 0,
  limit: 0,
});
export type DailyAddWordsUsage = typeof dailyUsage;

const addWordReply = maybe({ already_exists: false, quota: dailyUsage });
export type AddWordReply = typeof addWordReply;

const addWordsReply = { added_word_ids: [""], already_existed_word_ids: [""] };
export type AddWordsReply = typeof addWordsReply;

async function callWordbookService<T extends object>(
  action: string,
  userEmail: string,
  example: T,
  fields: Record<string, unknown> = {},
  toError = toServiceError,
): Promise<Partial<T>> {
  const payload = { action, user_email: userEmail, ...fields };
  try {
    return await callService("wordbookService", payload, example);
  } catch (error) {
    throw toError(error, `${action} failed`);
  }
}

const toQuotaError = (error: unknown, fallback: string) => new QuotaError(error, fallback);

async function listWritableWordbooks(email: string): Promise<WritableWordbooks> {
  const reply = await callWordbookService("listWritableWordbooks", email, writableWordbooks);
  return { wordbooks: reply.wordbooks ?? [], capabilities: reply.capabilities ?? {} };
}

async function createWordbook(email: string, name: string): Promise<Wordbook> {
  const reply = await callWordbookService("createWordbook", email, { wordbook }, { name });
  if (!reply.wordbook?.id) throw toServiceError(null, "createWordbook failed");
  return reply.wordbook;
}

/** Fails with a `QuotaError`. */
const addWordToWordbook = (
  email: string,
  wordbookId: string,
  wordId: string,
): Promise<AddWordReply> =>
  callWordbookService(
    "addWordToWordbook",
    email,
    addWordReply,
    { vocabulary_id: wordbookId, word_id: wordId },
    toQuotaError,
  );

/** Fails with a `QuotaError`. */
async function addWordsToDefaultWordbook(
  email: string,
  wordIds: readonly string[],
): Promise<AddWordsReply> {
  const reply = await callWordbookService(
    "addWordsToDefaultWordbook",
    email,
    addWordsReply,
    { word_ids: wordIds },
    toQuotaError,
  );
  return {
    added_word_ids: reply.added_word_ids ?? [],
    already_existed_word_ids: reply.already_existed_word_ids ?? [],
  };
}

const getDailyAddWordsUsage = (email: string): Promise<DailyAddWordsUsage> =>
  callWordbookService("getDailyAddWordsUsage", email, dailyUsage);

export const writableWordbooksQuery = (email: string) =>
  queryOptions({
    queryKey: ["writableWordbooks", email],
    queryFn: () => listWritableWordbooks(email),
  });

export const dailyAddWordsUsageQuery = (email: string) =>
  queryOptions({
    queryKey: ["dailyAddWordsUsage", email],
    queryFn: () => getDailyAddWordsUsage(email),
  });

/** What a word more changes. Also after a refusal: the quota may be used up on another device. */
const stale = () => [
  ["writableWordbooks"],
  ["dailyAddWordsUsage"],
  ["vocabularyWords"],
  ["dashboard-stats"],
];

/** A word into ticked wordbooks, in their order: when the quota runs out, the first ones have it. */
export const tickedWordbooksWrite = (email: string, wordId: string) =>
  write(async (wordbookIds: readonly string[]) => {
    // oxlint-disable-next-line no-await-in-loop
    for (const id of wordbookIds) await addWordToWordbook(email, id, wordId);
  }, stale);

/** A word into a wordbook made for it, which stays should only the word be refused. */
export const newWordbookWrite = (email: string, wordId: string) =>
  write(async (name: string) => {
    const wordbook = await createWordbook(email, name);
    await addWordToWordbook(email, wordbook.id, wordId);
  }, stale);

/** A match of the dictionary search into a wordbook. */
export const matchWrite = (email: string, wordbookId: string) =>
  write(async (row: DictionarySearchRow) => {
    const word = row._tier === "extra" ? await promoteEcdictExtraWord(row) : row;
    return addWordToWordbook(email, wordbookId, word.id);
  }, stale);

/** Several words into the wordbook that every learner has. */
export const defaultWordbookWrite = (email: string) =>
  write((wordIds: readonly string[]) => addWordsToDefaultWordbook(email, wordIds), stale);
