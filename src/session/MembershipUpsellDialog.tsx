import { Crown } from "lucide-react";
import { useNavigate } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";

interface MembershipUpsellDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  /** Empty: the default description. */
  description: string;
}

/** Opens above every other dialog and sheet, since any of them may lead to it. */
export function MembershipUpsellDialog(props: MembershipUpsellDialogProps) {
  const { open, onOpenChange, description } = props;
  const { t } = useI18n();
  const navigate = useNavigate();

  const upgrade = () => {
    onOpenChange(false);
    void navigate("/upgrade");
  };

  return (
    <Dialog
      open={open}
      onOpenChange={onOpenChange}
      stack="top"
      size="sm"
      title={
        <span className="flex items-center gap-2">
          <Crown aria-hidden className="size-5 text-warning" />
          {t("membershipUpsell.title")}
        </span>
      }
      description={description || t("membershipUpsell.defaultDescription")}
      footer={
        <Button className="w-full" onClick={upgrade}>
          {t("membershipUpsell.upgradeButton")}
        </Button>
      }
    />
  );
}
