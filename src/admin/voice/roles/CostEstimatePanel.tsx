/*
 * Turns the backend's cost estimate for a role into a card of figures, or into a warning when a
 * price is missing. CostEstimatePanel picks one of two layouts by mode key: realtime modes are
 * priced per minute from listed assumptions, the others per round and stage. Both share the cost
 * cells, the card frame and the note on which price lookup failed. Nothing is calculated here;
 * absent figures appear as dashes.
 */
import type { ReactNode } from "react";
import { Alert } from "@/ui/Alert";
import { Card, CardContent } from "@/ui/Card";
import { ConsumptionTier } from "@/ui/ConsumptionTier";
import { SectionHead } from "@/ui/SectionHead";
import type {
  PriceLookupTuple,
  RealtimeCostAssumptionSet,
  VoiceCostEstimate,
} from "../api/voiceRoles";
import { describeRealtimePriceRef, describeStagePriceRef } from "./priceTexts";
import { stageLabel } from "./voiceStages";

/**
 * Renders nothing without a tuple, so callers can pass whatever the estimate holds for a stage,
 * including undefined. A null model is shown as "(空)", to make clear that the lookup ran without
 * one.
 */
function PriceLookupMissNote({ tuple }: { tuple: PriceLookupTuple | null | undefined }) {
  if (!tuple) return null;
  return (
    <p className="mt-1">
      已按 provider=<code>{tuple.provider}</code>、service_type=<code>{tuple.service_type}</code>
      、model=<code>{tuple.model ?? "(空)"}</code> 查找，未命中—— 去核对是这个 Provider/Model
      确实没定价，还是打错了字（真实价格登记在别的 provider 字符串下）。
    </p>
  );
}

interface CostCellProps {
  label: string;
  value: string;
  /**
   * Left out when undefined or empty, so the cell then ends with its value.
   */
  note?: string;
}

function CostCell({ label, value, note }: CostCellProps) {
  return (
    <div className="min-w-0">
      <dt className="text-xs text-muted-foreground">{label}</dt>
      <dd className="text-lg font-semibold">{value}</dd>
      {note && <dd className="text-xs wrap-anywhere text-muted-foreground">{note}</dd>}
    </div>
  );
}

/**
 * The frame of both layouts. Only the composed one passes a mark, the consumption tier.
 */
function CostCard({ mark, children }: { mark?: ReactNode; children: ReactNode }) {
  return (
    <Card>
      <CardContent className="space-y-4 text-sm">
        <SectionHead title="成本估算" actions={mark} />
        {children}
      </CardContent>
    </Card>
  );
}

/** Tinted by a layer of its own: browsers of 2022 cannot mix a text's colour into a background. */
const PILL =
  "relative rounded-full border border-current px-2.5 py-0.5 font-medium before:absolute before:inset-0 before:rounded-full before:bg-current before:opacity-10";

function ComposedCostEstimateCard({ estimate }: { estimate: VoiceCostEstimate }) {
  const { missingStages, breakdown, priceRefs, tier } = estimate;
  if (estimate.priceMissing) {
    // Besides stage keys this list can hold "profile", which is not treated as a stage: its
    // presence replaces the list of stage names with the text that the stages are incomplete.
    const missing = missingStages ?? [];
    // Here searchedFor is read as a record of tuples by stage key, whereas the realtime card reads
    // the same field as a single tuple. The casts are not checked at run time, so the mode key has
    // to pick the right card.
    const searched = (estimate.searchedFor ?? {}) as Record<string, PriceLookupTuple | null>;
    return (
      <Alert variant="warning">
        成本估算不可用：
        {missing.includes("profile")
          ? "阶段未配齐"
          : `以下阶段没有价格记录——${missing.map(stageLabel).join("、")}`}
        。 去「AI API 管理 → 模型能力与价格」补上对应 Provider/Model 的价格。
        {["stt", "conversation_llm", "tts"].map((stage) => (
          <PriceLookupMissNote key={stage} tuple={searched[stage]} />
        ))}
      </Alert>
    );
  }
  // Zero is a real price and stays: 0 gives "0 点/轮", while null or undefined gives "— 点/轮".
  const perRound = (points: number | null | undefined) => `${points ?? "—"} 点/轮`;
  return (
    <CostCard mark={<ConsumptionTier label="消耗：" tier={tier ?? null} className={PILL} />}>
      <p className="text-muted-foreground">
        按典型一轮对话估算（识别 ~5.1 秒、大模型输出 ~62 token、合成 ~139
        字符），非实际扣费，仅供参考。
      </p>
      <dl className="grid grid-cols-2 gap-4 lg:grid-cols-4">
        <CostCell label="每分钟" value={`${estimate.pointsPerMinute ?? "—"} 点`} />
        <CostCell
          label="识别"
          value={perRound(breakdown?.sttPoints)}
          note={describeStagePriceRef(priceRefs?.stt)}
        />
        <CostCell
          label="大模型"
          value={perRound(breakdown?.llmPoints)}
          note={describeStagePriceRef(priceRefs?.llm)}
        />
        <CostCell
          label="合成"
          value={perRound(breakdown?.ttsPoints)}
          note={describeStagePriceRef(priceRefs?.tts)}
        />
      </dl>
    </CostCard>
  );
}

const COST_ESTIMATE_MISSING_REASONS = new Map([
  ["no_active_price_version", "没有生效的价格记录"],
  ["no_active_billing_policy", "该模式没有生效的计费策略"],
  ["audio_token_rate_unknown_for_provider", "该 Provider 没有登记音频 token 速率，无法折算"],
  ["stage_not_configured", "该阶段还没配置 Provider/Model"],
]);

/**
 * Builds one line for each assumption that is present. An empty set gives no lines at all. With
 * nothing but audioInputTokens at 600, the result is one line that shows 600 for input and a dash
 * for output.
 */
function assumptionLines(set: RealtimeCostAssumptionSet): string[] {
  const { inputOutputSplit, audioTokensPerSecond: rate } = set;
  // The defaults turn undefined into null, so the single test against null below covers both, and
  // a count of 0 still gets its line.
  const { audioInputTokens = null, audioOutputTokens = null } = set;
  const lines = [
    inputOutputSplit && `用量切分：${inputOutputSplit}`,
    rate &&
      `音频 token 速率：输入 ${rate.input ?? "—"}/秒 · 输出 ${rate.output ?? "—"}/秒${rate.source ? `（来源：${rate.source}）` : ""}`,
    (audioInputTokens !== null || audioOutputTokens !== null) &&
      `按此折算的每分钟 token 数：输入 ${audioInputTokens ?? "—"} · 输出 ${audioOutputTokens ?? "—"}`,
    set.textTokensModeled === false && "未计入文字 token（纯音频对话，无真实用量可参照其占比）",
  ];
  // Conditions that did not hold have left false, null, undefined or "" in the array; these are
  // dropped here. The cast is needed because the filter's test does not narrow the element type.
  return lines.filter((line) => typeof line === "string" && line !== "") as string[];
}

function RealtimeCostEstimateCard({ estimate }: { estimate: VoiceCostEstimate }) {
  if (estimate.priceMissing) {
    // A missing reason is looked up as "", which the map does not hold, so it ends in the same
    // general text as a code that is not listed.
    const reason = COST_ESTIMATE_MISSING_REASONS.get(estimate.missingReason ?? "");
    return (
      <Alert variant="warning">
        {`成本估算不可用：${reason ?? "实时管线没有价格记录"}。 去「AI API 管理 → 模型能力与价格」补上对应 Provider/Model 的价格（service_type=realtime_tokens）。`}
        <PriceLookupMissNote tuple={estimate.searchedFor as PriceLookupTuple | null | undefined} />
      </Alert>
    );
  }
  return (
    <CostCard>
      <Alert variant="warning">
        按官方费率与<strong>假设</strong>
        用量推算，不是历史真实用量的统计结果（区别于下方「组合管线」估算所依据的 2026-08-13
        影子计费真实数据）——实时管线按分钟连续计费，暂无自身历史用量可参照，仅供粗估，不建议据此精算成本。
      </Alert>
      <ul className="space-y-1 text-muted-foreground">
        {assumptionLines(estimate.assumptions ?? {}).map((line) => (
          <li key={line}>{line}</li>
        ))}
      </ul>
      <dl className="grid grid-cols-2 gap-4">
        <CostCell label="每分钟" value={`${estimate.pointsPerMinute ?? "—"} 点`} />
        <CostCell label="引用价格" value={describeRealtimePriceRef(estimate.priceRef) || "—"} />
      </dl>
    </CostCard>
  );
}

interface CostEstimatePanelProps {
  estimate: VoiceCostEstimate | null | undefined;
  modeKey: string;
}

/** What a role costs learners, as the backend has worked it out. */
export function CostEstimatePanel({ estimate, modeKey }: CostEstimatePanelProps) {
  if (!estimate) return null;
  // Any other key, including the empty one the editor passes for a role without a mode, gets the
  // composed layout.
  const isRealtime = modeKey === "free_conversation" || modeKey === "realtime_translation";
  // The capital letter matters: JSX would take a lowercase name for an HTML element.
  const Estimate = isRealtime ? RealtimeCostEstimateCard : ComposedCostEstimateCard;
  return <Estimate estimate={estimate} />;
}
