/*
 * Simplified Chinese text for the prompt that offers a new app version.
 */
import type { appUpdate as en } from "../en/appUpdate";

/**
 * Keep {{version}} in the description.
 */
export const appUpdate = {
  "appUpdate.description": "QuillMere {{version}} 已可安装。",
  "appUpdate.later": "以后再说",
  "appUpdate.title": "发现新版本",
  "appUpdate.updateNow": "立即更新",
} satisfies Record<keyof typeof en, string>;
