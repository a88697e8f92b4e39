/*
 * Lists store gifts under a status filter and offers to revoke the pending ones. AdminGifts holds
 * the chosen status and builds the query from it; the query goes to FilteredList for its load
 * state and its rows go to the table. Revoking acts on the card beneath the gift, not on the
 * gift's own id, and a reason must be given before anything is sent.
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
import { adminGiftsQuery, cardWrite, type AdminStoreGift } from "../api/entitlements";
import { FilteredList } from "./FilteredList";
import { storeProductTypeLabel } from "./storeLabels";

/**
 * Serves both as the filter's options, in this order, and as the source of the badge labels.
 * FilteredList puts the "all" choice in front, so it does not belong here.
 */
const GIFT_STATUSES = [
  { value: "pending", label: "待领取" },
  { value: "claimed", label: "已领取" },
  { value: "cancelled", label: "已取消" },
  { value: "expired", label: "已过期" },
  { value: "revoked", label: "已撤销" },
];

/** A gift goes with its card. */
function RevokeButton({ gift, assetId }: { gift: AdminStoreGift; assetId: string }) {
  // Either email can be absent, and the question then shows a dash in its place.
  const { gifter_email, target_email } = gift;
  const revocation = useAction(cardWrite, {
    done: "已撤销赠送及卡券",
    failed: messageFirst("撤销失败"),
  });
  const revoke = () => {
    const reason = askReason(
      `撤销该赠送及底层卡券（${gifter_email ?? "—"} → ${target_email ?? "—"}）？请输入撤销原因：`,
    );
    // An empty or dismissed question ends here without a write. The assetId comes as its own prop
    // because the caller has already ruled out a gift without a card, which the gift's type alone
    // does not tell.
    if (reason) revocation.run({ action: "revokeAsset", asset_id: assetId, reason });
  };
  return (
    <Button
      variant="outline"
      size="sm"
      className="text-destructive"
      busy={revocation.busy}
      onClick={revoke}
    >
      撤销
    </Button>
  );
}

const COLUMNS: readonly Column<AdminStoreGift>[] = [
  {
    title: "赠送者",
    className: "min-w-32 wrap-anywhere",
    cell: ({ gifter_email, gifter_display_name }) => (
      <>
        <Breakable text={gifter_email} />
        {gifter_display_name && (
          <span className="text-muted-foreground">{`（${gifter_display_name}）`}</span>
        )}
      </>
    ),
  },
  {
    title: "接收邮箱",
    className: "min-w-32 wrap-anywhere",
    // Both emails are shown when someone other than the addressee claimed the gift. The comparison
    // ignores case, so "Ann" and "ann" count as one person. With no target email but a known
    // claimer, the text is a dash, an arrow and the claimer.
    cell: ({ target_email, claimed_by_email }) => (
      <Breakable
        text={
          claimed_by_email && claimed_by_email.toLowerCase() !== target_email?.toLowerCase()
            ? `${target_email ?? "—"} → ${claimed_by_email}`
            : target_email
        }
      />
    ),
  },
  {
    title: "卡券",
    // The first 12 characters of the card's id are enough to recognise it in a narrow cell. A gift
    // without a card shows its type alone.
    cell: ({ benefit_type, asset_id }) => (
      <>
        {storeProductTypeLabel(benefit_type)}
        {asset_id && (
          <span className="ml-2 font-mono text-xs text-muted-foreground">
            {`${asset_id.slice(0, 12)}…`}
          </span>
        )}
      </>
    ),
  },
  {
    title: "状态",
    // A status that is not in the list is shown as it came, so a new one from the backend still
    // reads as something.
    cell: ({ status }) => (
      <Badge variant={status === "claimed" ? "default" : "outline"}>
        {GIFT_STATUSES.find(({ value }) => value === status)?.label ?? status}
      </Badge>
    ),
  },
  { title: "链接有效期至", cell: (row) => formatAdminLocaleTime(row.token_expires_at) },
  { title: "创建时间", cell: (row) => formatAdminLocaleTime(row.created_at) },
  {
    title: "操作",
    // Both conditions must hold: the gift is still pending and it has a card to revoke. The second
    // check also narrows asset_id to a string for the button. In other rows the cell stays empty.
    cell: (gift) =>
      gift.status === "pending" &&
      gift.asset_id && <RevokeButton gift={gift} assetId={gift.asset_id} />,
  },
];

const rowKey = ({ id }: AdminStoreGift) => id;

export function AdminGifts() {
  // "all" is the value of the extra option in FilteredList, so the select starts on a choice that
  // exists.
  const [status, setStatus] = useState("all");
  const query = useQuery(adminGiftsQuery(status));
  return (
    <FilteredList
      title="赠送记录"
      statuses={GIFT_STATUSES}
      {...{ status, query }}
      onStatus={setStatus}
    >
      <DataTable
        columns={COLUMNS}
        rows={query.data}
        rowKey={rowKey}
        empty="还没有赠送记录"
        frame="max-h-[70dvh]"
      />
      <p className="text-sm text-muted-foreground">
        撤销操作会连同底层卡券一起撤销（进行中的赠送领取链接立即失效）。仅撤销赠送、保留卡券请让赠送者自行取消。
      </p>
    </FilteredList>
  );
}
