import { Download, Smartphone } from "lucide-react";
import type { AppDistribution } from "@/api/appDistribution";
import { useI18n } from "@/i18n/I18nProvider";
import { getPublicWebOrigin, openInSystemBrowser } from "@/platform/shell";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";

interface AppUpdateDialogProps {
  release: AppDistribution;
  open: boolean;
  onDismiss: () => void;
}

export function AppUpdateDialog({ release, open, onDismiss }: AppUpdateDialogProps) {
  const { t } = useI18n();
  const update = () => {
    openInSystemBrowser(getPublicWebOrigin() + release.apk.url);
    onDismiss();
  };
  return (
    <Dialog
      size="sm"
      open={open}
      onOpenChange={onDismiss}
      title={
        <span className="flex items-center gap-2">
          <Smartphone aria-hidden className="size-5 text-primary" />
          {t("appUpdate.title")}
        </span>
      }
      description={t("appUpdate.description", { version: release.version })}
      footer={
        <>
          <Button variant="outline" onClick={onDismiss}>
            {t("appUpdate.later")}
          </Button>
          <Button once onClick={update}>
            <Download aria-hidden />
            {t("appUpdate.updateNow")}
          </Button>
        </>
      }
    />
  );
}
