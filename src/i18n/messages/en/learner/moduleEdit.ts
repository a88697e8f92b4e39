export const moduleEdit = {
  "moduleEdit.closeAriaLabel": "Close edit dialog",
  "moduleEdit.editThisModuleTooltip": "Edit this section",
  "moduleEdit.jsonError": "Invalid JSON format — please check and try again.",
  "moduleEdit.prefillFailed":
    "Failed to load the original content; close and retry. Saving is disabled to avoid overwriting real data.",
  "moduleEdit.prefillLoading": "Loading original content…",
  "moduleEdit.saveFailed": "Failed to save. Please try again.",
  "moduleEdit.saved": "{{module}} saved",
  "moduleEdit.sensesSaved":
    "WordSense saved: {{created}} added, {{updated}} updated, {{deleted}} deleted, {{failed}} failed",
  "moduleEdit.titlePrefix": "Edit: {{module}}",
} as const;
