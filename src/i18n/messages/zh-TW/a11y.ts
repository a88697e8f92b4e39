/*
 * Names the language and appearance switchers in Traditional Chinese under "a11y." keys.
 */
import type { a11y as en } from "../en/a11y";

export const a11y = {
  "a11y.languageSwitcher": "切換語言",
  "a11y.themeSwitcher": "切換外觀",
} satisfies Record<keyof typeof en, string>;
