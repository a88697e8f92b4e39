/*
 * Simplified Chinese text for the window that edits one content module of a word.
 */
import type { moduleEdit as en } from "../../en/learner/moduleEdit";

/**
 * prefillFailed tells the user that saving is disabled, so the real data is not overwritten.
 * sensesSaved reports four separate counts, failures included.
 */
export const moduleEdit = {
  "moduleEdit.closeAriaLabel": "关闭编辑窗口",
  "moduleEdit.editThisModuleTooltip": "编辑此板块",
  "moduleEdit.jsonError": "JSON 格式有误，请检查后重试。",
  "moduleEdit.prefillFailed": "原内容加载失败，请关闭后重试。为避免覆盖真实数据，已停用保存。",
  "moduleEdit.prefillLoading": "正在加载原内容…",
  "moduleEdit.saveFailed": "保存失败，请重试。",
  "moduleEdit.saved": "{{module}}已保存",
  "moduleEdit.sensesSaved":
    "义项已保存：新增 {{created}} 条，更新 {{updated}} 条，删除 {{deleted}} 条，失败 {{failed}} 条",
  "moduleEdit.titlePrefix": "编辑：{{module}}",
} satisfies Record<keyof typeof en, string>;
