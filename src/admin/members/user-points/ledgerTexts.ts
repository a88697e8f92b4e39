import { formatPoints, type LedgerRound } from "../api/points";

const VOICE_MODE_LABELS: Readonly<Record<string, string>> = {
  speaking_training: "VTT 模式",
  free_conversation: "RTV 模式",
  realtime_translation: "RTI 模式",
  pronunciation_practice: "发音评测",
  llm_generation: "AI 自由练习",
  session_evaluation: "会话点评",
};

const PRACTICE_SOURCE_LABELS: Readonly<Record<string, string>> = {
  recent_learning: "单词",
  recent_word_examples: "例句",
  scene_dialogue: "情境逐句",
  scene_pack: "情境包",
  custom_dialogue: "自定义情境",
  custom_passage: "自定义篇章",
};

const labelOf = (labels: Readonly<Record<string, string>>, value: string) =>
  (Object.hasOwn(labels, value) && labels[value]) || value;

/** The mode, and what was practised or with whom. */
export function roundLabel(round: LedgerRound): string {
  const { voice_mode, practice_source_type, role_profile_name, role_profile_key } = round;
  const mode = voice_mode ? labelOf(VOICE_MODE_LABELS, voice_mode) : "—";
  const detail = practice_source_type
    ? labelOf(PRACTICE_SOURCE_LABELS, practice_source_type)
    : role_profile_name || role_profile_key || "—";
  return `${mode} · ${detail}`;
}

export function roundRemark(round: LedgerRound): string {
  const { turns, segment_count, entries, session_eval_entries } = round;
  if (turns?.length) return `共 ${turns.length} 轮`;
  if (segment_count) return `共 ${segment_count} 段`;
  if (entries && entries.length > 1) return `共 ${entries.length} 笔`;
  return entries?.[0]?.reason || (session_eval_entries?.length ? "本场点评" : "—");
}

export function formatLedgerDuration(durationMs: unknown): string {
  const seconds = Math.round(Math.max(0, Number(durationMs) || 0) / 1000);
  if (seconds < 60) return `${seconds} 秒`;
  const hours = Math.floor(seconds / 3600);
  const rest = `${Math.floor((seconds % 3600) / 60)} 分 ${seconds % 60} 秒`;
  return hours > 0 ? `${hours} 小时 ${rest}` : rest;
}

const orDash = <T>(value: T | null | undefined, format: (value: T) => string) =>
  value == null ? "—" : format(value);

export const formatVoiceMetrics = (metrics: NonNullable<LedgerRound["voice_metrics"]>) =>
  [
    `TTS ${orDash(metrics.tts_voice_duration_ms, formatLedgerDuration)}`,
    `用户 ${orDash(metrics.user_voice_duration_ms, formatLedgerDuration)}`,
    `空白 ${orDash(metrics.blank_duration_ms, formatLedgerDuration)}`,
    `LLM ${orDash(metrics.llm_output_char_count, formatPoints)} 字`,
  ].join(" · ");

export const formatSignedPoints = (amount: unknown) =>
  `${Number(amount) > 0 ? "+" : ""}${formatPoints(amount)}`;
