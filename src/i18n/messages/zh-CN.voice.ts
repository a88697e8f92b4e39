/*
 * Collects the Simplified Chinese text for voice chat, scenes, practice, reports and the voice
 * wallet into one flat object, with the English voice set as a type-only list of required ids.
 */
import type { EN_VOICE_MESSAGES } from "./en.voice";
import { chat } from "./zh-CN/voice/chat";
import { chatCelebration } from "./zh-CN/voice/chatCelebration";
import { chatCustom } from "./zh-CN/voice/chatCustom";
import { chatScene } from "./zh-CN/voice/chatScene";
import { scene } from "./zh-CN/voice/scene";
import { sceneImmersive } from "./zh-CN/voice/sceneImmersive";
import { sceneReport } from "./zh-CN/voice/sceneReport";
import { voiceHistory } from "./zh-CN/voice/voiceHistory";
import { voiceLauncher } from "./zh-CN/voice/voiceLauncher";
import { voicePractice } from "./zh-CN/voice/voicePractice";
import { voiceRealtime } from "./zh-CN/voice/voiceRealtime";
import { voiceReport } from "./zh-CN/voice/voiceReport";
import { voiceResult } from "./zh-CN/voice/voiceResult";
import { voiceTranslation } from "./zh-CN/voice/voiceTranslation";
import { voiceTutor } from "./zh-CN/voice/voiceTutor";
import { voiceWallet } from "./zh-CN/voice/voiceWallet";

/**
 * chat, chatScene, voiceLauncher and voiceWallet are plain objects without a check of their own,
 * so this is where a missing id in them surfaces. A misspelt id shows up only as the correct one
 * being absent.
 */
export const ZH_CN_VOICE_MESSAGES = {
  ...chat,
  ...chatCelebration,
  ...chatCustom,
  ...chatScene,
  ...scene,
  ...sceneImmersive,
  ...sceneReport,
  ...voiceHistory,
  ...voiceLauncher,
  ...voicePractice,
  ...voiceRealtime,
  ...voiceReport,
  ...voiceResult,
  ...voiceTranslation,
  ...voiceTutor,
  ...voiceWallet,
} satisfies Record<keyof typeof EN_VOICE_MESSAGES, string>;
