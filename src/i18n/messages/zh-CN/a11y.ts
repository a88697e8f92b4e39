/*
 * Labels the language and appearance switchers for assistive technology, in Simplified Chinese.
 */
import type { a11y as en } from "../en/a11y";

export const a11y = {
  "a11y.languageSwitcher": "切换语言",
  "a11y.themeSwitcher": "切换外观",
} satisfies Record<keyof typeof en, string>;
