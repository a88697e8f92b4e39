/*
 * Explains in Traditional Chinese that a page wasn't found, quoting its name through {{page}},
 * with an extra note for administrators.
 */
import type { notFound as en } from "../en/notFound";

export const notFound = {
  "notFound.adminNoteDescription": "這可能表示 AI 還沒有實作這個頁面。請在對話中請它實作。",
  "notFound.adminNoteTitle": "管理員提示",
  "notFound.description": "找不到名為「{{page}}」的頁面。",
  "notFound.goHome": "返回首頁",
  "notFound.title": "找不到頁面",
} satisfies Record<keyof typeof en, string>;
