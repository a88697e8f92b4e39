export const senseEditor = {
  "senseEditor.addPos": "+ Add part of speech…",
  "senseEditor.addSense": "Add sense",
  "senseEditor.deleteBlocked":
    "This sense can't be deleted: it is in use, or its use couldn't be checked. Merge it into another sense instead.",
  "senseEditor.deleteSense": "Delete this sense",
  "senseEditor.level1": "Core",
  "senseEditor.level2": "Common",
  "senseEditor.level3": "Secondary",
  "senseEditor.level4": "Rare",
  "senseEditor.levelHint": "How common this sense is: 1 is the most common",
  "senseEditor.meaningCnPlaceholder": "Chinese meaning",
  "senseEditor.meaningEnPlaceholder": "English definition",
  "senseEditor.mergeConfirm":
    'Merge "{{from}}" into "{{into}}"? Learner progress and corpus sentences move to the kept sense; the questions, batch items and import-queue rows of the merged sense are deleted.\n\nThis runs at once and cannot be undone. Unsaved edits in the editor are discarded.',
  "senseEditor.mergeFailed": "Failed to merge the sense",
  "senseEditor.mergeHint":
    "This sense is in use. It can't be deleted, only merged into another one",
  "senseEditor.mergeInto": "Merge into…",
  "senseEditor.mergeSuccess":
    "Merged: moved {{progress}} progress rows and {{sentences}} sentences, deleted {{questions}} questions",
  "senseEditor.modeJson": "JSON",
  "senseEditor.modeStructured": "Structured",
  "senseEditor.newSense": "New",
  "senseEditor.percentTotal": "Shares total {{total}}%",
  "senseEditor.usageBatchItems": "{{count}} batch items",
  "senseEditor.usageImportQueue": "{{count}} queued imports",
  "senseEditor.usageProgress": "{{count}} learner records",
  "senseEditor.usageQuestions": "{{count}} questions",
  "senseEditor.usageSentences": "{{count}} sentences",
} as const;
