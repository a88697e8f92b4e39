import { useState } from "react";
import { toast } from "sonner";
import { errorCode } from "@/api/serviceError";
import { useI18n } from "@/i18n/I18nProvider";
import { refusedOrUnanswered } from "@/session/noAnswerText";
import { readableMessage } from "@/session/readableMessage";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Dialog } from "@/ui/Dialog";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";
import { codeDeliveryWrite, type ResellerCode } from "../api/resellerConsole";
import { CodeLabel } from "./CodeLabel";

interface DeliverCodeDialogProps {
  code: ResellerCode;
  canEmailDelivery: boolean;
  onClose: () => void;
}

export function DeliverCodeDialog({ code, canEmailDelivery, onClose }: DeliverCodeDialogProps) {
  const { t } = useI18n();
  const [address, setAddress] = useState("");
  const delivery = useAction(codeDeliveryWrite, {
    // With the address: by now another code's dialog may be open.
    done: (_reply, { email }) => t("resellerConsole.deliverDialog.successToast", { email }),
    failed: (error, { email }) => {
      if (errorCode(error) === "email_delivery_disabled")
        return t("resellerConsole.deliverDialog.disabledError");
      const refusal = t("resellerConsole.deliverDialog.genericError", { email });
      return readableMessage(error, refusedOrUnanswered(error, refusal));
    },
    onDone: onClose,
  });

  const send = () => {
    const email = address.trim();
    if (email) delivery.run({ assetId: code.id, email });
    else toast.error(t("resellerConsole.deliverDialog.emailRequired"));
  };

  return (
    <Dialog
      open
      onOpenChange={onClose}
      title={t("resellerConsole.deliverDialog.title")}
      description={t(
        code.delivery_mode === "controlled"
          ? "resellerConsole.deliverDialog.controlledHint"
          : "resellerConsole.deliverDialog.openHint",
      )}
      onSubmit={send}
      footer={
        <Button type="submit" busy={delivery.busy} disabled={!canEmailDelivery}>
          {t("resellerConsole.deliverDialog.submit")}
        </Button>
      }
    >
      <div className="flex flex-col gap-4">
        <CodeLabel code={code} />
        {canEmailDelivery ? (
          <Field label={t("resellerConsole.deliverDialog.emailLabel")}>
            <Input
              type="email"
              autoComplete="off"
              disabled={delivery.busy}
              value={address}
              onChange={(event) => setAddress(event.target.value)}
            />
          </Field>
        ) : (
          <Alert variant="destructive">{t("resellerConsole.deliverDialog.emailDisabled")}</Alert>
        )}
      </div>
    </Dialog>
  );
}
