import { Monitor, Moon, Sun } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { LOCALE_LABEL_KEYS, SUPPORTED_LOCALES, type Locale } from "@/i18n/locale";
import type { Theme } from "@/theme/themeChoice";
import type { Option } from "@/ui/option";

const THEME_CHOICES = [
  { value: "light", labelKey: "preferences.themeLight", icon: Sun },
  { value: "dark", labelKey: "preferences.themeDark", icon: Moon },
  { value: "system", labelKey: "preferences.themeSystem", icon: Monitor },
] as const;

/** Each language stands in its own words. */
export function useLocaleOptions(): Option<Locale>[] {
  const { t } = useI18n();
  return SUPPORTED_LOCALES.map((value) => ({
    value,
    label: <span lang={value}>{t(LOCALE_LABEL_KEYS[value])}</span>,
  }));
}

export function useThemeOptions(): Option<Theme>[] {
  const { t } = useI18n();
  return THEME_CHOICES.map(({ value, labelKey, icon: Icon }) => ({
    value,
    label: (
      <>
        <Icon aria-hidden />
        {t(labelKey)}
      </>
    ),
  }));
}
