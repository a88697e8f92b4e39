/*
 * Manages the addresses that are to get no mail: a form adds one by hand, a table lists them with
 * reason and source, and a button in the row releases one. The list comes from a query, while
 * adding and releasing are separate actions with their own messages. The form keeps its text until
 * an addition succeeds, so a failed one can be sent again without typing.
 */
import { useQuery } from "@tanstack/react-query";
import { useState, type FormEvent } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { singly } from "@/ui/doublePress";
import { Input } from "@/ui/Input";
import { Loaded } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { Spinner } from "@/ui/Spinner";
import {
  suppressionCreation,
  suppressionRemoval,
  suppressionsQuery,
  type EmailSuppression,
} from "../api/outgoingMail";

const SUPPRESSION_REASON_LABELS = new Map([
  ["bounce", "退信"],
  ["spam", "投诉"],
  ["manual", "手动"],
]);

/**
 * Has its own action in each row, so releasing one address does not show the other buttons as
 * busy.
 */
function ReleaseButton({ recipient_email }: EmailSuppression) {
  const removal = useAction(suppressionRemoval, {
    done: "已解除抑制",
    failed: messageFirst("解除失败"),
  });
  return (
    <Button
      variant="outline"
      size="sm"
      once
      busy={removal.busy}
      // The next address soon stands in its place.
      onClick={singly(() => removal.run(recipient_email))}
    >
      解除
    </Button>
  );
}

const COLUMNS: readonly Column<EmailSuppression>[] = [
  { title: "收件人", cell: ({ recipient_email }) => recipient_email },
  {
    title: "原因",
    // An entry made by hand looks neutral; any other reason, even a missing one, is marked as
    // destructive. "spam" shows as 投诉, and a reason without a label is shown as it came.
    cell: ({ reason }) => (
      <Badge variant={reason === "manual" ? "outline" : "destructive"}>
        {SUPPRESSION_REASON_LABELS.get(reason ?? "") ?? reason}
      </Badge>
    ),
  },
  { title: "来源事件", cell: ({ source_event_id }) => source_event_id || "—" },
  { title: "加入时间", cell: ({ created_at }) => formatAdminLocaleTime(created_at) },
  { title: "操作", cell: (entry) => <ReleaseButton {...entry} /> },
];

/**
 * The address is what identifies an entry: a release sends it too, and no separate id is used.
 */
const rowKey = ({ recipient_email }: EmailSuppression) => recipient_email;

export function Suppressions() {
  const suppressions = useQuery(suppressionsQuery());
  const [address, setAddress] = useState("");
  // `sent` is the trimmed address. The updater reads the text as it stands when the reply comes:
  // if it still trims to what was sent, the field is emptied, and otherwise it is left alone.
  const creation = useAction(suppressionCreation, {
    done: "已加入抑制名单",
    failed: messageFirst("添加失败"),
    // The next one may have been typed since.
    onDone: (_reply, sent) => setAddress((text) => (text.trim() === sent ? "" : text)),
  });
  // Without `preventDefault` the browser would submit the form itself and load the page anew.
  // Spaces around the address are cut off here; a field with nothing but spaces disables the
  // submit button.
  const add = (event: FormEvent) => {
    event.preventDefault();
    creation.run(address.trim());
  };
  return (
    <section className="space-y-3">
      <SectionHead
        title="发送抑制名单"
        description="退信（bounce）与投诉（spam）事件自动加入；名单内地址的排队邮件在发送时被取消，不会真正发出。解除后恢复正常发送。"
      />
      <form onSubmit={add} className="flex max-w-lg gap-2.5">
        <Input
          type="email"
          aria-label="邮箱地址"
          autoComplete="off"
          placeholder="邮箱地址"
          value={address}
          onChange={({ target }) => setAddress(target.value)}
        />
        <Button type="submit" variant="outline" busy={creation.busy} disabled={!address.trim()}>
          手动抑制
        </Button>
      </form>
      <Loaded query={suppressions} waiting={<Spinner />} failed={messageFirst("加载失败")}>
        {(rows) => (
          <DataTable
            columns={COLUMNS}
            rows={rows}
            rowKey={rowKey}
            empty="抑制名单为空"
            frame="max-h-[70dvh]"
          />
        )}
      </Loaded>
    </section>
  );
}
