/*
 * Shows two groups of totals from the billing overview: what assessment calls cost at the
 * provider, and what shadow billing would have charged users. Both cards only read and format;
 * nothing is loaded or changed here. Missing counts are shown as 0, whereas a missing price
 * version gets a text of its own, since it is not the same as a price of zero.
 */
import { formatMicroUsd, formatUsd4 } from "@/admin/kit/microUsd";
import { SettingsCard } from "@/admin/kit/SettingsCard";
import { formatBrowserTime } from "@/admin/kit/times";
import type { VoiceBillingOverview } from "../api/voiceBilling";
import { formatPoints } from "./billingTexts";
import { SettingsRow } from "./SettingsRow";

const NO_PRICE = "无生效价格版本";

export function ProviderStatsCard({ overview }: { overview: VoiceBillingOverview }) {
  // `price_version` can be absent, so the price rows each need a fallback. The provider row tries
  // the price first, then the assessment settings.
  const { assess, price_version: price, provider_stats } = overview;
  const stats = provider_stats ?? {};
  // Kept apart from the estimated cost, which cannot include these calls; the note beside that
  // amount appears only above 0.
  const unknown = stats.provider_cost_unknown_count ?? 0;
  // Without a price this passes on the empty value, and the row's `??` then shows `NO_PRICE`. With
  // one it reads as amount, slash, quantity and unit, for example "… / 1 hour"; an amount that
  // formats to nothing becomes a dash.
  const rate =
    price &&
    `${formatMicroUsd(price.price_amount_microusd) || "—"} / ${price.price_quantity ?? 0} ${price.billing_unit ?? ""}`;
  // The order must match the row's label, 成功 / 失败 / 超时 / 放弃, because only the position tells the
  // numbers apart. Counts of 10, 1, none and 2 read "10 / 1 / 0 / 2".
  const outcomes = [
    stats.succeeded_count,
    stats.failed_count,
    stats.timeout_count,
    stats.abandoned_count,
  ];
  return (
    <SettingsCard
      title="发音评估 · 供应商侧（真实 Azure 成本）"
      description="仅发音评估：调用生命周期、估算成本、未知成本这几列只有这条管线会写。累计成本是每次调用按当时锁定的价格版本计算后汇总，不会用当前费率重算历史。对账 Azure Portal 用这组；含失败/超时/放弃的调用。"
    >
      <div>
        <SettingsRow label="当前计价 Provider">
          {price?.provider || assess?.provider_key || assess?.provider || "未配置"}
        </SettingsRow>
        <SettingsRow label="当前价格版本">
          {price ? (
            <>
              {price.id}
              <p className="text-muted-foreground">
                {`${price.service_type ?? ""} · ${price.region || "全区域"}`}
              </p>
            </>
          ) : (
            <span className="text-destructive">{NO_PRICE}</span>
          )}
        </SettingsRow>
        <SettingsRow label="当前费率">{rate ?? NO_PRICE}</SettingsRow>
        <SettingsRow label="供应商调用数">{stats.provider_call_count ?? 0}</SettingsRow>
        <SettingsRow label="成功 / 失败 / 超时 / 放弃">
          {outcomes.map((count) => count ?? 0).join(" / ")}
        </SettingsRow>
        <SettingsRow label="累计供应商成本（已确认）">
          {formatUsd4(stats.total_provider_cost_microusd)}
        </SettingsRow>
        <SettingsRow label="估算成本（超时/未确认）">
          {formatUsd4(stats.total_estimated_provider_cost_microusd)}
          {unknown > 0 && `（${unknown} 条未知）`}
        </SettingsRow>
        <SettingsRow label="缺价格记录数">{stats.provider_price_missing_count ?? 0}</SettingsRow>
        <SettingsRow label="最近一次调用">
          {formatBrowserTime(stats.last_call_at, "暂无")}
        </SettingsRow>
      </div>
    </SettingsCard>
  );
}

interface ShadowStatsCardProps {
  /**
   * The overview may lack these figures, so the caller has to check for them before rendering the
   * card.
   */
  stats: NonNullable<VoiceBillingOverview["user_theoretical_stats"]>;
}

/**
 * Sets the points that would have been charged beside those that were. The second figure is read
 * from the data and not written as a fixed 0, so the card shows what was really recorded.
 */
export function ShadowStatsCard({ stats }: ShadowStatsCardProps) {
  return (
    <SettingsCard
      title="影子计费（从未实扣）"
      description="只统计影子模式下写入的操作——发音评估与范音合成。VTT / RTV / 内容生成在影子模式下根本不建行，真实扣点看上方「全管线」表。实扣点数在此恒为 0，由数据库约束保证。"
    >
      <div>
        <SettingsRow label="可计费操作数">{stats.chargeable_operations ?? 0}</SettingsRow>
        <SettingsRow label="累计参考成本">
          {formatUsd4(stats.total_reference_cost_microusd)}
        </SettingsRow>
        <SettingsRow label="累计应扣点数（未实扣）">
          {formatPoints(stats.total_would_be_charge_points)}
        </SettingsRow>
        <SettingsRow label="累计实扣点数">
          {formatPoints(stats.total_final_charge_points)}
        </SettingsRow>
        <SettingsRow label="缺价格记录数">{stats.price_missing_count ?? 0}</SettingsRow>
      </div>
    </SettingsCard>
  );
}
