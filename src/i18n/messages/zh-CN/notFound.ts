/*
 * Simplified Chinese text for an unknown page, with an extra note worded for administrators.
 */
import type { notFound as en } from "../en/notFound";

export const notFound = {
  "notFound.adminNoteDescription": "这可能表示 AI 还没有实现这个页面。请在对话中让它来实现。",
  "notFound.adminNoteTitle": "管理员提示",
  "notFound.description": "没有找到名为“{{page}}”的页面。",
  "notFound.goHome": "返回首页",
  "notFound.title": "页面不存在",
} satisfies Record<keyof typeof en, string>;
