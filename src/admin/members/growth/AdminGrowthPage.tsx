/*
 * Shows the daily growth tasks for editing and, below them, the invitations next to a list of
 * addresses with several registrations. Task cells save themselves, each sending the task code and
 * the one field that changed. Both invitation tables are fed by a single query result, while the
 * tasks have their own, so either half can load or fail without the other. An invitation can be
 * rejected from its row after a reason has been entered.
 */
import { useQuery } from "@tanstack/react-query";
import { askReason } from "@/admin/kit/askReason";
import { Breakable } from "@/admin/kit/Breakable";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { InlineEditCell } from "@/admin/kit/InlineEditCell";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { TogglePill } from "@/admin/kit/TogglePill";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { SectionHead } from "@/ui/SectionHead";
import {
  growthTasksQuery,
  growthTaskWrite,
  referralRejection,
  referralsQuery,
  type GrowthTaskDefinition,
  type IpCluster,
  type ReferralRecord,
} from "../api/growth";

const code = "font-mono text-xs";

const TASK_COLUMNS: readonly Column<GrowthTaskDefinition>[] = [
  {
    title: "任务",
    // The code identifies the task and is sent unchanged beside the new name. The cast only
    // narrows the type for the compiler and checks nothing at run time; a null goes through as
    // null.
    cell: ({ task_code, task_name }) => (
      <InlineEditCell
        label={`任务：${task_code}`}
        placeholder=""
        className="w-40"
        value={task_name}
        write={growthTaskWrite}
        input={(value) => ({ task_code, task_name: value as string | null })}
      />
    ),
  },
  { title: "编码", cell: ({ task_code }) => task_code, className: code },
  {
    title: "目标值",
    // Edited as a number through the numeric prop, whose text is the message for input that isn't
    // one. As with the name, null is passed on rather than turned into 0.
    cell: ({ task_code, target_value }) => (
      <InlineEditCell
        label={`目标值：${task_code}`}
        numeric="请输入数字"
        placeholder=""
        className="w-16"
        value={target_value}
        write={growthTaskWrite}
        input={(value) => ({ task_code, target_value: value as number | null })}
      />
    ),
  },
  { title: "奖励规则", cell: ({ rule_code }) => rule_code || "—", className: code },
  {
    title: "规则状态",
    // The order of the tests matters: a task without a rule code must be caught first, or it would
    // be reported as having a disabled rule. A task with an active rule of amount 20 shows "启用 ·
    // 20 分", and a missing amount counts as 0. Nothing is edited here, since the page's
    // description sends the reader to the reward rules for amounts.
    cell: ({ rule_code, rule_active, rule_amount }) => {
      if (!rule_code) return <span className="text-muted-foreground">无规则</span>;
      if (!rule_active) return <Badge variant="outline">规则未启用</Badge>;
      return <Badge variant="default">{`启用 · ${rule_amount ?? 0} 分`}</Badge>;
    },
  },
  {
    title: "任务启用",
    // A missing flag is treated as off, because only an explicit true switches the pill on.
    cell: ({ task_code, is_active }) => (
      <TogglePill
        label={`任务启用：${task_code}`}
        value={is_active === true}
        yes="已启用"
        no="已停用"
        failed={messageFirst("切换失败")}
        write={growthTaskWrite}
        input={(on) => ({ task_code, is_active: on })}
      />
    ),
  },
];

const REFERRAL_STATUS_TONES = {
  registered: "muted",
  qualified: "secondary",
  rejected: "destructive",
} as const;

/**
 * Statuses outside the table get "outline", so a new one from the server still draws a badge. The
 * own-property test also keeps names found on every object, such as "toString", from being taken
 * for a tone.
 */
const toneOf = (status: string) =>
  Object.hasOwn(REFERRAL_STATUS_TONES, status)
    ? REFERRAL_STATUS_TONES[status as keyof typeof REFERRAL_STATUS_TONES]
    : "outline";

/**
 * A component of its own, so each row has its own action and only the button that was pressed
 * turns busy.
 */
function RejectButton({ id }: { id: string }) {
  const rejection = useAction(referralRejection, {
    done: "已拒绝",
    failed: messageFirst("操作失败"),
  });
  const reject = () => {
    // Without a reason, whether the prompt was left empty or gave nothing back, no request is
    // made.
    const reason = askReason("拒绝原因（必填，将写入风控标记）：");
    if (reason) rejection.run({ referral_id: id, reason });
  };
  return (
    <Button
      variant="outline"
      size="sm"
      className="text-destructive"
      busy={rejection.busy}
      onClick={reject}
    >
      拒绝
    </Button>
  );
}

const REFERRAL_COLUMNS: readonly Column<ReferralRecord>[] = [
  { title: "邀请人", cell: ({ inviter_email }) => <Breakable text={inviter_email} /> },
  { title: "被邀请人", cell: ({ invitee_email }) => <Breakable text={invitee_email} /> },
  { title: "状态", cell: ({ status }) => <Badge variant={toneOf(status)}>{status}</Badge> },
  {
    title: "邮箱验证",
    // Anything but the exact word "verified", a missing value included, shows a dash.
    cell: ({ invitee_verification }) => (invitee_verification === "verified" ? "✓" : "—"),
  },
  { title: "注册 IP", cell: ({ register_ip }) => register_ip || "—", className: code },
  {
    title: "注册时间",
    cell: ({ created_at }) => formatAdminLocaleTime(created_at),
    className: "whitespace-nowrap",
  },
  {
    title: "操作",
    stays: "right-0",
    // Offered for registered and qualified invitations alone; for a rejected or unknown status the
    // expression is false, which React draws as nothing.
    cell: ({ id, status }) =>
      ["registered", "qualified"].includes(status) && <RejectButton id={id} />,
  },
];

const CLUSTER_COLUMNS: readonly Column<IpCluster>[] = [
  { title: "IP", cell: ({ register_ip }) => register_ip, className: code },
  {
    title: "注册数",
    align: "right",
    cell: ({ registrations }) => registrations,
    className: "font-semibold text-destructive",
  },
];

const taskKey = ({ task_code }: GrowthTaskDefinition) => task_code;
const referralKey = ({ id }: ReferralRecord) => id;
/**
 * Relies on an address occurring in one cluster only, as two rows with the same key would confuse
 * React.
 */
const clusterKey = ({ register_ip }: IpCluster) => register_ip;

export default function AdminGrowthPage() {
  // Queried once and handed to both sections below, so the records and the clusters come from the
  // same answer. Each list falls back to an empty one if the answer leaves it out, which brings up
  // the table's empty text.
  const invitations = useQuery(referralsQuery());
  return (
    <Page
      width="full"
      title="增长任务与邀请"
      description={'每日任务目标在此配置；奖励数量与启停在"奖励规则"页配置。邀请风控在下方查看。'}
    >
      <div className="space-y-6">
        <section className="space-y-3">
          <SectionHead title="每日任务定义" />
          <Loaded query={useQuery(growthTasksQuery())} failed={messageFirst("加载失败")}>
            {(tasks) => <DataTable columns={TASK_COLUMNS} rows={tasks} rowKey={taskKey} />}
          </Loaded>
        </section>
        <div className="grid gap-6 xl:grid-cols-3">
          <section className="min-w-0 space-y-3 xl:col-span-2">
            <SectionHead title="邀请记录" />
            <Loaded query={invitations} failed={messageFirst("加载失败")}>
              {({ referrals = [] }) => (
                <DataTable
                  columns={REFERRAL_COLUMNS}
                  rows={referrals}
                  rowKey={referralKey}
                  empty="还没有邀请记录"
                  // On a small window what follows would run away from whoever scrolls to it.
                  frame="max-h-[70dvh]"
                />
              )}
            </Loaded>
          </section>
          <section className="min-w-0 space-y-3">
            <SectionHead title="同 IP 多次注册" />
            <Loaded query={invitations} failed={messageFirst("加载失败")}>
              {({ ip_clusters = [] }) => (
                <DataTable
                  columns={CLUSTER_COLUMNS}
                  rows={ip_clusters}
                  rowKey={clusterKey}
                  empty="无异常"
                />
              )}
            </Loaded>
          </section>
        </div>
      </div>
    </Page>
  );
}
