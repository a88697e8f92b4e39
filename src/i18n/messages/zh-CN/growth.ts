/*
 * Mirrors the single id of the English growth group.
 */
import type { growth as en } from "../en/growth";

export const growth = {
  "growth.demoPreviewBadge": "",
} satisfies Record<keyof typeof en, string>;
