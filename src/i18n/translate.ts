import { loadNextPageAnew, loadPageAnew } from "@/platform/loadPageAnew";
import { getCurrentLocale, SUPPORTED_LOCALES, type Locale } from "./locale";
import type { EN_MESSAGES } from "./messages/en";
import type { EN_ADMIN_MESSAGES } from "./messages/en.admin";
import type { EN_LEARNER_MESSAGES } from "./messages/en.learner";
import type { EN_SITE_MESSAGES } from "./messages/en.site";
import type { EN_VOICE_MESSAGES } from "./messages/en.voice";

export type MessageKey =
  | keyof typeof EN_MESSAGES
  | keyof typeof EN_ADMIN_MESSAGES
  | keyof typeof EN_LEARNER_MESSAGES
  | keyof typeof EN_SITE_MESSAGES
  | keyof typeof EN_VOICE_MESSAGES;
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

/** The texts that have arrived: at first only those of the language in use. */
export const MESSAGE_DICTIONARIES: Partial<Record<Locale, Dictionary>> = {};

/** The texts of the first pages, and those that come with the pages of one area. */
const DICTIONARY_FILES = {
  first: {
    en: async () => (await import("./messages/en")).EN_MESSAGES,
    "zh-CN": async () => (await import("./messages/zh-CN")).ZH_CN_MESSAGES,
    "zh-TW": async () => (await import("./messages/zh-TW")).ZH_TW_MESSAGES,
  },
  learner: {
    en: async () => (await import("./messages/en.learner")).EN_LEARNER_MESSAGES,
    "zh-CN": async () => (await import("./messages/zh-CN.learner")).ZH_CN_LEARNER_MESSAGES,
    "zh-TW": async () => (await import("./messages/zh-TW.learner")).ZH_TW_LEARNER_MESSAGES,
  },
  site: {
    en: async () => (await import("./messages/en.site")).EN_SITE_MESSAGES,
    "zh-CN": async () => (await import("./messages/zh-CN.site")).ZH_CN_SITE_MESSAGES,
    "zh-TW": async () => (await import("./messages/zh-TW.site")).ZH_TW_SITE_MESSAGES,
  },
  voice: {
    en: async () => (await import("./messages/en.voice")).EN_VOICE_MESSAGES,
    "zh-CN": async () => (await import("./messages/zh-CN.voice")).ZH_CN_VOICE_MESSAGES,
    "zh-TW": async () => (await import("./messages/zh-TW.voice")).ZH_TW_VOICE_MESSAGES,
  },
  admin: {
    en: async () => (await import("./messages/en.admin")).EN_ADMIN_MESSAGES,
    "zh-CN": async () => (await import("./messages/zh-CN.admin")).ZH_CN_ADMIN_MESSAGES,
    "zh-TW": async () => (await import("./messages/zh-TW.admin")).ZH_TW_ADMIN_MESSAGES,
  },
} satisfies Record<string, Record<Locale, () => Promise<Dictionary>>>;

export type MessageArea = keyof typeof DICTIONARY_FILES;

const areasInUse = new Set<MessageArea>(["first"]);

const taken = new WeakSet<Dictionary>();

async function loadArea(area: MessageArea, locale: Locale): Promise<void> {
  const texts = await DICTIONARY_FILES[area][locale]();
  if (taken.has(texts)) return;
  taken.add(texts);
  const known = MESSAGE_DICTIONARIES[locale];
  // The first texts stay as they are: to copy a thousand would hold up the first page.
  MESSAGE_DICTIONARIES[locale] = known ? { ...known, ...texts } : texts;
}

export async function loadMessages(locale: Locale): Promise<void> {
  await Promise.all([...areasInUse].map((area) => loadArea(area, locale)));
}

/** For code that loads on demand: it arrives together with the texts of its area. */
export async function withTexts<Code>(area: MessageArea, code: Promise<Code>): Promise<Code> {
  areasInUse.add(area);
  const [arrived] = await Promise.all([code, loadArea(area, getCurrentLocale())]);
  return arrived;
}

/** For the first page: another language stands in for one that does not come, until the next page. */
export async function loadFirstMessages(locale: Locale): Promise<void> {
  try {
    await loadMessages(locale).catch((error: unknown) => loadPageAnew(error));
  } catch {
    const others = SUPPORTED_LOCALES.filter((other) => other !== locale);
    const arrivals = await Promise.allSettled(others.map(loadMessages));
    const standIn = others.find((_, index) => arrivals[index]?.status === "fulfilled");
    // The first texts alone still say that the rest is missing.
    if (!standIn) return loadArea("first", locale);
    // Some areas of the wanted language may have arrived.
    MESSAGE_DICTIONARIES[locale] = {
      ...MESSAGE_DICTIONARIES[standIn],
      ...MESSAGE_DICTIONARIES[locale],
    };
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
 * do not know shows the composed key, which tells support what the backend sent; a missing one has
 * no text.
 */
export function composedKey(prefix: string, value: string | number): MessageKey {
  return (value === "" ? "" : `${prefix}${value}`) as MessageKey;
}
