export const learn = {
  "learn.allDoneForNow": "All new words in this vocabulary have been processed for now!",
  "learn.allMastered": "All words in this vocabulary are mastered!",
  "learn.backToOtherVocab": "Choose another vocabulary",
  "learn.backToSelector": "Back to Vocabulary List",
  "learn.loadingVocabulary": "Loading vocabulary…",
  "learn.noMeaningsYet": "No meanings yet",
  "learn.remaining": "Remaining:",
  "learn.totalWords": "Total words:",
  "learn.actions.markMastered": "Mark as Mastered",
  "learn.actions.startLearning": "Start Learning",
  "learn.error.codePrefix": "error: {{code}}",
  "learn.selector.libraryTitle": "Library (optional)",
  "learn.selector.noContent": "No words in this vocabulary yet",
  "learn.selector.noSystemVocab":
    "No system vocabularies yet — please ask an administrator to build one.",
  "learn.selector.ownedTitle": "My Vocabularies",
  "learn.selector.startLearning": "Start Learning",
  "learn.selector.subtitle": "Choose a vocabulary to start learning new words.",
  "learn.selector.title": "Choose a Vocabulary",
  "learn.status.learningTooltip":
    "Words you've tapped Start Learning on, now in the learning/review flow",
  "learn.status.masteredTooltip": "Words already mastered in this vocabulary",
  "learn.status.waiting": "To Learn",
  "learn.status.waitingTooltip":
    "Words that have not entered active learning yet, including the to-learn buffer and the rest of the vocabulary",
  "learn.error.indexMissing.detail":
    "Please run buildVocabularyBankIndex to generate vocabulary_bank_indexes.word_refs for this vocabulary. Learn does not scan the vocabulary on the fly.",
  "learn.error.indexMissing.title": "Vocabulary index not built",
  "learn.error.migrationMissing.detail":
    "Please apply migration/schema/20260703_add_array_learning_queue_tables.sql, then re-enter Learn.",
  "learn.error.migrationMissing.title": "Local queue tables missing",
  "learn.error.serviceError.title": "Learning queue service error",
  "learn.error.unsupportedAction.detail":
    "The frontend and learnQueueService action aliases are out of sync — please confirm the load/refill/skip/mastered mapping.",
  "learn.error.unsupportedAction.title": "Learning queue action mismatch",
  "learn.error.vocabularyNotFound.detail":
    "This vocabulary no longer exists or is unavailable. Please pick a vocabulary again.",
  "learn.error.vocabularyNotFound.title": "Vocabulary no longer exists",
  "learn.selector.wordCount.one": "{{count}} word",
  "learn.selector.wordCount.other": "{{count}} words",
} as const;
