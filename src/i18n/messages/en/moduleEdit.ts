export const moduleEdit = {
  "moduleEdit.closeAriaLabel": "",
  "moduleEdit.editThisModuleTooltip": "",
  "moduleEdit.jsonError": "",
  "moduleEdit.prefillFailed": "",
  "moduleEdit.prefillLoading": "",
  "moduleEdit.saveFailed": "",
  "moduleEdit.saved": "",
  "moduleEdit.sensesSaved": "",
  "moduleEdit.titlePrefix": "",
} as const;
