/*
 * Lets the user choose the language, the theme and whether audio plays by itself. The card keeps
 * no state of its own: each control shows the value held by its provider or setting and passes a
 * change straight to the matching setter, so there is no save step.
 */
import { SlidersHorizontal } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { setAutoPlayAudio, useAutoPlayAudio } from "@/session/autoPlay";
import { useTheme } from "@/theme/ThemeProvider";
import { Switch } from "@/ui/Switch";
import { ToggleGroup } from "@/ui/ToggleGroup";
import { useLocaleOptions, useThemeOptions } from "../layout/appearanceOptions";
import { AccountCard } from "./AccountCard";

export function PreferencesCard() {
  const { t, locale, setLocale } = useI18n();
  const { theme, setTheme } = useTheme();
  // Puts the label above its control on narrow screens and beside it from the sm breakpoint up.
  const row = "flex flex-col gap-2 md:text-sm sm:flex-row sm:items-center sm:justify-between";
  // Some hooks are called inside this markup, so these elements must not be made conditional
  // without moving the calls out first.
  return (
    <AccountCard title={t("preferences.title")} icon={<SlidersHorizontal />}>
      <div className={row}>
        {t("preferences.language")}
        <ToggleGroup
          aria-label={t("a11y.languageSwitcher")}
          value={locale}
          onValueChange={setLocale}
          options={useLocaleOptions()}
        />
      </div>
      <div className={row}>
        {t("preferences.appearance")}
        <ToggleGroup
          aria-label={t("a11y.themeSwitcher")}
          value={theme}
          onValueChange={setTheme}
          options={useThemeOptions()}
        />
      </div>
      <Switch
        className="-mb-2"
        label={t("preferences.autoPlayAudio")}
        description={t("preferences.autoPlayAudioHint")}
        checked={useAutoPlayAudio()}
        onCheckedChange={setAutoPlayAudio}
      />
    </AccountCard>
  );
}
