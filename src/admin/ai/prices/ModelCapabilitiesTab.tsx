/*
 * Loads the capability registry with the price versions and ties together the ways to change a
 * price. Registry splits the versions into current and ended ones and holds the state of the
 * dialog, the ended table and the last price check. Both tables and the check review lead to the
 * same dialog, each with a version to begin with. The check itself stores its result for review
 * and saves no price.
 */
import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { useMemo, useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Loaded } from "@/ui/Loaded";
import { PageSpinner } from "@/ui/Spinner";
import {
  modelCapabilitiesQuery,
  priceCheck,
  type ModelCapability,
  type PriceCheckDiff,
  type PriceVersion,
} from "../api/modelCapabilities";
import { BillingReconciliationPanel } from "./BillingReconciliationPanel";
import { CapabilityRegistry } from "./CapabilityRegistry";
import { PriceCheckReview } from "./PriceCheckReview";
import { PriceDialog } from "./PriceDialog";
import { numberPriceVersions } from "./priceRows";
import { PriceTable } from "./PriceTable";

const failed = errorFirst("加载失败");

export function ModelCapabilitiesTab() {
  // SAVED_WHOLE is spread last, so its settings win where both objects set the same option.
  const query = useQuery({ ...modelCapabilitiesQuery(), ...SAVED_WHOLE });
  return (
    <Loaded query={query} waiting={<PageSpinner label="正在加载能力注册表…" />} failed={failed}>
      {(registry) => (
        <div className="space-y-5">
          {/* An old price would be what the next edit begins with. */}
          <LoadFailure query={query} failed={failed} />
          <Registry {...registry} />
        </div>
      )}
    </Loaded>
  );
}

/**
 * The two parts of the query's data, spread into Registry as props.
 */
interface RegistryProps {
  capabilities: readonly ModelCapability[];
  prices: readonly PriceVersion[];
}

function Registry({ capabilities, prices }: RegistryProps) {
  /** Null: closed. Without a base the form begins empty. */
  const [dialog, setDialog] = useState<{ base?: PriceVersion } | null>(null);
  // The ended versions stay out of the page until asked for. Once opened, the table remains even
  // if its list becomes empty and then shows its empty text.
  const [showsEnded, setShowsEnded] = useState(false);
  // Stays until it is closed or the next check replaces it. Applying a row leaves it in place, so
  // several changed prices can be worked through one after another.
  const [diff, setDiff] = useState<PriceCheckDiff | null>(null);
  // Numbering takes the full list, before it is split into current and ended, so a version's
  // number is worked out with its whole history in view. The review gets this full list too.
  const numbered = useMemo(() => numberPriceVersions(prices), [prices]);
  const ended = numbered.filter(({ is_active }) => !is_active);
  const check = useAction(priceCheck, {
    done: (found) => {
      // Rows that match or are not in the source do not count: two changed rows and five unknown
      // ones are announced as 2.
      const changed = found?.rows?.filter(({ status }) => status === "changed").length ?? 0;
      if (changed === 0) return "所有已注册价格与官方源一致";
      // With changes found, the message goes out as information from here, and null is returned in
      // place of a success text.
      void say("info", `发现 ${changed} 条价格与官方源不一致`);
      return null;
    },
    failed: errorFirst("价格源拉取失败"),
    onDone: setDiff,
  });
  // An ended version can be a base as well. The dialog is mounted when this state is set and
  // removed when it is null, so each opening after a close starts with a new draft.
  const edit = (base: PriceVersion) => setDialog({ base });

  return (
    <div className="space-y-10">
      <CapabilityRegistry capabilities={capabilities} />
      <PriceTable
        title="模型价格注册"
        description="按 Provider 分组，组内再按 Service type / Model / Region 分组；这里只显示当前生效的价格，历史版本收在下方「已失效价格」里。编辑会以所选行为底稿生成新版本，原版本自动失效，从不覆盖历史。"
        empty="还没有任何生效中的价格"
        rows={numbered.filter(({ is_active }) => is_active)}
        onEdit={edit}
        actions={
          <div className="flex shrink-0 flex-col gap-2 md:flex-row">
            <Button variant="outline" size="sm" busy={check.busy} onClick={() => check.run()}>
              {check.busy ? "正在核对…" : "检查价格更新"}
            </Button>
            <Button size="sm" onClick={() => setDialog({})}>
              <Plus aria-hidden />
              新增价格
            </Button>
          </div>
        }
      />
      {diff && (
        <PriceCheckReview
          diff={diff}
          prices={numbered}
          onApply={edit}
          onClose={() => setDiff(null)}
        />
      )}
      <BillingReconciliationPanel />
      {ended.length > 0 && !showsEnded && (
        <Button variant="outline" onClick={() => setShowsEnded(true)}>
          {`显示已失效价格（${ended.length} 条）`}
        </Button>
      )}
      {showsEnded && (
        <PriceTable
          title={`已失效价格（${ended.length}）`}
          description="历史版本存档。编辑同样会以所选行为底稿生成一条新的现行版本。"
          empty="没有已失效的价格"
          rows={ended}
          onEdit={edit}
          actions={
            <Button variant="outline" size="sm" onClick={() => setShowsEnded(false)}>
              收起
            </Button>
          }
        />
      )}
      {dialog && <PriceDialog {...dialog} onClose={() => setDialog(null)} />}
    </div>
  );
}
