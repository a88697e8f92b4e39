/** Why the backend does not let enforced billing begin. */
const ENFORCED_BLOCKER_LABELS = new Map([
  ["voice_point_type_not_ready", "语音点类型未启用或未开启预占"],
  ["registration_trial_coverage_incomplete", "仍有活跃账户未发放注册体验点"],
  ["monthly_target_coverage_incomplete", "仍有付费/高级会员未达本月目标点数"],
  ["demo_balance_incorrect", "演示账户余额与规则金额不一致"],
  ["no_active_price_version", "无生效价格版本"],
  ["no_active_billing_policy", "无生效计费策略"],
  ["assess_provider_unavailable", "评估 Provider 未就绪"],
  ["enforced_schema_incomplete", "强制计费所需数据库结构不完整"],
  ["active_reservations_present", "仍有活跃的点数预占未结算"],
  ["provider_intents_in_flight", "仍有进行中的供应商调用"],
  ["charge_operations_in_flight", "仍有进行中的扣费操作"],
  ["reconcile_pending", "仍有待对账记录"],
  ["assess_availability_unknown", "评估 Provider 可用性未知（需先确认可用）"],
  ["reconcile_status_unknown", "待对账状态未知（需先确认为 0）"],
  ["canary_email_format_invalid", "canary 邮箱格式不合法"],
  ["canary_is_demo_account", "canary 不能是共享演示账户"],
  ["canary_account_not_found", "canary 账户不存在"],
  ["canary_account_not_active", "canary 账户不是活跃状态"],
  ["canary_has_no_spendable_balance", "canary 账户没有可用语音点余额"],
  ["canary_has_active_hold", "canary 账户有未结算的点数预占"],
]);

/**
 * Codes with this prefix carry a variable part after the colon, so they cannot be keys of the map
 * above.
 */
const RULE_NOT_READY = "voice_rule_not_ready:";

function blockerLabel(code: string): string {
  // Takes what stands between the first and the second colon: voice_rule_not_ready:abc becomes
  // 规则未就绪：abc. With nothing after the colon the label ends there.
  if (code.startsWith(RULE_NOT_READY)) return `规则未就绪：${code.split(":")[1] ?? ""}`;
  // A code without a label is shown raw, so a blocker that the map does not know still appears in
  // the list.
  return ENFORCED_BLOCKER_LABELS.get(code) ?? code;
}

/**
 * Keeps the order and any repeats of the codes. An empty list gives an empty string.
 */
export const blockerLabels = (codes: readonly string[]) => codes.map(blockerLabel).join("；");

/**
 * Each key is service, one space, mode, exactly as pipelineRowLabel joins them. The service alone
 * would not do: llm_tokens and realtime_tokens each stand here with two modes.
 */
const PIPELINE_ROW_LABELS = new Map([
  ["pronunciation_assessment pronunciation_practice", "发音评估"],
  ["speech_to_text speaking_training", "VTT · 语音识别"],
  ["llm_tokens speaking_training", "VTT · 对话模型"],
  ["text_to_speech speaking_training", "VTT · 语音合成"],
  ["llm_tokens llm_generation", "AI 内容生成"],
  ["realtime_tokens free_conversation", "RTV · 老外聊天"],
  ["realtime_tokens realtime_translation", "RTI · 语音翻译"],
]);

/**
 * A null mode makes a key such as "llm_tokens null", which matches no entry. The fallback then
 * drops the empty part and shows llm_tokens alone, while an unknown pair a and b shows as "a · b".
 */
export const pipelineRowLabel = (service: string, mode: string | null | undefined) =>
  PIPELINE_ROW_LABELS.get(`${service} ${mode}`) ?? [service, mode].filter(Boolean).join(" · ");

const CHARGED_OPERATION_LABELS = new Map([
  ["word_assessment", "发音评估"],
  ["reference_audio", "范音 / 篇章合成"],
  ["tutor_turn_stt", "VTT · 语音识别"],
  ["tutor_turn_llm", "VTT · 对话模型"],
  ["tutor_turn_audio", "VTT · 语音合成"],
  ["realtime_conversation", "实时对话（RTV / RTI）"],
  ["llm_generation", "AI 内容生成"],
]);
/**
 * An unknown operation type is shown as it came.
 */
export const operationLabel = (type: string) => CHARGED_OPERATION_LABELS.get(type) ?? type;

const VOICE_MODE_LABELS = new Map([
  ["pronunciation_practice", "口语练习"],
  ["speaking_training", "VTT 外教模式"],
  ["free_conversation", "RTV 老外聊天"],
  ["realtime_translation", "RTI 语音翻译"],
  ["llm_generation", "AI 内容生成"],
]);
export const voiceModeLabel = (mode: string) => VOICE_MODE_LABELS.get(mode) ?? mode;

/**
 * Null and undefined count as 0 and read "0 点". Digit grouping follows the browser's locale, so
 * 12345 reads "12,345 点" in an English one.
 */
export const formatPoints = (points: number | null | undefined) =>
  `${(points ?? 0).toLocaleString()} 点`;
