/*
 * Lists the card assets under a status filter, with the buttons that each card's state allows. One
 * table of statuses supplies both the badge styles and the filter options, while movesOf turns a
 * card's status and type into its possible moves. A chosen move ends in cardWrite with the action
 * and the card's id, after a question for the reason if the move has one.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { askReason } from "@/admin/kit/askReason";
import { Breakable } from "@/admin/kit/Breakable";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { cardAssetsQuery, cardWrite, type CardAction, type CardAsset } from "../api/entitlements";
import { FilteredList } from "./FilteredList";
import { isMembershipType, storeProductTypeLabel } from "./storeLabels";

/**
 * The order of the keys is the order of the filter options. A status added here gets a badge and
 * an option at once, but no buttons until movesOf knows it too.
 */
const CARD_ASSET_STATUS_STYLES = {
  available: "default",
  gift_pending: "warning",
  claimed: "info",
  redeemed: "muted",
  expired: "muted",
  frozen: "destructive",
  revoked: "destructive",
} as const;

/**
 * Object.hasOwn keeps inherited names such as "constructor" from passing as a status. Null, empty
 * and unknown statuses fall back to the outline style.
 */
const styleOf = (status: string | null | undefined) =>
  status && Object.hasOwn(CARD_ASSET_STATUS_STYLES, status)
    ? CARD_ASSET_STATUS_STYLES[status as keyof typeof CARD_ASSET_STATUS_STYLES]
    : "outline";

/**
 * The label is the raw status, the same text that the badges in the table show, so an option can
 * be matched with its rows.
 */
const STATUSES = Object.keys(CARD_ASSET_STATUS_STYLES).map((value) => ({ value, label: value }));

interface CardMove {
  label: string;
  action: CardAction;
  /** Asks for the reason. */
  question?: string;
}

const HELD: readonly CardMove[] = [
  { label: "冻结", action: "freezeAsset", question: "冻结原因（必填）：" },
  { label: "撤销", action: "revokeAsset", question: "撤销原因（必填）：" },
];
/**
 * Without a question, unfreezing is sent at once and carries no reason.
 */
const FROZEN: readonly CardMove[] = [{ label: "解冻", action: "unfreezeAsset" }];
const ACTIVATED: readonly CardMove[] = [
  {
    label: "撤销会员",
    action: "revokeMembershipEntitlement",
    question: "撤销已激活会员的原因（人工审核结论，必填）：",
  },
];

/**
 * A null status becomes "", which matches nothing. Cards not yet used can be frozen or revoked,
 * and frozen ones must be unfrozen before they can be revoked from here. Once a membership card is
 * redeemed, the move left is to revoke the membership it gave. Expired and revoked cards get no
 * buttons, and neither do redeemed cards of other types.
 */
function movesOf({ status, benefit_type }: CardAsset): readonly CardMove[] {
  if (["available", "gift_pending", "claimed"].includes(status ?? "")) return HELD;
  if (status === "frozen") return FROZEN;
  return status === "redeemed" && isMembershipType(benefit_type) ? ACTIVATED : [];
}

function CardActions({ card }: { card: CardAsset }) {
  // One action is shared by all buttons of a card: while it runs they are all disabled, and
  // busyWith tells which of them shows as busy.
  const change = useAction(cardWrite, { done: "操作完成", failed: messageFirst("操作失败") });
  const start = ({ action, question }: CardMove) => {
    if (!question) return change.run({ action, asset_id: card.id });
    // A question without an answer stops the move, so a move that has a question is never sent
    // with an empty reason.
    const reason = askReason(question);
    return reason && change.run({ action, asset_id: card.id, reason });
  };
  // The action can serve as the key because no list of moves holds the same action twice. Its name
  // also decides the red text: both revoking actions start with "revoke".
  return (
    <span className="flex gap-2">
      {movesOf(card).map((move) => (
        <Button
          key={move.action}
          variant="outline"
          size="sm"
          // In a filtered list, the next card comes under the finger.
          once
          className={move.action.startsWith("revoke") ? "text-destructive" : ""}
          busy={change.busyWith?.action === move.action}
          disabled={change.busy}
          onClick={() => start(move)}
        >
          {move.label}
        </Button>
      ))}
    </span>
  );
}

const COLUMNS: readonly Column<CardAsset>[] = [
  {
    title: "脱敏码",
    cell: ({ code_prefix }) => code_prefix,
    className: "font-mono text-xs whitespace-nowrap",
  },
  {
    title: "类型",
    className: "whitespace-nowrap",
    cell: ({ benefit_type }) => storeProductTypeLabel(benefit_type),
  },
  { title: "来源", cell: ({ source_type }) => <Badge variant="outline">{source_type}</Badge> },
  {
    title: "持有人",
    cell: ({ current_holder_email }) => <Breakable text={current_holder_email} />,
    className: "min-w-32 wrap-anywhere",
  },
  {
    title: "绑定邮箱",
    cell: ({ bound_email }) => <Breakable text={bound_email || "—"} />,
    className: "min-w-32 wrap-anywhere",
  },
  { title: "状态", cell: ({ status }) => <Badge variant={styleOf(status)}>{status}</Badge> },
  {
    title: "到期",
    cell: ({ expires_at }) => formatAdminLocaleTime(expires_at),
    className: "whitespace-nowrap",
  },
  { title: "操作", cell: (card) => <CardActions card={card} /> },
];

const rowKey = ({ id }: CardAsset) => id;

export function CardAssets() {
  const [status, setStatus] = useState("all");
  // The query follows the status, so a new choice in the filter asks for another list instead of
  // sifting the loaded rows.
  const query = useQuery(cardAssetsQuery(status));
  return (
    <FilteredList title="卡券资产" statuses={STATUSES} {...{ status, query }} onStatus={setStatus}>
      <DataTable
        columns={COLUMNS}
        rows={query.data}
        rowKey={rowKey}
        empty="无"
        frame="max-h-[70dvh]"
      />
    </FilteredList>
  );
}
