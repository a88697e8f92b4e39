/*
 * Supplies the Traditional Chinese texts for editing a word's senses, with warnings for deleting
 * and merging.
 */
import type { senseEditor as en } from "../../en/learner/senseEditor";

/**
 * Levels run from 1, the most common, to 4, the rarest, as levelHint says. deleteBlocked also
 * covers the case where usage can't be confirmed. mergeConfirm lists what moves and what is lost,
 * so it must follow any change to merging; {{from}} disappears and {{into}} remains. percentTotal
 * adds its own percent sign.
 */
export const senseEditor = {
  "senseEditor.addPos": "+ 新增詞性…",
  "senseEditor.addSense": "新增義項",
  "senseEditor.deleteBlocked":
    "此義項正在使用，或無法確認是否在使用，不能刪除。可以將它合併到其他義項。",
  "senseEditor.deleteSense": "刪除此義項",
  "senseEditor.level1": "核心",
  "senseEditor.level2": "常用",
  "senseEditor.level3": "次要",
  "senseEditor.level4": "少見",
  "senseEditor.levelHint": "這個義項有多常用：1 最常用",
  "senseEditor.meaningCnPlaceholder": "中文釋義",
  "senseEditor.meaningEnPlaceholder": "英文釋義",
  "senseEditor.mergeConfirm":
    "要將「{{from}}」合併到「{{into}}」嗎？學習進度和語料句子會轉到保留的義項，被合併義項的題目、批次項目和匯入佇列紀錄會被刪除。\n\n合併會立即執行，無法復原；編輯器中未儲存的修改也會遺失。",
  "senseEditor.mergeFailed": "義項合併失敗",
  "senseEditor.mergeHint": "此義項正在使用，不能刪除，只能合併到其他義項",
  "senseEditor.mergeInto": "合併到…",
  "senseEditor.mergeSuccess":
    "已合併：轉移 {{progress}} 筆學習進度和 {{sentences}} 個句子，刪除 {{questions}} 道題目",
  "senseEditor.modeJson": "JSON",
  "senseEditor.modeStructured": "表單",
  "senseEditor.newSense": "新增",
  "senseEditor.percentTotal": "佔比合計 {{total}}%",
  "senseEditor.usageBatchItems": "{{count}} 個批次項目",
  "senseEditor.usageImportQueue": "{{count}} 筆待匯入紀錄",
  "senseEditor.usageProgress": "{{count}} 筆學習紀錄",
  "senseEditor.usageQuestions": "{{count}} 道題目",
  "senseEditor.usageSentences": "{{count}} 個句子",
} satisfies Record<keyof typeof en, string>;
