/*
 * Shows system-wide word sense counts, fetched when the admin presses refresh. The result lands in
 * one stats state, from which the tiles, the error list and the two distributions are all drawn. A
 * refresh can fail in part: a failed stage leaves an entry in errors, and its message replaces the
 * usual hint or text at the figure it belongs to, while the other figures still show.
 */
import { useState } from "react";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Disclosure } from "@/ui/Disclosure";
import { Progress } from "@/ui/Progress";
import { Spinner } from "@/ui/Spinner";
import { StatTile } from "@/ui/StatTile";
import { useIsShown } from "@/ui/useIsShown";
import {
  type Share,
  type StatsErrorEntry,
  type StatsStage,
  type SystemWordSenseStats,
  systemStatsRefresh,
} from "./systemStats";

/**
 * Null and undefined both give "-", so a figure that failed or was not yet loaded looks different
 * from a real zero, which shows as "0".
 */
const figure = (count: number | null | undefined) => count?.toLocaleString() ?? "-";

/**
 * Gives "-" when either number is unknown or the whole is 0, which avoids dividing by zero. A part
 * of 0 is a real result: 0 of 1000 gives "0.00%", and 250 of 1000 gives "25.00%".
 */
const percent = (part: number | null, whole: number | null) =>
  part === null || !whole ? "-" : `${((part / whole) * 100).toFixed(2)}%`;

function StatsErrors({ stats }: { stats: SystemWordSenseStats }) {
  const { errors, wordsense_total, wordv2_total } = stats;
  if (errors.length === 0) return null;
  // The alert turns from warning to destructive only when both totals are null. If one of them
  // arrived, the title says that part of the refresh failed. The list below is keyed by stage, so
  // a stage should appear in errors only once.
  const isAllLost = wordsense_total === null && wordv2_total === null;
  return (
    <Alert
      variant={isAllLost ? "destructive" : "warning"}
      title={`${isAllLost ? "" : "部分"}统计刷新失败，请查看错误详情。`}
    >
      <Disclosure title="查看错误详情">
        <ul className="space-y-3">
          {errors.map((entry) => (
            <ErrorDetails key={entry.stage} entry={entry} />
          ))}
        </ul>
      </Disclosure>
    </Alert>
  );
}

function ErrorDetails({ entry }: { entry: StatsErrorEntry }) {
  return (
    <li>
      <p>失败阶段：{entry.stage}</p>
      <p>错误信息：{entry.message}</p>
      <p>调用实体：{entry.entity}</p>
      <p>调用参数：</p>
      <pre className="overflow-x-auto text-xs">{JSON.stringify(entry.params, null, 2)}</pre>
    </li>
  );
}

/**
 * An undefined failure means that no error is known for this distribution, which is also the case
 * before the first refresh.
 */
interface DistributionProps {
  title: string;
  shares: readonly Share[];
  total: number | null;
  failure: string | undefined;
}

/**
 * A failure text takes precedence over the "-" for an empty list. With shares present and no
 * failure, the expression is false and React renders nothing for it.
 */
function Distribution({ title, shares, total, failure }: DistributionProps) {
  return (
    <section className="rounded-xl border border-border p-4 text-sm">
      <h3 className="mb-3 font-medium">{title}</h3>
      {failure ?? (shares.length === 0 && "-")}
      <ul className="space-y-3">
        {shares.map(({ name, count }) => {
          // A missing or zero total gives 0 instead of NaN or Infinity, which the progress bar
          // could not show. With 30 of 120 the share is 25, printed as "25.00%".
          const share = total ? (count / total) * 100 : 0;
          return (
            <li key={name}>
              <p className="mb-1 flex justify-between gap-3">
                <span className="min-w-0 break-words">{name}</span>
                <span className="text-muted-foreground tabular-nums">
                  {`${count} · ${share.toFixed(2)}%`}
                </span>
              </p>
              <Progress aria-label={name} value={share} />
            </li>
          );
        })}
      </ul>
    </section>
  );
}

export function SystemStatsPanel() {
  const [stats, setStats] = useState<SystemWordSenseStats | null>(null);
  const isShown = useIsShown();
  // The function passed to run reads the ref when it is called, so it tells whether the panel is
  // shown at that moment, not at the click.
  const refresh = useAction(systemStatsRefresh, { onDone: setStats });
  // Returns undefined when there are no stats or the stage has no error, so callers can fall back
  // with `??`. The tile for missing words asks for the stage of the covered words, because its
  // figure is derived from that count.
  const failure = (stage: StatsStage) => {
    const entry = stats?.errors.find((error) => error.stage === stage);
    return entry && `刷新失败：${entry.message}`;
  };
  // Before the first refresh the empty object yields undefined, which the defaults turn into null,
  // the value that percent expects for unknown.
  const { words_with_sense_count: covered = null, wordv2_total: words = null } = stats ?? {};
  return (
    <SettingsCard
      title="系统 WordSense 统计"
      actions={
        <Button
          variant="outline"
          size="sm"
          busy={refresh.busy}
          onClick={() => refresh.run(() => isShown.current)}
        >
          刷新系统统计
        </Button>
      }
    >
      {stats && <StatsErrors stats={stats} />}
      <ul className="grid gap-3 sm:grid-cols-2">
        <StatTile
          label="WordSense 总数"
          value={figure(stats?.wordsense_total)}
          hint={failure("wordsense_total") ?? "点击刷新后全量统计"}
        />
        <StatTile
          label="拥有 WordSense 的 WordV2 单词数"
          value={figure(covered)}
          hint={
            failure("words_with_sense_count") ??
            (stats ? `覆盖率 ${percent(covered, words)}` : "按 word_id 去重")
          }
        />
        <StatTile
          label="缺失 WordSense 的 WordV2 单词数"
          value={figure(stats?.missing_wordsense_count)}
          hint={failure("words_with_sense_count") ?? "WordV2 - 已覆盖"}
        />
        <StatTile
          label="WordV2 总数"
          value={figure(words)}
          hint={failure("wordv2_total") ?? "当前主词库"}
        />
      </ul>
      <output className="block text-sm text-muted-foreground empty:hidden">
        {refresh.busy && (
          <span className="flex items-center gap-2">
            <Spinner />
            系统统计刷新中，不会读取 VocabularyWord。
          </span>
        )}
        {!stats && !refresh.busy && "全系统统计不会自动全量扫描，请点击“刷新系统统计”。"}
        {stats?.is_sampled && <span className="text-warning">当前统计为抽样统计。</span>}
      </output>
      <div className="grid gap-3 sm:grid-cols-2">
        <Distribution
          title="按 source 分布"
          shares={stats?.source_distribution ?? []}
          total={stats?.wordsense_total ?? null}
          failure={failure("source_distribution")}
        />
        <Distribution
          title="按 frequency_level 分布"
          shares={stats?.frequency_level_distribution ?? []}
          total={stats?.wordsense_total ?? null}
          failure={failure("frequency_level_distribution")}
        />
      </div>
    </SettingsCard>
  );
}
