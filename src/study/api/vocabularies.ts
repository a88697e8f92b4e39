import { queryOptions } from "@tanstack/react-query";
import { entityClient } from "@/api/entities";
import { invokeFunction } from "@/api/localApi";
import { CACHE_STALE_TIMES, queryKeys } from "@/api/queryKeys";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";
import { vocabularyList, vocabularyWord, type VocabularyList } from "@/words/api/records";

/** A learner's state in one vocabulary, kept by the backend. */
const learningState = maybe({
  user_id: "",
  vocabulary_id: "",
  /** Copies with a higher generation are listed first. */
  generation: 0,
  updated_date: "",
  mastered_count: 0,
  bank_count: 0,
  queue_count: 0,
});
export type UserVocabularyLearningState = typeof learningState;

const vocabularyLists = entityClient<VocabularyList>("VocabularyList", vocabularyList);
const vocabularyWords = entityClient("VocabularyWord", vocabularyWord);
const learningStates = entityClient("UserVocabularyLearningState", learningState);

const readSystemVocabularies = () => vocabularyLists.filter({ is_system: true }, "sort_order", 50);

/** The library's own list. */
export const libraryVocabulariesQuery = () =>
  queryOptions({ queryKey: ["vocabulary-lists"], queryFn: readSystemVocabularies });

/** The same vocabularies where the learner chooses what to learn. */
export const systemVocabulariesQuery = () =>
  queryOptions({ queryKey: ["vocabulary-lists-system"], queryFn: readSystemVocabularies });

export const ownVocabulariesQuery = (email: string) =>
  queryOptions({
    queryKey: ["learn-user-vocabulary-lists", email],
    queryFn: async () => {
      await invokeFunction("enrollVocabulary", {
        action: "ensureDefaultPersonalVocabulary",
        user_email: email,
      });
      return vocabularyLists.filter({ is_system: false, created_by: email }, "sort_order", 100);
    },
  });

export const learningStatesQuery = (email: string) =>
  queryOptions({
    queryKey: ["learn-vocabulary-states", email],
    queryFn: () => learningStates.filter({ user_id: email }, "-updated_date", 200),
  });

export const learningStateQuery = (email: string, vocabularyId: string) =>
  queryOptions({
    queryKey: ["learnVocabState", email, vocabularyId],
    queryFn: async () => {
      const rows = await learningStates.filter(
        { user_id: email, vocabulary_id: vocabularyId },
        "-updated_date",
        1,
      );
      return rows[0] ?? null;
    },
  });

export const vocabularyBySlugQuery = (slug: string) =>
  queryOptions({
    queryKey: ["vocab", slug],
    queryFn: async () => (await vocabularyLists.filter({ slug }))[0] ?? null,
  });

export const vocabularyQuery = (id: string) =>
  queryOptions({ queryKey: ["vocabulary-list", id], queryFn: () => vocabularyLists.get(id) });

export const VOCABULARY_PAGE_SIZE = 50;

/** One page, counted from 0, of a vocabulary's words in the order in which they were added. */
export const vocabularyWordRowsQuery = (vocabularyId: string, page: number) =>
  queryOptions({
    queryKey: queryKeys.vocabularyWords(vocabularyId, page),
    queryFn: () =>
      vocabularyWords.filter(
        { vocabulary_id: vocabularyId },
        "created_date",
        VOCABULARY_PAGE_SIZE,
        page * VOCABULARY_PAGE_SIZE,
      ),
    staleTime: CACHE_STALE_TIMES.vocabularyWords,
  });

const enrollReply = { vocabulary_id: "", vocabulary: vocabularyList, added: 0, skipped: 0 };

export interface Enrollment {
  /** The learner's copy, unless the backend named none. */
  copy: { vocabularyId: string; name: string; wordCount: number } | null;
  /** Words newly put into the learner's plan, and words that stood in it already. */
  added: number;
  skipped: number;
}

/** Joins a system vocabulary: the backend makes a copy for the learner, or finds the existing one. */
async function enrollInVocabulary(email: string, list: VocabularyList): Promise<Enrollment> {
  const payload = { vocabulary_id: list.id, user_email: email };
  const reply = await callService("enrollVocabulary", payload, enrollReply);
  const id = reply.vocabulary_id || reply.vocabulary?.id;
  return {
    copy: id
      ? {
          vocabularyId: id,
          name: reply.vocabulary?.name || list.name || "",
          wordCount: reply.vocabulary?.cached_word_count || list.cached_word_count || 0,
        }
      : null,
    added: reply.added ?? 0,
    skipped: reply.skipped ?? 0,
  };
}

export const enrollmentWrite = (email: string) =>
  write(
    (list: VocabularyList) => enrollInVocabulary(email, list),
    () => [ownVocabulariesQuery(email).queryKey],
  );
