// Each list in the order in which it is offered.

export const EXAM_PROFILES = ["general", "gk", "cet4", "cet6", "toefl", "ielts", "gre"];

/**
 * Validation does not check a question's level against this list, as it does with types, sources
 * and statuses.
 */
export const LEARNER_LEVELS = [
  "beginner",
  "high_school",
  "college",
  "intermediate",
  "advanced",
  "test_prep",
];

/**
 * A question of a type not listed here fails validation, so removing an entry also blocks edits to
 * stored questions of that type.
 */
export const BANK_QUESTION_TYPES = [
  "en_to_cn",
  "cn_to_en",
  "sense_discrimination",
  "word_structure_choice",
  "collocation_choice",
  "collocation_cloze",
  "example_meaning_choice",
  "word_family_choice",
  "synonym_choice",
  "antonym_choice",
  "context_meaning",
  "paraphrase",
  "sentence_completion",
  "sentence_equivalence",
  "contextual_choice",
  "cloze_choice",
  "error_identification",
  "synonym_contrast",
];

export const SKILL_TYPES = [
  "meaning",
  "sense",
  "collocation",
  "context",
  "synonym",
  "antonym",
  "word_family",
  "word_structure",
  "paraphrase",
  "exam_strategy",
  "usage",
];

export const QUESTION_SOURCE_TYPES = ["template_generated", "ai_generated", "manual"];

/**
 * isDuplicateBankQuestion spells out "active" and "draft" itself, so renaming either has to happen
 * there too.
 */
export const QUALITY_STATUSES = ["draft", "active", "rejected", "needs_review"];
