/*
 * Lists email plans, creates new ones and executes them, with the figures of the chosen plan
 * beside the table. Choosing, creating or executing a plan sets `chosen`, which is then looked up
 * by identity in the latest list. Execution is guarded in several ways, since a repeated run could
 * mail people twice: a time lock in the button, a busy state that holds for all rows, and a
 * warning when a request got no answer. Which plan is running is read from React Query's mutation
 * cache and so does not depend on this component staying mounted.
 */
import { useMutationState, useQuery } from "@tanstack/react-query";
import { useMemo, useRef, useState, type MouseEvent } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { isUnanswered } from "@/api/serviceError";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button, type ButtonProps } from "@/ui/Button";
import { SectionHead } from "@/ui/SectionHead";
import { PageSpinner } from "@/ui/Spinner";
import { emailPlansQuery, planCreation, planExecution } from "../api/adminEmail";
import type { EmailPlan } from "../api/readEmail";
import { BESIDE_TABLE } from "../besideColumn";
import { EmailActionUnavailableAlert } from "../EmailActionUnavailableAlert";
import { EMPTY_PLAN, PlanForm } from "./PlanForm";
import { PlanStats } from "./PlanStats";

/** Longer than elsewhere: nobody mails the same people twice within it on purpose. */
const SECOND_THOUGHT_MS = 2000;

/** A quick backend is done before the second press comes, and everyone would get a second mail. */
function ExecuteButton({ onExecute, ...props }: ButtonProps & { onExecute: () => void }) {
  // Minus infinity lets the first press through, whatever its time. A ref keeps the time between
  // renders and does not cause one.
  const lastRun = useRef(-Infinity);
  const execute = ({ timeStamp }: MouseEvent) => {
    // After a run at 5000, a press at 6500 is dropped, being 1500 later, and one at 7000 passes. A
    // dropped press does not move `lastRun`, so pressing on and on cannot prolong the lock.
    if (timeStamp - lastRun.current < SECOND_THOUGHT_MS) return;
    lastRun.current = timeStamp;
    onExecute();
  };
  // `onClick` comes after the spread, so no handler among the props can replace the guarded one.
  return (
    <Button variant="outline" size="sm" once {...props} onClick={execute}>
      执行
    </Button>
  );
}

interface RowActions {
  onSelect: (plan: EmailPlan) => void;
  onExecute: (plan: EmailPlan) => void;
  /** The plan that is being executed. */
  running: string | undefined;
  /**
   * Holds back execution in all rows, while a plan is being executed and also while one is being
   * created.
   */
  isBusy: boolean;
}

const planColumns = ({ onSelect, onExecute, running, isBusy }: RowActions): Column<EmailPlan>[] => [
  {
    title: "Plan",
    cell: (plan) => (
      <button
        type="button"
        className="min-w-32 text-left wrap-anywhere whitespace-normal!"
        onClick={() => onSelect(plan)}
      >
        <span className="block font-medium">{plan.title}</span>
        <span className="block font-mono text-xs text-muted-foreground">{plan.key}</span>
        <span className="block text-xs text-muted-foreground">
          {`template: ${plan.template || "—"}`}
        </span>
      </button>
    ),
  },
  { title: "Type", cell: ({ type }) => <Badge variant="outline">{type}</Badge> },
  {
    title: "Schedule",
    cell: ({ schedule, scheduled }) => (
      <>
        {schedule}
        <span className="block text-xs whitespace-nowrap text-muted-foreground">
          {formatAdminLocaleTime(scheduled)}
        </span>
      </>
    ),
  },
  {
    title: "Stats",
    className: "whitespace-nowrap",
    cell: ({ stats }) => (
      <>
        {`${stats.sent}/${stats.recipients} sent`}
        <span className="block text-xs text-muted-foreground">{`${stats.failed} failed`}</span>
      </>
    ),
  },
  {
    title: "操作",
    stays: "right-0",
    // `busy` marks the one row whose plan is running, while `disabled` applies to the execute
    // button of every row. Looking at a plan stays possible throughout.
    cell: (plan) => (
      <span className="flex gap-2">
        <Button variant="outline" size="sm" onClick={() => onSelect(plan)}>
          查看
        </Button>
        <ExecuteButton
          busy={running === plan.identity}
          disabled={isBusy}
          onExecute={() => onExecute(plan)}
        />
      </span>
    ),
  },
];

const rowKey = ({ identity }: EmailPlan) => identity;

/**
 * Keeps a refusal apart from silence. Without an answer the run may have begun, so a warning to
 * look at the recent runs follows the reason. A closing 。 is cut off first, as the warning brings
 * its own: 超时。 becomes 超时。Plan 可能已经开始执行 and not 超时。。
 */
function executionFailure(error: Error): string {
  const reason = messageFirst("Plan 执行失败")(error);
  return isUnanswered(error)
    ? `${reason.replace(/。$/, "")}。Plan 可能已经开始执行，请先查看最近 Plan Runs，以免重复发送`
    : reason;
}

export function EmailPlansTab() {
  const { data: plans, isPending, error, refetch } = useQuery(emailPlansQuery());
  const [isCreating, setCreating] = useState(false);
  // The draft lives here and not in the form, so closing the form keeps what was typed.
  const [entry, setEntry] = useState(EMPTY_PLAN);
  // Holds the whole plan and not just its identity, so one that is not in the loaded list, such as
  // a plan just created, can still be shown.
  const [chosen, setChosen] = useState<EmailPlan | null>(null);
  const { run } = useAction(planExecution, {
    // A run id of r7 adds （Run r7） to the message; an empty one adds nothing.
    done: (runId) => `Plan 已提交执行${runId && `（Run ${runId}）`}`,
    failed: executionFailure,
    onDone: (_runId, plan) => setChosen(plan),
    onFailed: (error, plan) => {
      // Its runs tell whether it has begun.
      if (isUnanswered(error)) setChosen(plan);
      return false;
    },
  });
  // Also one that was begun before the tab was left.
  const [running] = useMutationState({
    filters: { mutationKey: planExecution.mutationKey, status: "pending" },
    // The cache does not know the type of the variables. The cast holds only while `planExecution`
    // is run with a whole plan. With nothing pending the array is empty and `running` is
    // undefined.
    select: ({ state }) => (state.variables as EmailPlan).identity,
  });
  // Here, and not in the form: closed and opened again, that would offer to create the plan once more.
  const creation = useAction(planCreation, {
    done: "Email Plan 已创建",
    failed: messageFirst("Email Plan 创建失败"),
    // Only a success empties and closes the form and then chooses the new plan. After a failure
    // the entry stays as it was, ready for another try.
    onDone: (plan) => {
      setEntry(EMPTY_PLAN);
      setCreating(false);
      setChosen(plan);
    },
  });
  // Compared with undefined and not tested for truth, so even an empty identity would count as
  // running.
  const isBusy = running !== undefined || creation.busy;
  // The cells close over `running` and `isBusy`. Both belong in the dependencies, or the buttons
  // would keep the state they had when the columns were built.
  const columns = useMemo(
    () =>
      planColumns({
        onSelect: setChosen,
        // A plan without a `ref` brings an error message and no request; it can still be looked
        // at.
        onExecute: (plan) => (plan.ref ? run(plan) : void say("error", "该 Plan 缺少可执行 ID")),
        running,
        isBusy,
      }),
    [run, running, isBusy],
  );
  // Its counts change while it is looked at.
  const selected = plans?.find(({ identity }) => identity === chosen?.identity) ?? chosen;

  // When a reload fails, the plans from the earlier load stay: the alert stands above them, and
  // the table can still be used. The spinner shows only before the first result or failure.
  return (
    <div className="space-y-5">
      <SectionHead
        title="Email Plans"
        description="Broadcast 与 Activation Code 共用同一 Plan → Outbox 链路；周期字段和 Report Generator 插槽已预留。"
        actions={
          <Button
            variant={isCreating ? "outline" : "default"}
            aria-expanded={isCreating}
            onClick={() => setCreating(!isCreating)}
          >
            {isCreating ? "收起创建" : "创建 Plan"}
          </Button>
        }
      />
      {isCreating && (
        <PlanForm
          entry={entry}
          onChange={setEntry}
          disabled={running !== undefined}
          isSaving={creation.busy}
          onCreate={creation.run}
        />
      )}
      {isPending ? (
        <PageSpinner label="正在读取 Plans…" className="min-h-60" />
      ) : (
        <>
          {error && (
            <EmailActionUnavailableAlert action="listPlans" error={error} onRetry={refetch} />
          )}
          <div className="grid items-start gap-6 lg:grid-cols-[minmax(0,1fr)_18rem] xl:grid-cols-[minmax(0,1fr)_22rem]">
            <section className="min-w-0 space-y-3">
              <SectionHead title="Plans" actions={plans && <Badge>{plans.length}</Badge>} />
              <DataTable
                frame={BESIDE_TABLE}
                columns={columns}
                rows={plans}
                rowKey={rowKey}
                selected={selected?.identity}
                empty="暂无 Email Plan"
              />
            </section>
            <PlanStats plan={selected} />
          </div>
        </>
      )}
    </div>
  );
}
