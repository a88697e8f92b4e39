import { readStorage, writeStorage } from "@/platform/storage";

/** In the order in which language menus list them. */
export const SUPPORTED_LOCALES = ["zh-CN", "zh-TW", "en"] as const;

export type Locale = (typeof SUPPORTED_LOCALES)[number];

export const DEFAULT_LOCALE: Locale = "en";

/** Most learners read Chinese, so a browser set to any other language starts there too. */
const DETECTION_FALLBACK_LOCALE: Locale = "zh-CN";

export const LOCALE_STORAGE_KEY = "quillmere:locale";

export const LOCALE_LABEL_KEYS = {
  "zh-CN": "preferences.languageZh",
  "zh-TW": "preferences.languageZhTw",
  en: "preferences.languageEn",
} as const satisfies Record<Locale, string>;

export function isSupportedLocale(value: unknown): value is Locale {
  return SUPPORTED_LOCALES.some((locale) => locale === value);
}

function readStoredLocale(): string | null {
  return readStorage("local", LOCALE_STORAGE_KEY);
}

export function saveLocale(locale: Locale): void {
  writeStorage("local", LOCALE_STORAGE_KEY, locale);
}

function getBrowserLanguage(): string {
  if (typeof navigator === "undefined") return "";
  const legacy = (navigator as { userLanguage?: string }).userLanguage;
  return navigator.language || legacy || "";
}

export function detectLocale(stored: string | null, browserLanguage: string): Locale {
  if (isSupportedLocale(stored)) return stored;
  const language = browserLanguage.toLowerCase();
  if (!language.startsWith("zh")) return DETECTION_FALLBACK_LOCALE;
  return /-(tw|hant)\b/.test(language) ? "zh-TW" : "zh-CN";
}

let currentLocale: Locale = detectLocale(readStoredLocale(), getBrowserLanguage());

/** The locale for code outside the screens: request headers, content query keys, stale-reply guards. */
export function getCurrentLocale(): Locale {
  return currentLocale;
}

export function setCurrentLocale(value: unknown): void {
  if (isSupportedLocale(value)) currentLocale = value;
}
