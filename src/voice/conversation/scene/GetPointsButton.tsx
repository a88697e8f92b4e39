import { useI18n } from "@/i18n/I18nProvider";
import { isNativeShell } from "@/platform/shell";
import { Button } from "@/ui/Button";

/** Opens the store beside the dialogue: leaving would drop the recordings. */
export function GetPointsButton() {
  const { t } = useI18n();
  // The shell has no second window.
  if (isNativeShell()) return null;
  return (
    <Button variant="outline" size="lg" onClick={() => window.open("/store", "_blank", "noopener")}>
      {t("voice.insufficient.getPoints")}
    </Button>
  );
}
