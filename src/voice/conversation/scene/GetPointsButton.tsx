import { useI18n } from "@/i18n/I18nProvider";
import { isNativeShell } from "@/platform/shell";
import { Button } from "@/ui/Button";

/**
 * Opens the memberships, which bring voice points, beside the dialogue: leaving would drop the
 * recordings. The store only takes points.
 */
export function GetPointsButton() {
  const { t } = useI18n();
  // The shell has no second window.
  if (isNativeShell()) return null;
  return (
    <Button
      variant="outline"
      size="lg"
      onClick={() => window.open("/upgrade", "_blank", "noopener")}
    >
      {t("voice.insufficient.getPoints")}
    </Button>
  );
}
