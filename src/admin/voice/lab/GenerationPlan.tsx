/*
 * Lists the planned takes, has their number and cost estimated, and generates them after a
 * confirmation. The order is fixed: the estimate brings a token, and the confirm button needs that
 * token for the very list on show. The list belongs to the parent, which gets each shortened
 * version through onChange.
 */
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { singly } from "@/ui/doublePress";
import { SectionHead } from "@/ui/SectionHead";
import {
  batchEstimate,
  batchGeneration,
  type SpeechLabBatchPlan,
  type SpeechLabPlanItem,
} from "../api/speechLab";
import { labDollars, variantLabel } from "./route";

/**
 * To be replaced, not altered in place: comparing the array itself is how an outdated estimate is
 * found. Items are told apart by identity too, so of two equal ones just the one pressed is
 * removed.
 */
type Plan = readonly SpeechLabPlanItem[];

/**
 * Gives, for instance, “text” · google_tts/chirp3_hd · voice · variant × 2; without a family the
 * slash goes as well.
 */
const lineOf = (item: SpeechLabPlanItem) =>
  [
    `“${item._sample_text}”`,
    item.provider_adapter + (item.voice_family ? `/${item.voice_family}` : ""),
    item.voice,
    `${variantLabel(item.variant)} × ${item.takes}`,
  ].join(" · ");

export function GenerationPlan({ plan, onChange }: { plan: Plan; onChange: (plan: Plan) => void }) {
  // The list is kept beside its costs, since items may be added or removed while the estimate is
  // on its way.
  const [estimated, setEstimated] = useState<{ plan: Plan; costs: SpeechLabBatchPlan } | null>(
    null,
  );
  const estimation = useAction(batchEstimate, {
    failed: errorFirst("预估失败"),
    // The second argument is the list that was sent, which may differ from the one on show by now.
    onDone: (costs, of) => setEstimated({ plan: of, costs }),
  });
  const generation = useAction(batchGeneration, {
    // A batch can fail in part and still end up here. The items that were sent then leave the
    // plan, failed ones included, so trying again means adding them again.
    done: ({ generated, failed, skipped_duplicates }) =>
      `生成完成：成功 ${generated ?? 0}，失败 ${failed ?? 0}，幂等跳过 ${skipped_duplicates ?? 0}`,
    failed: errorFirst("生成失败"),
    // What has been added meanwhile is still to come.
    onDone: (_counts, { items }) => onChange(plan.filter((item) => !items.includes(item))),
  });
  // An estimate confirms exactly the list that it was made for.
  const costs = estimated?.plan === plan ? estimated.costs : null;
  // Does nothing without a token, and sends it together with the same items that were estimated.
  const confirm = () =>
    costs?.plan_token && generation.run({ items: plan, plan_token: costs.plan_token });

  return (
    <section className="space-y-3">
      <SectionHead title={`生成计划（${plan.length} 项）`} />
      <ul className="space-y-2">
        {plan.map((item, index) => (
          <li
            key={index}
            className="flex items-center justify-between gap-3 rounded-lg border border-border bg-card px-3 py-2 text-sm"
          >
            <span className="min-w-0 wrap-anywhere">{lineOf(item)}</span>
            <Button
              variant="ghost"
              size="sm"
              disabled={generation.busy}
              onClick={singly(() => onChange(plan.filter((other) => other !== item)))}
            >
              移除
            </Button>
          </li>
        ))}
      </ul>
      <p className="text-xs text-muted-foreground">
        Provider fallback = disabled（直达指定路线，不走生产链）· 正式缓存写入 = no · 钱包扣费 = no
        · Scene 写入 = no · 失败不自动重试
      </p>
      <div className="flex flex-wrap items-center gap-3">
        <Button variant="outline" busy={estimation.busy} onClick={() => estimation.run(plan)}>
          预估请求数与成本
        </Button>
        {costs && (
          <>
            <span className="text-sm">
              {`共 ${costs.total_generations ?? 0} 段 · ${costs.total_characters ?? 0} 字符 · 已知成本 ≈ ${labDollars(costs.known_cost_microusd)}${costs.has_unknown_cost ? "（部分路线价格 unknown）" : ""} · 免费额度：unknown`}
            </span>
            <Button busy={generation.busy} disabled={!costs.plan_token} onClick={confirm}>
              {`确认生成 ${costs.total_generations ?? 0} 段`}
            </Button>
          </>
        )}
      </div>
    </section>
  );
}
