import { queryOptions } from "@tanstack/react-query";
import { ServiceError, toServiceError } from "@/api/serviceError";
import { callService } from "@/api/serviceReply";
import type { Translate, TranslateCount } from "@/i18n/I18nProvider";
import { QuotaError } from "./quotaError";

export interface Wordbook {
  id: string;
  name?: string | null;
  /** The learner's own first wordbook, which every account has. */
  is_default_personal?: boolean | null;
  word_count?: number | null;
}

export interface WritableWordbooks {
  wordbooks: Wordbook[];
  /** A permission counts only when it is exactly true. */
  capabilities: { can_create_custom_wordbooks?: unknown };
}

export interface DailyAddWordsUsage {
  /** False: the membership has no daily quota. */
  limited?: boolean | null;
  remaining?: number | null;
  limit?: number | null;
}

export interface AddWordReply {
  already_exists?: boolean | null;
  quota?: DailyAddWordsUsage | null;
}

export interface AddWordsReply {
  added_word_ids: string[];
  already_existed_word_ids: string[];
}

async function callWordbookService<T extends object>(
  action: string,
  userEmail: string,
  fields: Record<string, unknown> = {},
  toError = toServiceError,
): Promise<Partial<T>> {
  try {
    return await callService<T>("wordbookService", { action, user_email: userEmail, ...fields });
  } catch (error) {
    throw toError(error, `${action} failed`);
  }
}

const toQuotaError = (error: unknown, fallback: string) => new QuotaError(error, fallback);

export async function listWritableWordbooks(email: string): Promise<WritableWordbooks> {
  const reply = await callWordbookService<WritableWordbooks>("listWritableWordbooks", email);
  return { wordbooks: reply.wordbooks ?? [], capabilities: reply.capabilities ?? {} };
}

export async function createWordbook(email: string, name: string): Promise<Wordbook> {
  const { wordbook } = await callWordbookService<{ wordbook: Wordbook }>("createWordbook", email, {
    name,
  });
  if (!wordbook?.id) throw toServiceError(null, "createWordbook failed");
  return wordbook;
}

/** Fails with a `QuotaError`. */
export const addWordToWordbook = (
  email: string,
  wordbookId: string,
  wordId: string,
): Promise<AddWordReply> =>
  callWordbookService<AddWordReply>(
    "addWordToWordbook",
    email,
    { vocabulary_id: wordbookId, word_id: wordId },
    toQuotaError,
  );

/** Fails with a `QuotaError`. */
export async function addWordsToDefaultWordbook(
  email: string,
  wordIds: readonly string[],
): Promise<AddWordsReply> {
  const reply = await callWordbookService<AddWordsReply>(
    "addWordsToDefaultWordbook",
    email,
    { word_ids: wordIds },
    toQuotaError,
  );
  return {
    added_word_ids: reply.added_word_ids ?? [],
    already_existed_word_ids: reply.already_existed_word_ids ?? [],
  };
}

export const getDailyAddWordsUsage = (email: string): Promise<DailyAddWordsUsage> =>
  callWordbookService<DailyAddWordsUsage>("getDailyAddWordsUsage", email);

/** For invalidation: the wordbook lists of every account. */
export const WRITABLE_WORDBOOKS_PREFIX = ["writableWordbooks"] as const;

export const writableWordbooksQuery = (email: string) =>
  queryOptions({
    queryKey: [...WRITABLE_WORDBOOKS_PREFIX, email],
    queryFn: () => listWritableWordbooks(email),
  });

export const dailyAddWordsUsageQuery = (email: string) =>
  queryOptions({
    queryKey: ["dailyAddWordsUsage", email],
    queryFn: () => getDailyAddWordsUsage(email),
  });

interface Texts {
  t: Translate;
  tn: TranslateCount;
}

/** The line that tells how many words may still be added today. */
export function dailyUsageText(usage: DailyAddWordsUsage, { t, tn }: Texts): string {
  if (!usage.limited) return t("library.addToWordbook.unlimitedDaily");
  const remaining = usage.remaining ?? 0;
  return remaining > 0
    ? tn("library.addToWordbook.remainingToday", remaining)
    : tn("library.addToWordbook.limitReachedToday", usage.limit ?? 0);
}

/** The upgrade offer for an addition beyond today's quota; null for any other error. */
export function dailyLimitUpsellText(error: unknown, { t, tn }: Texts): string | null {
  if (!(error instanceof ServiceError) || error.reason !== "daily_add_words_limit_reached") {
    return null;
  }
  const limit = error instanceof QuotaError ? error.limit : null;
  return limit === null
    ? t("library.addToWordbook.dailyLimitReachedNoCount")
    : tn("library.addToWordbook.dailyLimitReached", limit);
}
