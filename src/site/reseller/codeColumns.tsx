import { Eye, Mail } from "lucide-react";
import { formatMinute } from "@/i18n/dates";
import type { Translate } from "@/i18n/I18nProvider";
import { composedKey } from "@/i18n/translate";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import type { ResellerCode } from "../api/resellerConsole";
import type { RecordColumn } from "./RecordTable";

interface CodeActions {
  canEmailDelivery: boolean;
  onDeliver: (code: ResellerCode) => void;
  onView: (code: ResellerCode) => void;
}

const STATUS_TONES: Readonly<Record<string, "info" | "success" | "muted" | "warning">> = {
  available: "info",
  assigned: "success",
  frozen: "warning",
};

const DELIVERABLE = ["available", "assigned"];
const VIEWABLE = [...DELIVERABLE, "redeemed"];

/** An address, and what is known about it below. */
function Recipient({ email, remark }: { email: string; remark: string }) {
  return (
    <div className="min-w-0 wrap-anywhere">
      {email}
      <p className="text-xs text-muted-foreground">{remark}</p>
    </div>
  );
}

export const codeColumns = (
  t: Translate,
  { canEmailDelivery, onDeliver, onView }: CodeActions,
): readonly RecordColumn<ResellerCode>[] => [
  {
    title: t("resellerConsole.codes.columns.createdAt"),
    cell: ({ created_at }) => formatMinute(created_at),
    className: "max-md:order-5 max-md:col-span-2 md:min-w-27 xl:whitespace-nowrap",
    isNamedOnPhone: true,
  },
  {
    title: t("resellerConsole.codes.columns.product"),
    cell: ({ product_name }) => product_name || "—",
    className: "md:min-w-24 max-md:order-1 max-md:font-medium",
  },
  {
    title: t("resellerConsole.codes.columns.prefix"),
    cell: ({ code_prefix }) => code_prefix && <code className="font-mono">{code_prefix}…</code>,
    className: "whitespace-nowrap max-md:order-3",
  },
  {
    title: t("resellerConsole.codes.columns.mode"),
    cell: ({ delivery_mode }) =>
      delivery_mode === "open" ? (
        <Badge>{t("resellerConsole.deliveryMode.open")}</Badge>
      ) : (
        <Badge variant="outline">{t("resellerConsole.deliveryMode.controlled")}</Badge>
      ),
    className: "max-md:order-4 max-md:justify-self-end",
  },
  {
    title: t("resellerConsole.codes.columns.status"),
    cell: ({ status }) => (
      <Badge variant={STATUS_TONES[status] ?? "muted"}>
        {t(composedKey("resellerConsole.codeStatus.", status))}
      </Badge>
    ),
    className: "max-md:order-2 max-md:justify-self-end",
  },
  {
    title: t("resellerConsole.codes.columns.delivery"),
    cell: ({ delivery_email, delivery_status, delivered_at }) => {
      if (!delivery_email) return null;
      const status = composedKey("resellerConsole.deliveryStatus.", delivery_status || "pending");
      const remark = [t(status), delivered_at && formatMinute(delivered_at)];
      return <Recipient email={delivery_email} remark={remark.filter(Boolean).join(" · ")} />;
    },
    className: "md:min-w-30 xl:min-w-45 max-md:order-6 max-md:col-span-2",
    isNamedOnPhone: true,
  },
  {
    title: t("resellerConsole.codes.columns.redemption"),
    cell: ({ redeemed_by_email, redeemed_at }) =>
      redeemed_by_email ? (
        <Recipient email={redeemed_by_email} remark={formatMinute(redeemed_at)} />
      ) : null,
    className: "md:min-w-30 xl:min-w-45 max-md:order-7 max-md:col-span-2",
    isNamedOnPhone: true,
  },
  {
    title: t("resellerConsole.codes.columns.actions"),
    cell: (code) => {
      const canView = code.delivery_mode === "open" && VIEWABLE.includes(code.status);
      const canDeliver = DELIVERABLE.includes(code.status);
      if (!canView && !canDeliver) return null;
      return (
        <div className="flex flex-wrap gap-2">
          {canDeliver && (
            <Button
              variant="outline"
              size="sm"
              disabled={!canEmailDelivery}
              onClick={() => onDeliver(code)}
            >
              <Mail aria-hidden />
              {t("resellerConsole.codes.deliverButton")}
            </Button>
          )}
          {canView && (
            <Button variant="outline" size="sm" onClick={() => onView(code)}>
              <Eye aria-hidden />
              {t("resellerConsole.codes.viewButton")}
            </Button>
          )}
        </div>
      );
    },
    stays: true,
    className: "max-md:order-8 max-md:col-span-2 max-md:mt-2",
  },
];
