export const addToWordbook = {
  "library.addToWordbook.addFailed": "Failed to add, please try again",
  "library.addToWordbook.added": "Added to wordbook",
  "library.addToWordbook.createFailed": "Failed to create wordbook, please try again",
  "library.addToWordbook.createNew": "Create a New Wordbook",
  "library.addToWordbook.createdAndAdded": 'Created wordbook "{{name}}" and added this word',
  "library.addToWordbook.customWordbooksPaidOnly":
    "Registered members can use the default My Wordbook; paid members can create multiple custom wordbooks.",
  "library.addToWordbook.dailyLimitReachedNoCount":
    "Free wordbooks have unlimited capacity; today's new-word quota is used up — upgrade to a paid membership for unlimited daily additions.",
  "library.addToWordbook.enterName": "Please enter a wordbook name",
  "library.addToWordbook.loadFailed": "Failed to load wordbooks",
  "library.addToWordbook.loading": "Loading…",
  "library.addToWordbook.myWordbookDefaultName": "My Wordbook",
  "library.addToWordbook.namePlaceholder": "Enter a wordbook name",
  "library.addToWordbook.noCustomWordbooks": "No custom wordbooks yet",
  "library.addToWordbook.notWritable": "This wordbook is not writable",
  "library.addToWordbook.orAddToExisting": "Or add to an existing wordbook",
  "library.addToWordbook.quotaLoadFailed": "Today's quota failed to load",
  "library.addToWordbook.quotaLoading": "Loading quota…",
  "library.addToWordbook.retrying": "Retrying…",
  "library.addToWordbook.selectAtLeastOne": "Please select at least one wordbook",
  "library.addToWordbook.sessionExpired":
    "Your session has expired — please log in again and retry.",
  "library.addToWordbook.submit": "Add",
  "library.addToWordbook.title": "Add to Wordbook",
  "library.addToWordbook.unlimitedDaily": "Unlimited daily additions",
  "library.addToWordbook.dailyLimitReached.one":
    "Free wordbooks have unlimited capacity; you can add {{count}} new word per day. Today's quota is used up — upgrade to a paid membership for unlimited daily additions.",
  "library.addToWordbook.dailyLimitReached.other":
    "Free wordbooks have unlimited capacity; you can add {{count}} new words per day. Today's quota is used up — upgrade to a paid membership for unlimited daily additions.",
  "library.addToWordbook.limitReachedToday.one":
    "Today's quota of {{count}} new word is used up, resets tomorrow; wordbook capacity is unlimited.",
  "library.addToWordbook.limitReachedToday.other":
    "Today's quota of {{count}} new words is used up, resets tomorrow; wordbook capacity is unlimited.",
  "library.addToWordbook.remainingToday.one":
    "You can add {{count}} more word today; wordbook capacity is unlimited.",
  "library.addToWordbook.remainingToday.other":
    "You can add {{count}} more words today; wordbook capacity is unlimited.",
  "library.addToWordbook.wordCount.one": "({{count}} word)",
  "library.addToWordbook.wordCount.other": "({{count}} words)",
} as const;
