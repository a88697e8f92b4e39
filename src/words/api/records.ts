import { maybe, type Maybe } from "@/api/readLike";

// The word records as replies carry them. Beside each stands the example that it is read by; what
// any shape may stand in is left to `wordDetails`.

interface WordExample {
  example_en?: string | null;
  example_zh?: string | null;
}

type WordMeaning = Maybe<{
  part_of_speech: string;
  translation_zh: string;
  definition_zh: string;
  definition_en: string;
  explanation_en: string;
  usage_percent: number;
  examples: WordExample[];
}>;

type CardTranslation = Maybe<{
  part_of_speech: string;
  translation_zh: string;
  definition_zh: string;
  meaning_cn: string;
  usage_percent: number;
}>;

/** Details that stand under `detail_content` in full records and at the top level of review cards. */
type WordDetails = Maybe<{
  phonetic: string;
  difficulty: string;
  tags: string[];
  us_frequency_rank: number;
  meanings: WordMeaning[];
}>;

/** Modules by module key, as the AI wrote them and administrators edited them. */
export type AdvancedContent = Record<string, unknown>;

export const wordSense = maybe({
  id: "",
  word_id: "",
  word: "",
  pos: "",
  meaning_cn: "",
  meaning_en: "",
  sense_order: 0,
  estimated_frequency_percent: 0,
  frequency_rank: 0,
  frequency_level: "",
  source: "",
});
export type WordSense = typeof wordSense;

export const wordV2 = {
  id: "",
  ...maybe({
    ref: "",
    word: "",
    phonetic: "",
    /** Weights such as "n:60/v:40". */
    pos: "",
    /** One line for each part of speech, such as "n. 书；书籍", beside bracketed tag lines. */
    translation: "",
    definition: "",
    /** Forms such as "p:took/d:taken". */
    exchange: "",
    tag: "",
    collins: 0,
    oxford: 0,
    bnc: 0,
    frq: 0,
    audio_script: "",
    audio_version: "",
    word_senses: [wordSense],
    created_date: "",
    updated_date: "",
    audio_updated_at: "",
    content_version: "",
    content_updated_at: "",
    updated_at: "",
    modified_date: "",
  }),
};
export type WordV2 = typeof wordV2 &
  WordDetails &
  Maybe<{
    detail_content: WordDetails;
    card_translations: CardTranslation[];
    advanced_content: AdvancedContent;
    audio_cache: { word?: string | null; updated_at?: string | null };
    localized_meanings: Record<string, string>;
    /** Further details of review cards, written by an AI: read them through `wordDetails`. */
    meanings_full: unknown;
    meanings_card: unknown;
    etymology: unknown;
    common_phrases: unknown;
    synonyms: unknown;
    antonyms: unknown;
    derivatives: unknown;
  }>;

export type WordStatus = "new" | "learning" | "reviewing" | "mastered";

export const userWordProgress = maybe({
  id: "",
  user_email: "",
  word_id: "",
  status: "new" as WordStatus,
  interval_days: 0,
  updated_date: "",
});
export type UserWordProgress = typeof userWordProgress;

export const vocabularyList = {
  id: "",
  ...maybe({
    name: "",
    slug: "",
    description: "",
    is_system: false,
    is_custom: false,
    is_free: false,
    sort_order: 0,
    word_ids: [""],
    cached_word_count: 0,
    created_by: "",
    created_date: "",
    source_row: maybe({ source_system_vocabulary_id: "" }),
    is_default_personal: false,
  }),
};
export type VocabularyList = typeof vocabularyList;

export const vocabularyWord = maybe({ id: "", vocabulary_id: "", word_id: "", created_date: "" });

export type WordFeedback = Maybe<{
  id: string;
  word_id: string;
  word_text: string;
  target_type: string;
  target_ref: string;
  target_label: string;
  module: string;
  feedback_type: string;
  description: string;
  content: string;
  user_email: string;
  status: "pending" | "resolved" | "ignored";
  created_date: string;
}>;
