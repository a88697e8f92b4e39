/*
 * Supplies short Traditional Chinese button and status words that name no feature, so a change
 * here shows wherever a "common." key is used.
 */
import type { common as en } from "../en/common";

export const common = {
  "common.back": "返回",
  "common.cancel": "取消",
  "common.close": "關閉",
  "common.collapse": "收起",
  "common.confirm": "確認",
  "common.delete": "刪除",
  "common.expand": "展開",
  "common.loading": "載入中…",
  "common.retry": "重試",
  "common.save": "儲存",
  "common.skip": "跳過",
  "common.submit": "提交",
  "common.submitting": "提交中…",
} satisfies Record<keyof typeof en, string>;
