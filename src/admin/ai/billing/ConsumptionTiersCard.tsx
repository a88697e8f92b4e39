/*
 * Lets an administrator edit the ordered list of consumption tiers, whose last entry is the
 * catch-all for higher values. The card waits for the practice settings and then mounts the
 * editor, which starts from the stored list. Renaming, adding and deleting change only the
 * editor's own state; submitting sends the whole list, and the list in the reply then replaces the
 * local one.
 */
import { useQuery } from "@tanstack/react-query";
import { Plus, Trash2 } from "lucide-react";
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { unlessBadInput } from "@/admin/kit/unlessBadInput";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { singly } from "@/ui/doublePress";
import { Input } from "@/ui/Input";
import {
  consumptionTiersWrite,
  practiceSettingsQuery,
  type ConsumptionTier,
} from "../api/practiceSettings";
import { loadText } from "./TurnCards";

/**
 * The editor is mounted only once the settings are there, because `useState` reads its starting
 * value at mount and would otherwise keep an empty list. Settings without tiers give an empty
 * editor.
 */
export function ConsumptionTiersCard() {
  const { data, error } = useQuery(practiceSettingsQuery());
  return (
    <SettingsCard
      title="消耗等级设置"
      description="VTT 模式角色卡片上的「消耗：」徽章按这些等级划分。每分钟点数低于等于某档的临界值就归这一档，否则往下一档比。最后一档是兜底，覆盖所有更高的值，不需要单独填数字。"
    >
      {data ? (
        <TierEditor stored={data.consumption_tiers ?? []} />
      ) : (
        <p className="text-sm">{loadText(error)}</p>
      )}
      <p className="text-xs text-muted-foreground">
        保存后角色列表下次加载生效；纯展示徽章，不影响任何限流或扣点逻辑。
      </p>
    </SettingsCard>
  );
}

/**
 * `stored` belongs to the query's data, so edits must build new arrays and objects and never alter
 * it in place.
 */
function TierEditor({ stored }: { stored: readonly ConsumptionTier[] }) {
  // Taken once: saving another card reads the settings again.
  const [tiers, setTiers] = useState(stored);
  const saving = useAction(consumptionTiersWrite, {
    done: "消耗等级已保存",
    failed: errorFirst("保存失败"),
    // Takes over the list as the server returned it. The fieldset is disabled during the save, so
    // no edit made meanwhile can be lost here.
    onDone: ({ consumption_tiers }) => setTiers(consumption_tiers ?? []),
  });
  // Finds the tier by object identity, not by label, so two tiers with equal content are still
  // edited separately. `tier` therefore has to come from the list of the current render.
  const change = (tier: ConsumptionTier, changes: Partial<ConsumptionTier>) =>
    setTiers(tiers.map((other) => (other === tier ? { ...tier, ...changes } : other)));
  // Inserts before the last tier, so that the catch-all keeps its place: A, B, rest becomes A, B,
  // new, rest. In an empty list both slices are empty and the new tier becomes the catch-all
  // itself.
  const add = () =>
    setTiers([...tiers.slice(0, -1), { label: "", upper_bound: 0 }, ...tiers.slice(-1)]);
  // Rows are keyed by index because each keystroke replaces the tier object and may change its
  // label; a key made from either would remount the input and lose focus. An emptied bound is kept
  // as null, since `Number("")` would turn it into 0. The last tier has no bound field, and
  // deleting it makes the one before it the catch-all. A sole tier cannot be deleted.
  return (
    <form noValidate onSubmit={unlessBadInput(() => saving.run(tiers))} className="space-y-4">
      <fieldset disabled={saving.busy} className="min-w-0 space-y-4">
        <ul className="space-y-2.5">
          {tiers.map((tier, index) => (
            <li key={index} className="flex flex-wrap items-center gap-2.5 text-sm">
              <Input
                aria-label="等级名称"
                placeholder="等级名称"
                autoComplete="off"
                className="w-32"
                value={tier.label}
                onChange={({ target }) => change(tier, { label: target.value })}
              />
              {index < tiers.length - 1 ? (
                <>
                  每分钟 ≤
                  <Input
                    type="number"
                    step="any"
                    aria-label={`临界值：${tier.label || index + 1}`}
                    className="w-24"
                    value={tier.upper_bound ?? ""}
                    onChange={({ target }) =>
                      change(tier, {
                        upper_bound: target.value === "" ? null : Number(target.value),
                      })
                    }
                  />
                  点
                </>
              ) : (
                <span className="text-muted-foreground">以上（兜底档，无需填数值）</span>
              )}
              <Button
                variant="ghost"
                size="icon"
                aria-label={`删除等级 ${tier.label || index + 1}`}
                disabled={tiers.length === 1}
                onClick={singly(() => setTiers(tiers.filter((other) => other !== tier)))}
              >
                <Trash2 aria-hidden />
              </Button>
            </li>
          ))}
        </ul>
        <Button variant="outline" onClick={add}>
          <Plus aria-hidden />
          新增等级
        </Button>
      </fieldset>
      <Button type="submit" busy={saving.busy}>
        保存
      </Button>
    </form>
  );
}
