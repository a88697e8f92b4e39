import { loadNextPageAnew, loadPageAnew } from "@/platform/loadPageAnew";
import { SUPPORTED_LOCALES, type Locale } from "./locale";
import type { MessageKey } from "./messages/en";

export type { MessageKey };
export type MessageParams = Record<string, string | number>;

/** Keys whose texts come in a form for one and a form for any other count. */
export type CountedKey = {
  [K in MessageKey]: K extends `${infer Base}.one`
    ? `${Base}.other` extends MessageKey
      ? Base
      : never
    : never;
}[MessageKey];

type Dictionary = Readonly<Record<string, string>>;

/** The languages whose texts have arrived: at first only the one in use. */
export const MESSAGE_DICTIONARIES: Partial<Record<Locale, Dictionary>> = {};

const DICTIONARY_FILES: Record<Locale, () => Promise<Dictionary>> = {
  en: async () => (await import("./messages/en")).EN_MESSAGES,
  "zh-CN": async () => (await import("./messages/zh-CN")).ZH_CN_MESSAGES,
  "zh-TW": async () => (await import("./messages/zh-TW")).ZH_TW_MESSAGES,
};

export async function loadMessages(locale: Locale): Promise<void> {
  MESSAGE_DICTIONARIES[locale] ??= await DICTIONARY_FILES[locale]();
}

/** For the first page: another language stands in for one that does not come, until the next page. */
export async function loadFirstMessages(locale: Locale): Promise<void> {
  try {
    await loadMessages(locale).catch((error: unknown) => loadPageAnew(error));
  } catch (error) {
    await Promise.allSettled(SUPPORTED_LOCALES.map(loadMessages));
    const standIn = SUPPORTED_LOCALES.find((other) => MESSAGE_DICTIONARIES[other]);
    if (!standIn) throw error;
    MESSAGE_DICTIONARIES[locale] = MESSAGE_DICTIONARIES[standIn];
    loadNextPageAnew();
  }
}

const LOCALE_FALLBACK_CHAINS: Record<Locale, readonly Locale[]> = {
  "zh-TW": ["zh-TW", "zh-CN", "en"],
  "zh-CN": ["zh-CN", "en"],
  en: ["en"],
};

export function interpolateMessage(text: string, params?: MessageParams): string {
  if (!params) return text;
  return text.replace(/\{\{\s*(\w+)\s*\}\}/g, (placeholder, name: string) =>
    Object.hasOwn(params, name) ? String(params[name]) : placeholder,
  );
}

export function translate(locale: Locale, key: string, params?: MessageParams): string {
  const source = LOCALE_FALLBACK_CHAINS[locale]
    .map((candidate) => MESSAGE_DICTIONARIES[candidate])
    .find((dictionary) => dictionary && Object.hasOwn(dictionary, key));
  if (!source) return key;
  return interpolateMessage(source[key] ?? key, params);
}

export function translateCount(
  locale: Locale,
  key: string,
  count: number,
  params?: MessageParams,
): string {
  return translate(locale, `${key}.${count === 1 ? "one" : "other"}`, { count, ...params });
}

/**
 * A key completed at run time by a value from a record, such as a status. A value that the tables
 * do not know shows the composed key, which tells support what the backend sent.
 */
export function composedKey(prefix: string, value: string | number): MessageKey {
  return `${prefix}${value}` as MessageKey;
}
