/*
 * Simplified Chinese badge that marks growth figures as sample data.
 */
import type { growth as en } from "../../en/learner/growth";

export const growth = {
  "growth.demoPreviewBadge": "示例数据",
} satisfies Record<keyof typeof en, string>;
