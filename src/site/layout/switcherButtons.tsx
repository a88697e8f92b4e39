import { Languages, Moon, Sun } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { useTheme } from "@/theme/ThemeProvider";
import { Button, type ButtonProps } from "@/ui/Button";

export function LanguageButton(props: ButtonProps) {
  const { t } = useI18n();
  return (
    <Button {...props} variant="ghost" size="icon" aria-label={t("a11y.languageSwitcher")}>
      <Languages aria-hidden />
    </Button>
  );
}

/** Shows the appearance that is on the screen, not the choice behind it. */
export function ThemeButton(props: ButtonProps) {
  const { t } = useI18n();
  const { resolvedTheme } = useTheme();
  const Icon = resolvedTheme === "dark" ? Moon : Sun;
  return (
    <Button {...props} variant="ghost" size="icon" aria-label={t("a11y.themeSwitcher")}>
      <Icon aria-hidden />
    </Button>
  );
}
