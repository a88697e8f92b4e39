import { useI18n } from "@/i18n/I18nProvider";
import { useTheme } from "@/theme/ThemeProvider";
import { Menu, MenuChoice } from "@/ui/Menu";
import { useLocaleOptions, useThemeOptions } from "./appearanceOptions";
import { LanguageButton, ThemeButton } from "./switcherButtons";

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
          options={useLocaleOptions()}
        />
      </Menu>
      <Menu trigger={<ThemeButton />}>
        <MenuChoice
          aria-label={t("preferences.appearance")}
          value={theme}
          onValueChange={setTheme}
          options={useThemeOptions()}
        />
      </Menu>
    </>
  );
}
