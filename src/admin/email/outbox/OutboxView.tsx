/*
 * Shows the queue of outgoing mail with the controls that act on it: the switch for sending, a
 * sweep by hand, a retry for mail that has failed for good, and the list of suppressed addresses.
 * The chosen status goes into the outbox query, whose rows fill the table. A press in a row puts
 * that mail into state, and the dialog is mounted for as long as it stays there. The switch, the
 * sweep and the retry each go through an action of their own.
 */
import { useQuery } from "@tanstack/react-query";
import { useMemo, useState } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { PillButton } from "@/admin/kit/TogglePill";
import { featureFlagsQuery, featureFlagWrite } from "@/admin/members/api/points";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Loaded } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { Spinner } from "@/ui/Spinner";
import { emailRetry, outboxQuery, outboxSweep } from "../api/outgoingMail";
import type { OutboxEmail } from "../api/readEmail";
import { EmailDeliveryStatusBadge } from "../EmailDeliveryStatusBadge";
import type { ViewHead } from "../viewHead";
import { RenderedEmailDialog } from "./RenderedEmailDialog";
import { Suppressions } from "./Suppressions";

/**
 * The empty value asks for mail of any status. The others are sent to the query as they stand, so
 * they have to match the statuses the service knows; only the labels are free to change.
 */
const STATUSES = [
  { value: "", label: "全部状态" },
  { value: "queued", label: "排队中" },
  { value: "claimed", label: "发送中" },
  { value: "sent", label: "已发送" },
  { value: "permanently_failed", label: "永久失败" },
  { value: "cancelled", label: "已取消" },
];

const SENDING_FLAG = "email_sending_enabled";

/** The switch for all mail of the service. While it is off, mail waits in the queue. */
function SendingSwitch() {
  // The flags come as a whole list, of which just one is used here.
  const flags = useQuery(featureFlagsQuery());
  const change = useAction(featureFlagWrite, { failed: messageFirst("切换失败") });
  const failed = (error: Error) => `发送总开关：${messageFirst("加载失败")(error)}`;
  // Shown as off, an unknown state would let a press switch it on.
  return (
    <Loaded query={flags} waiting={<Spinner />} failed={failed}>
      {(known) => {
        // A flag that is missing from the list counts as off, and so does any value of `enabled`
        // other than true. The next press would then write true.
        const isOn = known.find(({ flag_code }) => flag_code === SENDING_FLAG)?.enabled === true;
        // A press writes the opposite of the state on show. While that write is under way the pill
        // is disabled, since a second press would work from the same old state and send the same
        // value again.
        return (
          <PillButton
            on={isOn}
            disabled={change.busy}
            onClick={() => change.run({ flag_code: SENDING_FLAG, enabled: !isOn })}
          >
            {`发送总开关：${isOn ? "已启用" : "已停用"}`}
          </PillButton>
        );
      }}
    </Loaded>
  );
}

/**
 * Starts a sweep of the queue at once and turns the reply into a message, which differs for a
 * sweep that ran and one that was skipped.
 */
function SweepButton() {
  const sweep = useAction(outboxSweep, {
    done: ({ skipped, reason, claimed, sent, failed, permanently_failed }) => {
      // With 5 claimed, 3 sent, 1 failed and 1 permanently failed, the text reads 认领 5，成功 3，重试
      // 1，永久失败 1. A count the reply leaves out shows as 0.
      if (!skipped) {
        return `扫描完成：认领 ${claimed ?? 0}，成功 ${sent ?? 0}，重试 ${failed ?? 0}，永久失败 ${permanently_failed ?? 0}`;
      }
      // A skipped sweep has not failed, but it has sent nothing either. Its reason goes out as an
      // info message, and null is returned in place of the text for success.
      void say("info", `未执行：${reason ?? ""}`);
      return null;
    },
    failed: messageFirst("扫描失败"),
  });
  return (
    // Each sweep costs mail that does not get through one of its tries.
    <Button once busy={sweep.busy} onClick={() => sweep.run()}>
      立即扫描发送
    </Button>
  );
}

/**
 * A component of its own, because a hook cannot be called from a cell in a loop of rows. Each
 * button thus has its own action and shows its own busy state.
 */
function RetryButton({ id }: { id: string }) {
  const retry = useAction(emailRetry, { done: "已重新排队", failed: messageFirst("操作失败") });
  return (
    <Button variant="outline" size="sm" once busy={retry.busy} onClick={() => retry.run(id)}>
      重试
    </Button>
  );
}

/** Cut to its cell; the whole text is its tooltip. */
const long = (text: string, className = "") => (
  <span title={text} className={`block max-w-44 truncate ${className}`}>
    {text || "—"}
  </span>
);

const time = (value: string) => (
  <span className="whitespace-nowrap">{formatAdminLocaleTime(value)}</span>
);

/**
 * Takes the handler as a parameter, so the columns can be defined outside the component and still
 * open its dialog.
 */
const outboxColumns = (onShow: (mail: OutboxEmail) => void): Column<OutboxEmail>[] => [
  { title: "类型", className: "font-mono text-xs", cell: ({ type }) => type },
  { title: "Subject", cell: ({ subject }) => long(subject) },
  { title: "收件人", cell: ({ recipient }) => recipient },
  { title: "状态", cell: ({ status }) => <EmailDeliveryStatusBadge status={status} /> },
  { title: "Provider", cell: ({ provider }) => long(provider) },
  { title: "Plan", cell: ({ plan }) => long(plan) },
  { title: "Template", cell: ({ template }) => long(template) },
  { title: "尝试次数", align: "right", cell: ({ attempts }) => attempts },
  { title: "Scheduled", cell: ({ due }) => time(due) },
  { title: "Sent", cell: ({ sent }) => time(sent) },
  { title: "最后错误", cell: ({ error }) => long(error, "text-destructive") },
  { title: "Provider Message ID", cell: ({ messageId }) => long(messageId) },
  { title: "创建时间", cell: ({ created }) => time(created) },
  {
    title: "操作",
    stays: "right-0",
    // Retry is offered only for mail that has failed for good. Mail in any other status, queued or
    // sent for example, gets just the button that opens it.
    cell: (mail) => (
      <span className="flex gap-2">
        <Button variant="outline" size="sm" onClick={() => onShow(mail)}>
          查看邮件
        </Button>
        {mail.status === "permanently_failed" && <RetryButton id={mail.id} />}
      </span>
    ),
  },
];

const rowKey = ({ id }: OutboxEmail) => id;

/** The queue of outgoing mail: a page of its own, and a part of the mail system's. */
export function OutboxView({ Head = SectionHead }: { Head?: ViewHead }) {
  const [status, setStatus] = useState("");
  // The mail whose dialog is open. Null takes the dialog down, so the next mail starts with a
  // freshly mounted one.
  const [shown, setShown] = useState<OutboxEmail | null>(null);
  // `setShown` never changes, so the table gets the same columns at each render.
  const columns = useMemo(() => outboxColumns(setShown), []);
  // Nothing is filtered afterwards: the table shows the rows just as the query brings them for
  // this status.
  const emails = useQuery(outboxQuery(status));
  return (
    <div className="space-y-6">
      <Head
        title="邮件发送"
        description="邮件 Outbox 队列。发送总开关关闭时，邮件正常排队但不会真正发出；Provider 配置在「Email Provider 管理」页维护。"
      />
      <div className="flex flex-wrap items-center gap-3">
        <SendingSwitch />
        <SweepButton />
        <Select
          aria-label="状态"
          className="w-40"
          options={STATUSES}
          value={status}
          onValueChange={setStatus}
        />
      </div>
      <Loaded query={emails} failed={messageFirst("加载失败")}>
        {(rows) => (
          <>
            {/* Under an old list, mail that has gone out since would be queued again. */}
            <LoadFailure query={emails} failed={messageFirst("加载失败")} />
            {/* A frame of its own: growing in the page, it would push what stands below out of reach. */}
            <DataTable
              frame="max-h-[70dvh]"
              columns={columns}
              rows={rows}
              rowKey={rowKey}
              empty="没有邮件记录"
            />
          </>
        )}
      </Loaded>
      <Suppressions />
      {shown && <RenderedEmailDialog mail={shown} onClose={() => setShown(null)} />}
    </div>
  );
}
