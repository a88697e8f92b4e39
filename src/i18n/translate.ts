import { EN_MESSAGES, type MessageKey } from "./messages/en";
import { ZH_CN_MESSAGES } from "./messages/zh-CN";
import { ZH_TW_MESSAGES } from "./messages/zh-TW";
import type { Locale } from "./locale";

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

export const MESSAGE_DICTIONARIES: Record<Locale, Readonly<Record<string, string>>> = {
  en: EN_MESSAGES,
  "zh-CN": ZH_CN_MESSAGES,
  "zh-TW": ZH_TW_MESSAGES,
};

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
  const source = LOCALE_FALLBACK_CHAINS[locale].find((candidate) =>
    Object.hasOwn(MESSAGE_DICTIONARIES[candidate], key),
  );
  if (!source) return key;
  return interpolateMessage(MESSAGE_DICTIONARIES[source][key] ?? key, params);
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
