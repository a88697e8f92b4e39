import { getCurrentLocale } from "@/i18n/locale";

/** English and simplified Chinese screens show the same content; traditional Chinese has its own. */
function getContentLocaleKey(): "zh-TW" | "zh-default" {
  return getCurrentLocale() === "zh-TW" ? "zh-TW" : "zh-default";
}

const SECOND = 1000;

export const CACHE_STALE_TIMES = {
  word: 300 * SECOND,
  wordSenses: 600 * SECOND,
  dueReviewQueue: 30 * SECOND,
  vocabularyWords: 60 * SECOND,
  reviewScheduleProbe: 300 * SECOND,
} as const;

const uniqueSorted = (ids: readonly string[]) => [...new Set(ids.filter(Boolean))].sort();

export const queryKeys = {
  word: (wordId: string) => ["word", wordId, getContentLocaleKey()] as const,
  advanced: (wordId: string) => ["advanced", wordId, getContentLocaleKey()] as const,
  words: (wordIds: readonly string[]) =>
    ["words", uniqueSorted(wordIds), getContentLocaleKey()] as const,
  wordSenses: (wordId: string) => ["wordSenses", wordId, getContentLocaleKey()] as const,
  wordSenseProgress: ({ email, wordId }: { email: string; wordId: string }) =>
    ["wordSenseProgress", email, wordId] as const,
  userProgress: (email: string) => ["userWordProgress", email] as const,
  dueReviewQueue: (email: string, extra?: string | number) =>
    extra === undefined
      ? (["dueReviewQueue", email, getContentLocaleKey()] as const)
      : (["dueReviewQueue", email, extra, getContentLocaleKey()] as const),
  vocabularyWords: (vocabularyId: string, extra?: string | number) =>
    extra === undefined
      ? (["vocabularyWords", vocabularyId] as const)
      : (["vocabularyWords", vocabularyId, extra] as const),
  dictionarySearch: (query: string) => ["dictionarySearch", query, getContentLocaleKey()] as const,
  adminWordList: () => ["words", "admin-list", getContentLocaleKey()] as const,
  aiProviderSettings: () => ["aiProviderSettings"] as const,
  reinforcementQuestions: (filters: Record<string, unknown> = {}) =>
    ["reinforcementQuestions", filters] as const,
  reinforcementQuestion: (id: string) => ["reinforcementQuestion", id] as const,
  reviewReinforcementSession: (id: string) => ["reviewReinforcementSession", id] as const,
  reviewReinforcementPlan: (id: string) =>
    ["reviewReinforcementPlan", id, getContentLocaleKey()] as const,
  sceneCatalog: (preview = false) => ["scene-catalog", preview, getContentLocaleKey()] as const,
  sceneSituationPreview: (sceneId: string, situationId: string) =>
    ["scene-situation-preview", sceneId, situationId, getContentLocaleKey()] as const,
  customContentLibrary: () => ["custom-content", "library", getContentLocaleKey()] as const,
  customContentProject: (id: string) =>
    ["custom-content-project", id, getContentLocaleKey()] as const,
  customContentPassages: (id: string) =>
    ["custom-content-passages", id, getContentLocaleKey()] as const,
  customContentDialogueDrafts: (id: string) =>
    ["custom-content-dialogue-drafts", id, getContentLocaleKey()] as const,
} as const;

/** For invalidation: each reaches the cached copies of both content locales. */
export const QUERY_KEY_PREFIXES = {
  word: (wordId: string) => ["word", wordId] as const,
  advanced: (wordId: string) => ["advanced", wordId] as const,
  wordSenses: (wordId: string) => ["wordSenses", wordId] as const,
  dueReviewQueue: (email: string) => ["dueReviewQueue", email] as const,
} as const;
