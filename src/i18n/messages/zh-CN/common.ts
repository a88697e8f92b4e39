/*
 * Simplified Chinese labels for general actions and waiting states.
 */
import type { common as en } from "../en/common";

/**
 * The wording names no feature, so a change here affects every place that uses the id.
 */
export const common = {
  "common.back": "返回",
  "common.cancel": "取消",
  "common.close": "关闭",
  "common.collapse": "收起",
  "common.confirm": "确认",
  "common.delete": "删除",
  "common.expand": "展开",
  "common.loading": "加载中…",
  "common.retry": "重试",
  "common.save": "保存",
  "common.skip": "跳过",
  "common.submit": "提交",
  "common.submitting": "提交中…",
} satisfies Record<keyof typeof en, string>;
