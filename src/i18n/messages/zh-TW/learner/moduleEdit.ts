/*
 * Holds the Traditional Chinese texts of the module editing dialog.
 */
import type { moduleEdit as en } from "../../en/learner/moduleEdit";

/**
 * {{module}} joins the Chinese text without a space. prefillFailed tells the user that saving is
 * disabled, so it must match what the dialog does.
 */
export const moduleEdit = {
  "moduleEdit.closeAriaLabel": "關閉編輯視窗",
  "moduleEdit.editThisModuleTooltip": "編輯此區塊",
  "moduleEdit.jsonError": "JSON 格式有誤，請檢查後重試。",
  "moduleEdit.prefillFailed": "原內容載入失敗，請關閉後重試。為避免覆寫真實資料，已停用儲存。",
  "moduleEdit.prefillLoading": "正在載入原內容…",
  "moduleEdit.saveFailed": "儲存失敗，請重試。",
  "moduleEdit.saved": "{{module}}已儲存",
  "moduleEdit.sensesSaved":
    "義項已儲存：新增 {{created}} 筆，更新 {{updated}} 筆，刪除 {{deleted}} 筆，失敗 {{failed}} 筆",
  "moduleEdit.titlePrefix": "編輯：{{module}}",
} satisfies Record<keyof typeof en, string>;
