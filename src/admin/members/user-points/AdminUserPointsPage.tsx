/*
 * Looks up one user by e-mail and shows balances, grants, consumption, ledger and past
 * adjustments, with a form to book a new one. The text in the search box and the address looked up
 * are separate states, and only submitting the search copies one to the other. The address drives
 * the summary query, and the day picked in the heatmap drives the ledger panel. The draft and the
 * booking live in the page itself, above everything that is rebuilt when the user changes.
 */
import { useQuery } from "@tanstack/react-query";
import { Search } from "lucide-react";
import { useMemo, useState, type FormEvent, type ReactNode } from "react";
import { DataTable } from "@/admin/kit/DataTable";
import { messageFirst, unlessUnanswered } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { readFigure } from "@/admin/kit/readNumber";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { SectionHead } from "@/ui/SectionHead";
import {
  formatPoints,
  pointAdjustmentWrite,
  userPointsQuery,
  type PointAdjustment,
  type UserPointsSummary,
} from "../api/points";
import { ConsumptionHeatmap } from "./ConsumptionHeatmap";
import { LedgerDayPanel } from "./LedgerDayPanel";
import { EMPTY_ADJUSTMENT, PointAdjustmentForm, type AdjustmentDraft } from "./PointAdjustmentForm";
import { ADJUSTMENT_COLUMNS, grantColumns } from "./userPointsColumns";

const rowKey = ({ id }: { id: string }) => id;

export default function AdminUserPointsPage() {
  const [typed, setTyped] = useState("");
  // The user whose data is on screen, or empty before the first search. It can differ from the
  // search box, which is what book checks for.
  const [email, setEmail] = useState("");
  // Null means that no day is open, and the ledger section shows a hint instead.
  const [day, setDay] = useState<string | null>(null);
  // Kept for the next user: a correction often concerns several.
  const [adjustment, setAdjustment] = useState<AdjustmentDraft>(EMPTY_ADJUSTMENT);
  // Here, so that one on its way is known of when the next user is asked for.
  const booking = useAction(pointAdjustmentWrite, {
    done: "调整已入账（已生成审计流水）",
    failed: unlessUnanswered(messageFirst("调整失败")),
    // Clears the draft only if it still holds what was sent, since the admin may have typed the
    // next correction meanwhile. The updater reads the draft as it is now, not as it was when the
    // booking started.
    onDone: (_, sent) =>
      setAdjustment((current) => {
        // Reads the draft just as the form does when sending, so a reason typed with spaces around
        // it still matches its trimmed copy. If the form changes how it reads either field, this
        // must follow.
        const isSent =
          readFigure(current.amount) === sent.amount && current.reason.trim() === sent.reason;
        // Type, direction and validity stay, ready for a similar correction; the rest must be
        // typed again, which guards against booking the same one twice.
        return isSent ? { ...current, amount: "", reason: "", note: "" } : current;
      }),
  });
  const summary = useQuery({
    ...userPointsQuery(email),
    enabled: email !== "",
    // A colleague, or another tab, may have booked the same correction.
    refetchOnWindowFocus: true,
  });
  // Trimmed and in lower case, so that a difference in capitals or spaces does not count as
  // another user when compared with email.
  const wanted = typed.trim().toLowerCase();

  const search = (event: FormEvent) => {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    if (!wanted) return;
    setEmail(wanted);
    // The open day was picked in the previous user's heatmap, so the ledger closes with each
    // search.
    setDay(null);
  };
  // The parameter is the finished request and hides the draft of the same name. An empty search
  // box does not block it: the booking then goes to the user on screen, whose address the form has
  // put into the request.
  const book = (adjustment: PointAdjustment) => {
    // Someone else has been typed, but not looked up: it would go to the one before.
    if (wanted && wanted !== email) return void say("error", `请先查询 ${wanted}，再入账`);
    booking.run(adjustment);
  };
  // Keying UserPoints by email gives each user a fresh subtree, so nothing opened for one carries
  // over to the next; the draft survives because it is held above that key.
  return (
    <Page
      width="full"
      title="用户积分管理"
      description="查询用户各类型余额、发放批次与完整账本；人工调整必须填写原因并生成审计流水，不存在直改余额的入口。"
    >
      <form onSubmit={search} className="mb-6 flex max-w-lg gap-3">
        <Input
          type="search"
          aria-label="用户邮箱"
          placeholder="用户邮箱"
          autoComplete="off"
          value={typed}
          onChange={({ target }) => setTyped(target.value)}
        />
        <Button type="submit">
          <Search aria-hidden />
          查询
        </Button>
      </form>
      {email && (
        <Loaded query={summary} failed={messageFirst("加载失败")}>
          {(points) => (
            <UserPoints key={email} email={email} points={points} day={day} onDay={setDay}>
              {/* Under an old balance, what has been booked would be booked again. */}
              <LoadFailure query={summary} failed={messageFirst("加载失败")} />
              <PointAdjustmentForm
                email={email}
                value={adjustment}
                onChange={(changes) => setAdjustment((current) => ({ ...current, ...changes }))}
                busy={booking.busy}
                onBook={book}
              />
            </UserPoints>
          )}
        </Loaded>
      )}
    </Page>
  );
}

interface UserPointsProps {
  email: string;
  points: Partial<UserPointsSummary>;
  /** Whose ledger is shown. */
  day: string | null;
  onDay: (day: string | null) => void;
  /** The form for adjustments. */
  children: ReactNode;
}

/**
 * One shared array, because a new empty one at each render would make the heatmap's memo rebuild
 * its weeks every time.
 */
const NO_DAYS: UserPointsSummary["dailyConsumption"] = [];

function UserPoints({ email, points, day, onDay, children }: UserPointsProps) {
  // The columns depend on the user, and are rebuilt only when the address changes.
  const columns = useMemo(() => grantColumns(email), [email]);
  const { balances = [], grants = [], adjustments = [], dailyConsumption = NO_DAYS } = points;
  // Pending and expiring amounts show only when above zero; a missing one becomes NaN, fails the
  // test and is left out. Their line keeps a minimum height so that the cards stay even. The
  // ledger panel is keyed by day, so rows expanded on one day start closed on another.
  return (
    <div className="space-y-8">
      <section className="space-y-3">
        <SectionHead title="余额（实时按批次计算）" description={email} />
        {balances.length === 0 && <p className="text-muted-foreground">该用户没有任何有效积分</p>}
        <ul className="flex flex-wrap gap-3">
          {balances.map((balance) => (
            <li
              key={balance.point_type_code}
              className="min-w-52 rounded-xl border border-border bg-card p-4"
            >
              <p className="text-xs text-muted-foreground">
                {`${balance.type_name ?? ""}（${balance.point_type_code}）`}
              </p>
              <p className="text-2xl font-semibold tabular-nums">
                {formatPoints(balance.available)}
              </p>
              <p className="min-h-4 text-xs text-muted-foreground">
                {Number(balance.pending) > 0 && `待确认 ${formatPoints(balance.pending)}\u3000`}
                {Number(balance.expiring_soon) > 0 && (
                  <span className="text-warning">
                    {`14 天内到期 ${formatPoints(balance.expiring_soon)}`}
                  </span>
                )}
              </p>
            </li>
          ))}
        </ul>
      </section>
      <section className="space-y-3">
        <SectionHead title="人工调整" />
        {children}
      </section>
      <section className="space-y-3">
        <SectionHead title="发放批次" />
        {/* A batch for each reward: growing in the page, they would push the ledger out of reach. */}
        <DataTable
          columns={columns}
          rows={grants}
          rowKey={rowKey}
          empty="无"
          frame="max-h-[70dvh]"
        />
      </section>
      <section className="space-y-3">
        <SectionHead
          title="消耗热力图（近 90 天）"
          description="按 UTC（格林威治标准时间）分天，页面所有时间均为 UTC。点击某一天查看账本流水；再次点击同一天可收起。"
        />
        <ConsumptionHeatmap days={dailyConsumption} selected={day} onSelect={onDay} />
      </section>
      <section className="space-y-3">
        <SectionHead title="账本流水" />
        {day ? (
          <LedgerDayPanel key={day} email={email} day={day} />
        ) : (
          <p className="rounded-xl border border-dashed border-input p-6 text-center text-muted-foreground">
            点击上方热力图中的某一天，查看该日的 round 列表；round 可展开为 turn，turn
            可展开为明细。
          </p>
        )}
      </section>
      <section className="space-y-3">
        <SectionHead title="管理员调整记录" />
        <DataTable columns={ADJUSTMENT_COLUMNS} rows={adjustments} rowKey={rowKey} empty="无" />
      </section>
    </div>
  );
}
