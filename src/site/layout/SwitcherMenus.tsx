import { Monitor, Moon, Sun } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { LOCALE_LABEL_KEYS, SUPPORTED_LOCALES } from "@/i18n/locale";
import { useTheme } from "@/theme/ThemeProvider";
import { Menu, MenuChoice } from "@/ui/Menu";
import { LanguageButton, ThemeButton } from "./switcherButtons";

const PUBLIC_THEME_OPTIONS = [
  { value: "light", labelKey: "preferences.themeLight", icon: Sun },
  { value: "dark", labelKey: "preferences.themeDark", icon: Moon },
  { value: "system", labelKey: "preferences.themeSystem", icon: Monitor },
] as const;

export function SwitcherMenus() {
  const { t, locale, setLocale } = useI18n();
  const { theme, setTheme } = useTheme();
  return (
    <>
      <Menu trigger={<LanguageButton />}>
        <MenuChoice
          aria-label={t("preferences.language")}
          value={locale}
          onValueChange={setLocale}
          options={SUPPORTED_LOCALES.map((value) => ({
            value,
            label: <span lang={value}>{t(LOCALE_LABEL_KEYS[value])}</span>,
          }))}
        />
      </Menu>
      <Menu trigger={<ThemeButton />}>
        <MenuChoice
          aria-label={t("preferences.appearance")}
          value={theme}
          onValueChange={setTheme}
          options={PUBLIC_THEME_OPTIONS.map(({ value, labelKey, icon: Icon }) => ({
            value,
            label: (
              <>
                <Icon aria-hidden />
                {t(labelKey)}
              </>
            ),
          }))}
        />
      </Menu>
    </>
  );
}
