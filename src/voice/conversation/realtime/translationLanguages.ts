import type { Locale } from "@/i18n/locale";

type Names = readonly [zhCN: string, zhTW: string, en: string, ...others: string[]];

/** By code, in the order in which they are offered. Roles and the relay may use any of the names. */
const TRANSLATION_LANGUAGES: Readonly<Record<string, Names>> = {
  "zh-Hans": [
    "中文（简体）",
    "中文（簡體）",
    "Chinese (Simplified)",
    "Chinese",
    "Simplified Chinese",
    "Mandarin",
    "中文",
    "简体中文",
    "汉语",
    "普通话",
    "zh",
    "zh-CN",
    "zh-SG",
  ],
  "zh-Hant": [
    "中文（繁体）",
    "中文（繁體）",
    "Chinese (Traditional)",
    "Traditional Chinese",
    "繁体中文",
    "繁體中文",
    "zh-TW",
    "zh-HK",
  ],
  en: ["英语", "英語", "English", "英文", "en-US", "en-GB"],
  es: ["西班牙语", "西班牙語", "Spanish", "西班牙文"],
  fr: ["法语", "法語", "French", "法文"],
  de: ["德语", "德語", "German", "德文"],
  ja: ["日语", "日語", "Japanese", "日文"],
  ko: ["韩语", "韓語", "Korean"],
  ru: ["俄语", "俄語", "Russian"],
  pt: ["葡萄牙语", "葡萄牙語", "Portuguese"],
  it: ["意大利语", "義大利語", "Italian"],
  ar: ["阿拉伯语", "阿拉伯語", "Arabic"],
  hi: ["印地语", "印地語", "Hindi"],
  th: ["泰语", "泰語", "Thai"],
  vi: ["越南语", "越南語", "Vietnamese"],
  tr: ["土耳其语", "土耳其語", "Turkish"],
  nl: ["荷兰语", "荷蘭語", "Dutch"],
  pl: ["波兰语", "波蘭語", "Polish"],
  id: ["印度尼西亚语", "印尼語", "Indonesian", "印尼语"],
  uk: ["乌克兰语", "烏克蘭語", "Ukrainian"],
};

const LANGUAGE_ALIASES = new Map(
  Object.entries(TRANSLATION_LANGUAGES).flatMap(([code, names]) =>
    [code, ...names].map((name) => [name.toLowerCase(), code] as const),
  ),
);

/** A language that is not known keeps its name as its code. */
export function normalizeLanguageCode(name: string | null | undefined): string | null {
  const trimmed = name?.trim() ?? "";
  return LANGUAGE_ALIASES.get(trimmed.toLowerCase()) ?? (trimmed || null);
}

const NAME_PLACES: Readonly<Record<Locale, 0 | 1 | 2>> = { "zh-CN": 0, "zh-TW": 1, en: 2 };

export const languageLabel = (code: string, locale: Locale): string =>
  (Object.hasOwn(TRANSLATION_LANGUAGES, code) &&
    TRANSLATION_LANGUAGES[code]?.[NAME_PLACES[locale]]) ||
  code;

/** The usual languages, and those of `others` that are not among them. */
export const translationLanguageOptions = (locale: Locale, others: readonly string[]) =>
  [...new Set([...Object.keys(TRANSLATION_LANGUAGES), ...others])].map((value) => ({
    value,
    label: languageLabel(value, locale),
  }));
