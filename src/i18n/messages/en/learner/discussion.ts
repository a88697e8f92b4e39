export const discussion = {
  "discussion.aiAssistant": "AI Assistant",
  "discussion.aiQuotaExhausted":
    "You've used up today's AI reply quota (including carried-over credits).",
  "discussion.aiReplyFailed": "AI couldn't reply right now. Please try again later.",
  "discussion.aiThinking": "AI Assistant is thinking…",
  "discussion.anonymousDisplayName": "Member",
  "discussion.askAi": "Ask AI",
  "discussion.askAiPlaceholder": "Ask AI a follow-up about this word…",
  "discussion.delete": "Delete",
  "discussion.deleteConfirmDescriptionAdmin":
    "Once deleted, this will be hidden from the discussion and can be restored from the admin panel.",
  "discussion.deleteConfirmDescriptionUser":
    "Once deleted, this will be hidden from the discussion.",
  "discussion.deleteConfirmTitle": "Delete this content?",
  "discussion.deleteFailed": "Failed to delete. Please try again.",
  "discussion.emptyCanPost": "No discussions yet — be the first to post!",
  "discussion.emptyReadOnly": "No discussions yet.",
  "discussion.followup": "Follow up",
  "discussion.followupToAi": "Follow up with AI Assistant",
  "discussion.loadFailed": "Failed to load discussions. Please try again.",
  "discussion.postButton": "Post",
  "discussion.postFailed": "Failed to post. Please try again.",
  "discussion.postPlaceholder": 'Any thoughts or questions about the word "{{word}}"?',
  "discussion.postSuccess": "Posted successfully",
  "discussion.posting": "Posting…",
  "discussion.readOnlyHint":
    "Your membership tier can only view discussions — upgrade to post and reply.",
  "discussion.reply": "Reply",
  "discussion.replyFailed": "Failed to reply. Please try again.",
  "discussion.replyPlaceholder": "Write your reply…",
  "discussion.aiFailure.generation_conflict": "This follow-up conflicts with an existing request.",
  "discussion.aiFailure.persistence_failed": "The AI reply could not be saved. You can retry.",
  "discussion.aiFailure.prompt_not_configured":
    "AI replies are unavailable until an administrator finishes configuration.",
  "discussion.aiFailure.provider_failed": "AI could not reply right now. You can retry.",
  "discussion.aiFailure.provider_timeout": "The AI reply timed out. You can retry.",
  "discussion.aiFailure.quota_exhausted": "Your AI reply quota is currently exhausted.",
} as const;
