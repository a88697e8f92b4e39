/*
 * Shows the two steps of an import, check and commit, and opens the second only when the phase is
 * "ready". The phase and the notice come from the caller, derived from the last report; nothing is
 * decided or stored here.
 */
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { SectionHead } from "@/ui/SectionHead";
import type { SceneDraftReport } from "../api/scenePacks";
import type { resolveSceneImportPhase } from "./importReport";

/**
 * Partial makes the phase optional; notice is then declared again, so that the caller has to pass
 * it even when it is undefined.
 */
interface DryRunPanelProps extends Partial<ReturnType<typeof resolveSceneImportPhase>> {
  notice: string | undefined;
  report: SceneDraftReport | null;
  /**
   * Null when the dry run named no revision; the line about the target pack then says so.
   */
  baseRev: number | null;
  isChecking: boolean;
  isCommitting: boolean;
  disabled: boolean;
  /** There is no draft. */
  isEmpty: boolean;
  onCheck: () => void;
  onCommit: () => void;
}

export function DryRunPanel(props: DryRunPanelProps) {
  const { phase, notice, report, baseRev, isChecking, isCommitting, disabled, isEmpty } = props;
  const commitLabel = phase === "noop" ? "无需提交" : "提交导入";
  // The filled button marks the next step: the check at first, the commit once the phase is
  // "ready". An empty draft blocks only the check, since a commit needs the phase that a check
  // brings. In a conflict a second button offers the same check again.
  return (
    <section className="space-y-3">
      <SectionHead title="3. 预检与提交" />
      <div className="flex flex-wrap gap-2.5">
        <Button
          variant={phase === "ready" ? "outline" : "default"}
          busy={isChecking}
          disabled={disabled || isEmpty}
          onClick={props.onCheck}
        >
          {isChecking ? "预检中…" : "预检（Dry Run）"}
        </Button>
        <Button
          variant={phase === "ready" ? "default" : "outline"}
          busy={isCommitting}
          disabled={disabled || phase !== "ready"}
          onClick={props.onCommit}
        >
          {isCommitting ? "提交中…" : commitLabel}
        </Button>
        {phase === "conflict" && (
          <Button variant="ghost" size="sm" disabled={disabled} onClick={props.onCheck}>
            重新预检
          </Button>
        )}
      </div>
      {notice && (
        <p
          className={cn(
            "text-sm",
            phase === "noop" ? "text-muted-foreground" : "font-medium text-warning",
          )}
        >
          {notice}
        </p>
      )}
      {report?.found && (
        <p className="text-sm wrap-anywhere text-muted-foreground">
          目标包：<span className="font-mono">{report.pack?.packKey}</span>
          {`　·　状态 ${report.pack?.status ?? "—"}　·　本次预检基于 draft_rev ${baseRev ?? "未指定"}`}
        </p>
      )}
    </section>
  );
}
