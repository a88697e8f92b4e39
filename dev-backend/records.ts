/** The stored records, as far as the backend itself reads them. Further fields may be added freely. */
export interface StoredRecord {
  id: string;
  created_date: string;
  updated_date: string;
  [field: string]: unknown;
}

export interface WordRecord extends StoredRecord {
  /** The stable reference that queues, schedules and cards call `word_ref`. */
  ref: string;
  word: string;
  phonetic?: string | null;
  /** Weights such as "n:60/v:40". */
  pos?: string | null;
  translation?: string | null;
  definition?: string | null;
  exchange?: string | null;
  tag?: string | null;
  collins?: number | null;
  oxford?: number | null;
  bnc?: number | null;
  frq?: number | null;
  detail_content?: WordDetail | null;
  advanced_content?: Record<string, unknown> | null;
  advanced_version?: number | null;
  audio_script?: string | null;
  audio_cache?: { word?: string; updated_at?: string } | null;
  audio_version?: string | null;
}

export interface WordDetail {
  difficulty?: "beginner" | "intermediate" | "advanced";
  tags?: string[];
  us_frequency_rank?: number;
  meanings?: WordMeaning[];
  [field: string]: unknown;
}

export interface WordMeaning {
  part_of_speech: string;
  translation_zh: string;
  definition_en: string;
  usage_percent: number;
  examples: { example_en: string; example_zh: string }[];
}

/** A row of the extended dictionary: found by the search, but not yet a word. */
export interface ExtraWordRecord extends StoredRecord {
  word: string;
  source: "extra";
  phonetic?: string | null;
  pos?: string | null;
  translation?: string | null;
  definition?: string | null;
}

export interface SenseRecord extends StoredRecord {
  word_id: string;
  word: string;
  /** Normalised part of speech, such as "n" or "adj". */
  pos: string;
  meaning_cn: string;
  meaning_en: string;
  /** From 1, within the word. */
  sense_order: number;
  estimated_frequency_percent: number | null;
  /** 1 (core) to 4 (rare). */
  frequency_rank: number;
  frequency_level: "core" | "common" | "secondary" | "rare";
  source: string;
  /** How many learners' records refer to this sense; a sense in use cannot simply be deleted. */
  usage_count: number;
}

/**
 * A learner's state on a word, shared by the learn queue and the review schedule. At most one
 * record for each learner and word; none means "new".
 */
export interface ProgressRecord extends StoredRecord {
  user_email: string;
  word_id: string;
  word_ref: string;
  /** "learning": seen, first review to come. "reviewing": in the schedule. "mastered": done, never due. */
  status: "new" | "learning" | "reviewing" | "mastered";
  /** Days between the last review and the next one; 0 before the first review. */
  interval_days: number;
  /**
   * The calendar day (yyyy-mm-dd, see `Context.today`) from which the word is due; null when it is
   * never due. Before today = overdue.
   */
  due_date: string | null;
  /** When it was last reviewed; null when never. */
  last_reviewed_at: string | null;
}

export interface VocabularyRecord extends StoredRecord {
  name: string;
  slug: string;
  description: string;
  is_system: boolean;
  is_custom: boolean;
  is_free: boolean;
  sort_order: number;
  word_ids: string[];
  cached_word_count: number;
  /** The owner's e-mail; empty for system vocabularies. */
  created_by: string;
  /** Set on a learner's copy of a system vocabulary. */
  source_row: { source_system_vocabulary_id: string } | null;
  /** The learner's own default wordbook. */
  is_default_personal: boolean;
}

/** A word's place in a vocabulary; `created_date` gives the order. Kept in step with `word_ids`. */
export interface VocabularyWordRecord extends StoredRecord {
  vocabulary_id: string;
  word_id: string;
}

interface FeedbackRecord extends StoredRecord {
  user_email: string;
  status: "pending" | "resolved" | "ignored";
}

export interface UserRecord extends StoredRecord {
  email: string;
  password: string;
  full_name: string;
  role: "user" | "admin";
  is_admin: boolean;
  is_demo: boolean;
  status: "active" | "disabled";
  membership_tier_code: TierCode;
  membership_source: string;
  membership_expires_at: string | null;
  display_name_visibility: "public" | "masked";
  /** What friends put into an invitation; also the public short code beside the name. */
  invite_code: string;
  email_verified: boolean;
}

export type TierCode = "registered_member" | "paid_member" | "premium_member";

/** A card of a membership or a discount, as its owner holds it. */
export interface CardRecord extends StoredRecord {
  product_code: string;
  benefit_type: "membership_month" | "membership_year" | "discount_fixed" | "discount_percentage";
  /** Empty while a reseller's code has no owner. */
  owner_email: string;
  code: string;
  status: "available" | "gift_pending" | "claimed" | "redeemed" | "expired" | "frozen" | "revoked";
  expires_at: string;
  redeemed_at: string | null;
  received_gifter_display_name: string | null;
}

/** What administrators set for all that is spoken: one record. */
export interface VoiceSettingsRecord extends StoredRecord {
  /** "enforced" charges points, "shadow" only tells the balance. */
  billing_execution_mode: string;
  /** The one account that is charged; null: all are. */
  canary_email: string | null;
  /** By voice mode. */
  billing_factors: Record<string, number>;
  /** A minute that costs no more is called so. */
  consumption_tiers: { label: string; upper_bound: number | null }[];
  /** Null: the usual pause. */
  vad_end_silence_ms: number | null;
  turn_detection_enabled: boolean;
  audio_impression_probe: string;
  interaction_observation_probe: string;
  /** What the next takes score; null: it follows from the text, and rises with practice. */
  next_score: number | null;
}

/** The entities with a known shape; any other name holds plain `StoredRecord`s. */
export interface Entities {
  WordV2: WordRecord;
  ExtraWord: ExtraWordRecord;
  WordSense: SenseRecord;
  UserWordProgress: ProgressRecord;
  VocabularyList: VocabularyRecord;
  VocabularyWord: VocabularyWordRecord;
  WordFeedback: FeedbackRecord;
  User: UserRecord;
  CardAsset: CardRecord;
  VoiceSettings: VoiceSettingsRecord;
}
