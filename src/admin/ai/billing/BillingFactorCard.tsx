/*
 * Shows the billing factor of each voice mode in effect and lets it be changed row by row. The
 * card loads the policies and warns when their factors differ. A row holds only the text typed
 * into it and saves on its own. Once the policies have been read again after a save, the row drops
 * its text if that still equals what was sent, and shows the stored factor.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { unlessBadInput } from "@/admin/kit/unlessBadInput";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";
import {
  billingPoliciesQuery,
  billingPolicyWrite,
  type VoiceBillingPolicy,
} from "../api/voiceBilling";
import { voiceModeLabel } from "./billingTexts";

/**
 * While `typed` is null, the input follows the stored factor and so shows a newly read one. Any
 * edit covers it, even one that empties the field.
 */
function FactorRow({ voice_mode, billing_factor, points_per_usd }: VoiceBillingPolicy) {
  /** Null: as it is stored. */
  const [typed, setTyped] = useState<string | null>(null);
  const label = voiceModeLabel(voice_mode);
  // The comparison is by number: after 1.5 was sent, a typed "1.50" is dropped, while "1.6" typed
  // in the meantime stays.
  const saving = useAction(billingPolicyWrite, {
    done: `${label} 计费系数已更新`,
    failed: messageFirst("保存失败"),
    // What has been typed since the press stays.
    onReread: (_saved, sent) =>
      setTyped((now) => (Number(now) === sent.billing_factor ? null : now)),
  });
  // Null does not get here, where Number would make it 0: the button is disabled until something
  // is typed, and a disabled submit button also stops the Enter key.
  const save = () => saving.run({ voice_mode, billing_factor: Number(typed) });
  return (
    <li>
      <form
        noValidate
        onSubmit={unlessBadInput(save)}
        className="flex flex-wrap items-center gap-3 text-sm"
      >
        <span className="w-32">{label}</span>
        <Input
          type="number"
          step={0.05}
          min={1}
          max={10}
          aria-label={`计费系数：${label}`}
          className="h-9 w-24 md:h-9"
          value={typed ?? billing_factor ?? ""}
          onChange={({ target }) => setTyped(target.value)}
        />
        <span className="text-muted-foreground">{`× 成本 · ${points_per_usd ?? 0} 点/美元`}</span>
        <Button
          type="submit"
          variant="outline"
          size="sm"
          busy={saving.busy}
          disabled={typed === null || Number(typed) === billing_factor}
        >
          保存
        </Button>
      </form>
    </li>
  );
}

/**
 * By the formula in the description, a cost of 0.02 dollars at a row multiplier of 1, a factor of
 * 1.5 and 100 points per dollar comes to 0.02 × 1 × 1.5 × 100 = 3 points.
 */
export function BillingFactorCard() {
  const query = useQuery(billingPoliciesQuery());
  const { data, isPending } = query;
  // Empty as long as there is no data, so that neither rows nor the warning appear.
  const policies = data?.filter(({ in_effect }) => in_effect) ?? [];
  // Factors of 1.5, 1.5 and 2 leave "1.5" and "2", and two entries bring up the warning. A missing
  // factor counts as a value of its own.
  const factors = [...new Set(policies.map(({ billing_factor }) => String(billing_factor)))];
  return (
    <SettingsCard
      title="计费系数（利润率）"
      description={
        <>
          扣点 = 供应商成本 × 单条价格行倍率 × <strong>本系数</strong> × 每美元点数。1.0
          表示按成本原价收取、零毛利。所有按语音点扣费的模式都应使用同一个系数。
        </>
      }
    >
      {isPending && <p className="text-sm text-muted-foreground">加载中……</p>}
      <LoadFailure query={query} failed={() => "计费策略加载失败"} />
      {factors.length > 1 && (
        <Alert variant="warning">
          {`各模式的系数不一致（${factors.toSorted().join(" / ")}）——除非有意为之，否则应统一。`}
        </Alert>
      )}
      <ul className="space-y-2.5">
        {policies.map((policy) => (
          <FactorRow key={policy.voice_mode} {...policy} />
        ))}
      </ul>
      <p className="text-xs text-muted-foreground">
        保存即刻生效于新的扣费；已结算的记录仍按当时的策略版本计算，历史账目不变。系数下限为
        1（低于成本不是定价，是笔误）。
      </p>
    </SettingsCard>
  );
}
