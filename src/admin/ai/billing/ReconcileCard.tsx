/*
 * Shows how many calls await recovery and lets an administrator run the reconciliation by hand,
 * either as a preview or for real. Both buttons use one action and differ only in the flag they
 * send, so neither can start while the other runs.
 */
import { RefreshCw } from "lucide-react";
import { errorFirst } from "@/admin/kit/errorText";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { billingReconcile } from "../api/voiceBilling";

export function ReconcileCard({ pending }: { pending: number }) {
  const reconcile = useAction(billingReconcile, {
    done: ({ ran, scanned, resolved, skipped, failed }, isPreview) => {
      // Only an explicit false means the run was skipped; a reply without `ran` is reported by its
      // counts.
      if (ran === false) {
        void say("info", "已有对账任务在运行，本次跳过");
        return null;
      }
      // Missing counts show as 0: a preview with 5 scanned and 2 resolved reads "预览：扫描 5 / 修复 2 /
      // 跳过 0 / 失败 0".
      return `${isPreview ? "预览" : "对账"}：扫描 ${scanned ?? 0} / 修复 ${resolved ?? 0} / 跳过 ${skipped ?? 0} / 失败 ${failed ?? 0}`;
    },
    failed: errorFirst("对账失败"),
  });
  return (
    <SettingsCard
      title="对账 / 恢复"
      description="恢复卡住的调用并补齐缺失的影子账。定时任务每 5 分钟自动运行；此处为手动补充。"
    >
      <div className="flex flex-wrap items-center gap-3">
        <Badge variant={pending > 0 ? "warning" : "muted"}>{`待恢复 ${pending}`}</Badge>
        <Button variant="outline" disabled={reconcile.busy} onClick={() => reconcile.run(true)}>
          预览
        </Button>
        <Button busy={reconcile.busy} onClick={() => reconcile.run(false)}>
          <RefreshCw aria-hidden />
          立即对账
        </Button>
      </div>
    </SettingsCard>
  );
}
