/*
 * Marks sample data in the growth section with a Traditional Chinese badge.
 */
import type { growth as en } from "../../en/learner/growth";

export const growth = {
  "growth.demoPreviewBadge": "範例資料",
} satisfies Record<keyof typeof en, string>;
