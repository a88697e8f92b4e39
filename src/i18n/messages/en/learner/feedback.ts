export const feedback = {
  "feedback.closeAriaLabel": "Close feedback dialog",
  "feedback.describeLabel": "Describe the issue",
  "feedback.moduleLabel": "Section",
  "feedback.moduleLabelPrefix": "Section: ",
  "feedback.placeholder":
    "For example: an incorrect meaning, an unnatural example, or a missing usage note…",
  "feedback.submitFailed": "Failed to submit. Please try again.",
  "feedback.submitSuccess": "Thanks for the feedback! It's been submitted to the admins.",
  "feedback.targetLabelPrefix": "Content: ",
  "feedback.targetPlaceholder":
    "For example: the voice changed mid-recording, a sentence was misread, or the audio is incomplete…",
  "feedback.title": "Report an Issue",
  "feedback.wordLabel": "Word",
  "feedback.wordLabelPrefix": "Word: ",
} as const;
