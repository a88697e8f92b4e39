export const audio = {
  "audio.editScriptTooltip": "Edit Explanation Script",
  "audio.editingLabel": "Editing Explanation Script",
  "audio.explanationLabel": "🎙 Chinese Audio Explanation",
  "audio.generateScriptFailed": "Failed to auto-generate the script — please edit manually.",
  "audio.paidOnlyExample":
    "Reading example sentences aloud is a paid member feature — upgrade to unlock it.",
  "audio.paidOnlyExplanation":
    "Audio explanations are a paid member feature — upgrade to unlock them.",
  "audio.playExampleTooltip": "Play Example",
  "audio.playPronunciationTooltip": "Play Pronunciation",
  "audio.readyToPlay": "Ready — tap to play",
  "audio.regenerateAudioTooltip": "Regenerate Audio",
  "audio.regenerateScriptTooltip": "Regenerate Script",
  "audio.scriptEmpty": "Explanation script cannot be empty",
  "audio.scriptPlaceholder": "Enter explanation script...",
  "audio.scriptRegenerated": "Explanation script regenerated",
  "audio.scriptSaveFailed": "Failed to save. Please try again.",
  "audio.scriptSaved": "Explanation script saved",
  "audio.tapToPlay": "Tap to play; cached audio plays instantly",
} as const;
