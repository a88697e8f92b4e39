import { toast } from "sonner";
import { errorCode } from "@/api/serviceError";

/** The same in every language. */
const SHARED_MESSAGES: Record<string, string> = {
  DIRECT_PROVIDER_NOT_CONFIGURED: "请管理员先配置 AI/TTS Provider",
  PROVIDER_NOT_CONFIGURED: "请管理员先配置 AI/TTS Provider",
  UPSTREAM_STATUS_UNKNOWN: "上游生成状态未知，暂未重复生成以避免重复扣费",
};

/** Words and texts go over different routes, so an exhausted quota reads differently. */
const WORD_MESSAGES: Record<string, string> = {
  ...SHARED_MESSAGES,
  CREDIT_EXHAUSTED: "TTS 额度不足，请稍后重试或联系管理员切换路由",
  QUOTA_EXCEEDED: "TTS 额度不足，请稍后重试或联系管理员切换路由",
};

const TEXT_MESSAGES: Record<string, string> = {
  ...SHARED_MESSAGES,
  CREDIT_EXHAUSTED: "Base44 额度不足，请稍后重试或联系管理员切换路由",
  QUOTA_EXCEEDED: "Base44 额度不足，请稍后重试或联系管理员切换路由",
  MEMBERSHIP_DENIED: "高级语音功能需要会员权限",
  MEMBERSHIP_REQUIRED: "高级语音功能需要会员权限",
  LOCAL_STORAGE_FAILED: "语音已生成但本地保存失败，请稍后重试",
};

const messageFor = (messages: Record<string, string>, error: unknown, fallback: string) => {
  const code = errorCode(error) ?? "";
  return Object.hasOwn(messages, code) ? (messages[code] ?? fallback) : fallback;
};

export function showWordAudioError(error: unknown): void {
  console.error("[audioService] word audio generation failed", error);
  // One toast for all: cards that read themselves aloud would pile them up without a network.
  const id = "word-audio-error";
  toast.error(messageFor(WORD_MESSAGES, error, "单词发音生成失败，请稍后重试"), { id });
}

/** For sentences and explanations. */
export const textAudioErrorMessage = (error: unknown, fallback: string): string =>
  messageFor(TEXT_MESSAGES, error, fallback);

/** The sound is there, but the device cannot play it. */
export const PLAYBACK_FAILED_MESSAGE = "语音暂时无法播放";
