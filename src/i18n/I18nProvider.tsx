import {
  createContext,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useState,
  type ReactNode,
} from "react";
import { loadNextPageAnew, loadPageAnew } from "@/platform/loadPageAnew";
import { say } from "@/platform/say";
import {
  DEFAULT_LOCALE,
  getCurrentLocale,
  isSupportedLocale,
  LOCALE_STORAGE_KEY,
  saveLocale,
  setCurrentLocale,
  type Locale,
} from "./locale";
import {
  loadMessages,
  translate,
  translateCount,
  type CountedKey,
  type MessageKey,
  type MessageParams,
} from "./translate";

export type Translate = (key: MessageKey, params?: MessageParams) => string;
export type TranslateCount = (key: CountedKey, count: number, params?: MessageParams) => string;

export interface I18nContextValue {
  locale: Locale;
  setLocale: (value: string) => void;
  t: Translate;
  tn: TranslateCount;
}

const I18nContext = createContext<I18nContextValue | null>(null);

export function I18nProvider({ children }: { children: ReactNode }) {
  const [locale, setLocaleState] = useState<Locale>(getCurrentLocale);

  const showLocale = useCallback(
    (target: Locale, onMissing: (error: unknown) => Promise<void> | void) => {
      // Requests that start before the screens have rendered again must already carry the new locale.
      setCurrentLocale(target);
      // Where another language is chosen before the texts have come, that one counts alone.
      const isWanted = () => getCurrentLocale() === target;
      loadMessages(target)
        .then(() => isWanted() && setLocaleState(target))
        .catch(async (error: unknown) => {
          if (!isWanted()) return;
          // The screens stay as they are, and so does what they ask for.
          setCurrentLocale(locale);
          await onMissing(error);
        });
    },
    [locale],
  );

  const setLocale = useCallback(
    (value: string) => {
      const target = isSupportedLocale(value) ? value : DEFAULT_LOCALE;
      showLocale(target, (error) =>
        loadPageAnew(error, () => saveLocale(target)).catch(() =>
          say("error", translate(locale, "challengeResult.loadFailed")),
        ),
      );
    },
    [locale, showLocale],
  );

  useEffect(() => {
    document.documentElement.lang = locale;
    saveLocale(locale);
  }, [locale]);

  useEffect(() => {
    const followOtherTab = (event: StorageEvent) => {
      if (event.key === LOCALE_STORAGE_KEY && isSupportedLocale(event.newValue)) {
        showLocale(event.newValue, loadNextPageAnew);
      }
    };
    window.addEventListener("storage", followOtherTab);
    return () => window.removeEventListener("storage", followOtherTab);
  }, [showLocale]);

  const value = useMemo<I18nContextValue>(
    () => ({
      locale,
      setLocale,
      t: (key, params) => translate(locale, key, params),
      tn: (key, count, params) => translateCount(locale, key, count, params),
    }),
    [locale, setLocale],
  );

  return <I18nContext value={value}>{children}</I18nContext>;
}

export function useI18n(): I18nContextValue {
  const value = useContext(I18nContext);
  if (!value) throw new Error("useI18n must be used within an I18nProvider");
  return value;
}
