import type { TierCode } from "./records";

const tier = (sort_order: number, tier_code: TierCode, tier_name: string, description: string) => ({
  tier_code,
  tier_name,
  description,
  is_active: true,
  sort_order,
});

export const tierRecords = [
  tier(1, "registered_member", "注册会员", "注册即可使用"),
  tier(2, "paid_member", "付费会员", "解锁进阶内容、讨论区和自建单词本"),
  tier(3, "premium_member", "高级会员", "更多练习和语音点数"),
];

export type CapabilityValue = boolean | number | string | null;

export interface Capability {
  code: string;
  name: string;
  category: string;
  status: "active" | "planned" | "deprecated";
  is_enforced: boolean;
  is_publicly_listed: boolean;
  value_type: "boolean" | "number" | "text";
  dev_note: string;
  /** A number of null means "without limit". */
  values: Record<TierCode, CapabilityValue>;
}

/** [code, name, category, registered, paid, premium, hidden from the public?] */
type Row = [string, string, string, CapabilityValue, CapabilityValue, CapabilityValue, "hidden"?];

const rows: Row[] = [
  ["can_access_advanced_tab", "进阶学习内容", "单词", false, true, true],
  ["can_use_advanced_audio", "语音讲解", "单词", false, true, true],
  ["can_access_discussion", "单词讨论区", "单词", false, true, true],
  ["can_create_custom_wordbooks", "自建单词本", "单词本", false, true, true],
  ["can_use_premium_vocabularies", "会员词库", "单词本", false, true, true],
  ["daily_add_words_limit", "每日新增单词", "单词本", 3, null, null],
  ["can_view_ai_explanation", "AI 题目讲解", "练习", false, true, true],
  ["daily_reinforcement_rounds_limit", "每日强化练习轮数", "练习", 2, 10, null],
  ["daily_challenge_limit", "每日挑战次数", "练习", 3, 20, null],
  ["voice_point_grant_frequency", "语音点数发放", "语音", "none", "monthly", "weekly"],
  [
    "voice_point_grant_rule_code",
    "语音点数规则",
    "语音",
    null,
    "voice_monthly",
    "voice_weekly",
    "hidden",
  ],
];

export const seedCapabilities = (): Capability[] =>
  rows.map(([code, name, category, registered, paid, premium, hidden]) => ({
    code,
    name,
    category,
    status: "active",
    is_enforced: true,
    is_publicly_listed: !hidden,
    value_type: valueType(registered),
    dev_note: "",
    values: { registered_member: registered, paid_member: paid, premium_member: premium },
  }));

function valueType(value: CapabilityValue): Capability["value_type"] {
  if (typeof value === "boolean") return "boolean";
  return typeof value === "number" ? "number" : "text";
}
