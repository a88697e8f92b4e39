/** The word records as replies carry them: every field may be missing or null. */
type Maybe<T> = { [K in keyof T]?: T[K] | null };

export interface WordExample {
  example_en?: string | null;
  example_zh?: string | null;
}

export type WordMeaning = Maybe<{
  part_of_speech: string;
  translation_zh: string;
  definition_zh: string;
  definition_en: string;
  explanation_en: string;
  usage_percent: number;
  examples: WordExample[];
}>;

export type CardTranslation = Maybe<{
  part_of_speech: string;
  translation_zh: string;
  definition_zh: string;
  meaning_cn: string;
  usage_percent: number;
}>;

/** Details that stand under `detail_content` in full records and at the top level of review cards. */
export type WordDetails = Maybe<{
  phonetic: string;
  difficulty: string;
  tags: string[];
  us_frequency_rank: number;
  meanings: WordMeaning[];
}>;

/** Modules by module key, as the AI wrote them and administrators edited them. */
export type AdvancedContent = Record<string, unknown>;

export type WordV2 = WordDetails &
  Maybe<{
    ref: string;
    word: string;
    /** Weights such as "n:60/v:40". */
    pos: string;
    /** One line for each part of speech, such as "n. 书；书籍", beside bracketed tag lines. */
    translation: string;
    definition: string;
    /** Forms such as "p:took/d:taken". */
    exchange: string;
    tag: string;
    collins: number;
    oxford: number;
    bnc: number;
    frq: number;
    detail_content: WordDetails;
    card_translations: CardTranslation[];
    advanced_content: AdvancedContent;
    audio_script: string;
    audio_cache: { word?: string | null; updated_at?: string | null };
    audio_version: string;
    localized_meanings: Record<string, string>;
    word_senses: WordSense[];
    /** Further details of review cards, written by an AI: read them through `wordDetails`. */
    meanings_full: unknown;
    meanings_card: unknown;
    etymology: unknown;
    common_phrases: unknown;
    synonyms: unknown;
    antonyms: unknown;
    derivatives: unknown;
    created_date: string;
    updated_date: string;
    audio_updated_at: string;
    content_version: string;
    content_updated_at: string;
    updated_at: string;
    modified_date: string;
  }> & { id: string };

export type WordSense = Maybe<{
  id: string;
  word_id: string;
  word: string;
  pos: string;
  meaning_cn: string;
  meaning_en: string;
  sense_order: number;
  estimated_frequency_percent: number;
  frequency_rank: number;
  frequency_level: string;
  source: string;
}>;

export type WordStatus = "new" | "learning" | "reviewing" | "mastered";

export type UserWordProgress = Maybe<{
  id: string;
  user_email: string;
  word_id: string;
  status: WordStatus;
  interval_days: number;
  updated_date: string;
}>;

export type VocabularyList = Maybe<{
  name: string;
  slug: string;
  description: string;
  is_system: boolean;
  is_custom: boolean;
  is_free: boolean;
  sort_order: number;
  word_ids: string[];
  cached_word_count: number;
  created_by: string;
  created_date: string;
  source_row: { source_system_vocabulary_id?: string | null };
  is_default_personal: boolean;
}> & { id: string };

export type VocabularyWord = Maybe<{
  id: string;
  vocabulary_id: string;
  word_id: string;
  created_date: string;
}>;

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
