import { useI18n } from "@/i18n/I18nProvider";
import { ConfirmDialog } from "@/ui/ConfirmDialog";
import { useMembershipActivation } from "./useMembershipActivation";

interface ConfirmActivationProps {
  /** The card that the question is about; null while there is none. */
  assetId: string | null;
  onClose: () => void;
}

/** Asked before a higher membership begins beside a subscription that goes on being charged. */
export function ConfirmActivation({ assetId, onClose }: ConfirmActivationProps) {
  const { t } = useI18n();
  const activation = useMembershipActivation({ onDone: onClose, onFailed: onClose });
  return (
    <ConfirmDialog
      open={assetId !== null}
      onOpenChange={onClose}
      title={t("myCards.confirmLowerSubscription.title")}
      description={t("myCards.confirmLowerSubscription.body")}
      cancelLabel={t("myCards.confirmLowerSubscription.cancel")}
      confirmLabel={t("myCards.confirmLowerSubscription.confirm")}
      busy={activation.busy}
      onConfirm={() => assetId && activation.run({ assetId, confirmed: true })}
    />
  );
}
