/*
 * Words the update prompt in Traditional Chinese; {{version}} must keep its name to be filled.
 */
import type { appUpdate as en } from "../en/appUpdate";

export const appUpdate = {
  "appUpdate.description": "QuillMere {{version}} 已可安裝。",
  "appUpdate.later": "以後再說",
  "appUpdate.title": "發現新版本",
  "appUpdate.updateNow": "立即更新",
} satisfies Record<keyof typeof en, string>;
