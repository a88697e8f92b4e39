/*
 * Mirrors the ids of ../en/moduleEdit for the module editing window.
 */
import type { moduleEdit as en } from "../en/moduleEdit";

/**
 * Checked apart from learner/moduleEdit, which follows its own English module.
 */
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
} satisfies Record<keyof typeof en, string>;
