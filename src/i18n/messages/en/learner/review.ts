export const review = {
  "review.frequencyRank": "Rank",
  "review.retryAll": "Retry All",
  "review.title": "Review",
  "review.audio.listen": "Listen",
  "review.complete.accuracyLabel": "Mastery Rate (Almost + Easy)",
  "review.complete.backHome": "Back to Home",
  "review.complete.missedSenses": "Meanings Marked Unmastered",
  "review.complete.reviewAgain": "Review Again",
  "review.complete.title": "Review Round Complete 🎉",
  "review.complete.wordsReviewed": "Words Reviewed",
  "review.detail.advancedLocked":
    "Advanced learning is a paid membership feature — upgrade to unlock it.",
  "review.detail.checkingPermission": "Checking access permissions…",
  "review.detail.discussionLocked":
    "Discussion is a paid membership feature — upgrade to browse and join the discussion.",
  "review.detail.nextWord": "Next Word →",
  "review.detail.permissionLoadFailed": "Failed to load permission info, please try again.",
  "review.dueToday.one": "{{count}} word due today",
  "review.dueToday.other": "{{count}} words due today",
  "review.empty.subtitle": "All caught up! Come back later, or learn some new words.",
  "review.empty.title": "No words due for review today",
  "review.error.queueRestored": "Your review queue has been restored — please continue this round.",
  "review.error.saveFailedWord":
    'Failed to save the review record for "{{word}}" — please check your connection and try again.',
  "review.error.saveFailedWordAuth":
    'Failed to save the review record for "{{word}}" — your session has expired, please log in again and retry.',
  "review.error.saveFailedWordReason":
    'Failed to save the review record for "{{word}}" — {{reason}}',
  "review.error.saveFailedWordServer":
    'Failed to save the review record for "{{word}}" — the server is temporarily unavailable, please try again later.',
  "review.forecast.dueLabel": "Due",
  "review.forecast.title": "{{days}}-Day Review Forecast",
  "review.forecast.today": "Today",
  "review.missedPicker.loadingWithGeneration": "Loading core meanings, generating them if needed",
  "review.missedPicker.loadingWordSense": "Loading WordSense…",
  "review.missedPicker.nextStep": "Next →",
  "review.missedPicker.noWordSense": "No WordSense available to select",
  "review.missedPicker.selectableInstruction": "Tap an unmastered WordSense to highlight it",
  "review.missedPicker.viewInstruction": "View this word's core WordSenses by part of speech",
  "review.notice.staleReviewSkipped":
    '"{{word}}" is not currently due (the queue was out of date) — your review queue has been refreshed.',
  "review.rating.almost": "Almost",
  "review.rating.easy": "Easy",
  "review.rating.forgot": "Forgot",
  "review.rating.vague": "Vague",
  "review.savingInBackground.one": "Saving {{count}} review record in the background…",
  "review.savingInBackground.other": "Saving {{count}} review records in the background…",
  "review.error.saveFailedCount.one":
    "{{count}} review record failed to save — please check your connection and try again.",
  "review.error.saveFailedCount.other":
    "{{count}} review records failed to save — please check your connection and try again.",
  "review.forecast.dueCount.one": "{{count}} word",
  "review.forecast.dueCount.other": "{{count}} words",
} as const;
