/*
 * Shows one user's ledger for one day as a table that unfolds from rounds to turns to single
 * entries. LedgerDayPanel loads the day and hands each round down; every level passes its cells to
 * LedgerRow, and the level below as children. LedgerRow alone holds the open state, one per row,
 * so rows open independently. All levels share the same five columns and differ only in indent and
 * in what they put there.
 */
import { useQuery } from "@tanstack/react-query";
import { ChevronRight } from "lucide-react";
import { useState, type ReactNode } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { formatUtcDateTime } from "@/admin/kit/times";
import { cn } from "@/ui/cn";
import { Loaded } from "@/ui/Loaded";
import { Table, TableBody, TableCell, TableHead, TableHeader, TableRow } from "@/ui/Table";
import {
  formatPoints,
  ledgerDayQuery,
  type LedgerEntry,
  type LedgerRound,
  type LedgerTurn,
} from "../api/points";
import {
  formatLedgerDuration,
  formatSignedPoints,
  formatVoiceMetrics,
  roundLabel,
  roundRemark,
} from "./ledgerTexts";

/**
 * The order must match the cells in LedgerRow, and the empty row's colSpan must match the count.
 * The panel finds the right-aligned heading by its text, so renaming 变动 means changing it there
 * too.
 */
const COLUMNS = ["时间", "模式 / 角色", "时长", "变动", "备注"];
/**
 * Indexed by depth: 0 for a round, 1 for a turn or an entry directly under a round, 2 for an entry
 * under a turn.
 */
const INDENTS = ["", "pl-9", "pl-15"];
const METRICS_HINT =
  "空白为 round 总时长减去用户录音和 TTS 音频后的剩余时间，包含等待或处理间隔；LLM 字符数按原始回复计算，包含 SSML 标记";

/**
 * The number here only picks the colour, while the text is formatted from the amount as received.
 * An amount of "-3" is coloured as a loss; a missing or unreadable one counts as 0 and is muted.
 */
function Change({ amount, bold }: { amount: unknown; bold?: boolean }) {
  const points = Number(amount) || 0;
  return (
    <span
      className={cn(
        bold && "font-semibold",
        points > 0 ? "text-primary" : points < 0 ? "text-destructive" : "text-muted-foreground",
      )}
    >
      {formatSignedPoints(amount)}
    </span>
  );
}

function VideoTokensBadge({ tokens }: { tokens: unknown }) {
  const count = Number(tokens);
  // Written as a negation so that NaN, from an absent or unreadable count, is left out as well; a
  // test for zero or less would let it through.
  if (!(count > 0)) return null;
  return (
    <span
      title={`其中视频输入 ${count.toLocaleString()} tokens，已计入本行扣费`}
      className="ml-2 rounded-sm bg-violet-500/12 px-1.5 py-0.5 text-xs text-violet-700 dark:text-violet-300"
    >
      {`含视频 ${count.toLocaleString()} tok`}
    </span>
  );
}

interface LedgerRowProps {
  time: string | null | undefined;
  indent: number;
  what: ReactNode;
  duration: ReactNode;
  change: ReactNode;
  remark: ReactNode;
  /** The rows that a press shows and hides. */
  children?: ReactNode;
}

/**
 * A row without children has no button and ignores presses. The button carries no handler of its
 * own: its click, from the keyboard too, bubbles up to the row. Children follow as sibling rows
 * and exist only while the row is open, so closing a round also forgets which of its turns were
 * open.
 */
function LedgerRow({ time, indent, what, duration, change, remark, children }: LedgerRowProps) {
  const [isOpen, setOpen] = useState(false);
  const text = formatUtcDateTime(time);
  return (
    <>
      <TableRow
        className={cn(Boolean(children) && "cursor-pointer")}
        onClick={() => children && setOpen(!isOpen)}
      >
        <TableCell className={cn("whitespace-nowrap", INDENTS[indent])}>
          {children ? (
            <button type="button" aria-expanded={isOpen} className="flex items-center gap-1.5">
              <ChevronRight
                aria-hidden
                className={cn("size-4 transition-transform", isOpen && "rotate-90")}
              />
              {text}
            </button>
          ) : (
            text
          )}
        </TableCell>
        <TableCell className="font-mono text-xs">{what}</TableCell>
        <TableCell className="min-w-40">{duration}</TableCell>
        <TableCell className="text-right">{change}</TableCell>
        <TableCell className="min-w-40">{remark}</TableCell>
      </TableRow>
      {isOpen && children}
    </>
  );
}

/**
 * The session evaluation label wins over any type. Otherwise operation_type is shown, and
 * entry_type where that is empty.
 */
const LedgerEntryRow = ({ entry, indent }: { entry: LedgerEntry; indent: number }) => (
  <LedgerRow
    time={entry.created_at}
    indent={indent}
    what={entry.is_session_eval ? "本场点评" : entry.operation_type || entry.entry_type}
    duration="—"
    change={<Change amount={entry.amount} />}
    remark={entry.reason || "—"}
  />
);

/**
 * Accepts a missing list, which gives no rows. The indent comes from the caller because entries
 * can sit under a round or a turn.
 */
const entryRows = (entries: readonly LedgerEntry[] | null | undefined, indent: number) =>
  (entries ?? []).map((entry) => <LedgerEntryRow key={entry.id} entry={entry} indent={indent} />);

/**
 * The count, the total and the duration describe the whole turn; its entries unfold one level
 * deeper.
 */
const LedgerTurnRow = ({ turn }: { turn: LedgerTurn }) => (
  <LedgerRow
    time={turn.earliest_created_at}
    indent={1}
    what={
      <>
        {`共 ${turn.entries?.length ?? 0} 笔`}
        <VideoTokensBadge tokens={turn.video_input_tokens} />
      </>
    }
    duration={formatLedgerDuration(turn.duration_ms)}
    change={<Change amount={turn.total_amount} />}
    remark="—"
  >
    {entryRows(turn.entries, 2)}
  </LedgerRow>
);

/**
 * Turns take precedence: a round's own entries are listed only when it has no turns, and then at
 * the depth a turn would have. Session evaluation entries come last in either case. A turn without
 * a key uses its position, such as turn-0, so that keys stay distinct.
 */
const LedgerRoundRow = ({ round }: { round: LedgerRound }) => (
  <LedgerRow
    time={round.earliest_created_at}
    indent={0}
    what={roundLabel(round)}
    duration={
      <>
        {formatLedgerDuration(round.duration_ms)}
        {round.voice_metrics && (
          <p title={METRICS_HINT} className="text-xs text-muted-foreground">
            {formatVoiceMetrics(round.voice_metrics)}
          </p>
        )}
      </>
    }
    change={<Change bold amount={round.total_amount} />}
    remark={
      <>
        {roundRemark(round)}
        <VideoTokensBadge tokens={round.video_input_tokens} />
      </>
    }
  >
    {round.turns?.length
      ? round.turns.map((turn, index) => (
          <LedgerTurnRow key={turn.turn_key || `turn-${index}`} turn={turn} />
        ))
      : entryRows(round.entries, 1)}
    {entryRows(round.session_eval_entries, 1)}
  </LedgerRow>
);

/**
 * An answer without rounds is treated like an empty day and gives the single "no records" row. A
 * round lacking a key falls back to its position in the list.
 */
export function LedgerDayPanel({ email, day }: { email: string; day: string }) {
  return (
    <Loaded query={useQuery(ledgerDayQuery(email, day))} failed={messageFirst("加载失败")}>
      {({ total_duration_ms, total_consumed, rounds = [] }) => (
        <div className="space-y-3">
          <p className="text-sm">
            <strong>{day}</strong>
            {` · 语音消耗时长 ${formatLedgerDuration(total_duration_ms)} · 消耗积分 ${formatPoints(total_consumed)}`}
          </p>
          <Table>
            <TableHeader>
              <TableRow>
                {COLUMNS.map((title) => (
                  <TableHead key={title} className={cn(title === "变动" && "text-right")}>
                    {title}
                  </TableHead>
                ))}
              </TableRow>
            </TableHeader>
            <TableBody>
              {rounds.map((round, index) => (
                <LedgerRoundRow key={round.round_key || `round-${index}`} round={round} />
              ))}
              {rounds.length === 0 && (
                <TableRow>
                  <TableCell colSpan={5} className="py-8 text-center text-muted-foreground">
                    当天无记录
                  </TableCell>
                </TableRow>
              )}
            </TableBody>
          </Table>
        </div>
      )}
    </Loaded>
  );
}
