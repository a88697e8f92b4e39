/*
 * Simplified Chinese text for editing a word's senses, including how common each one is, deleting
 * it or merging it into another.
 */
import type { senseEditor as en } from "../../en/learner/senseEditor";

/**
 * deleteBlocked also covers the case where usage could not be confirmed. mergeConfirm warns that
 * progress and sentences move to the kept sense, while questions, batch items and import queue
 * records are deleted, at once and for good. Level 1 is the most common sense and 4 the rarest.
 */
export const senseEditor = {
  "senseEditor.addPos": "+ 添加词性…",
  "senseEditor.addSense": "添加义项",
  "senseEditor.deleteBlocked":
    "该义项正在使用，或未能确认是否在使用，不能删除。可以把它合并到其他义项。",
  "senseEditor.deleteSense": "删除此义项",
  "senseEditor.level1": "核心",
  "senseEditor.level2": "常用",
  "senseEditor.level3": "次要",
  "senseEditor.level4": "少见",
  "senseEditor.levelHint": "这个义项有多常用：1 最常用",
  "senseEditor.meaningCnPlaceholder": "中文释义",
  "senseEditor.meaningEnPlaceholder": "英文释义",
  "senseEditor.mergeConfirm":
    "把“{{from}}”合并到“{{into}}”？学习进度和语料句子会转到保留的义项，被合并义项的题目、批次条目和导入队列记录会被删除。\n\n合并会立即执行，无法撤销；编辑器中未保存的修改也会丢失。",
  "senseEditor.mergeFailed": "义项合并失败",
  "senseEditor.mergeHint": "该义项正在使用，不能删除，只能合并到其他义项",
  "senseEditor.mergeInto": "合并到…",
  "senseEditor.mergeSuccess":
    "已合并：转移 {{progress}} 条学习进度和 {{sentences}} 个句子，删除 {{questions}} 道题目",
  "senseEditor.modeJson": "JSON",
  "senseEditor.modeStructured": "表单",
  "senseEditor.newSense": "新增",
  "senseEditor.percentTotal": "占比合计 {{total}}%",
  "senseEditor.usageBatchItems": "{{count}} 个批次条目",
  "senseEditor.usageImportQueue": "{{count}} 条待导入记录",
  "senseEditor.usageProgress": "{{count}} 条学习记录",
  "senseEditor.usageQuestions": "{{count}} 道题目",
  "senseEditor.usageSentences": "{{count}} 个句子",
} satisfies Record<keyof typeof en, string>;
