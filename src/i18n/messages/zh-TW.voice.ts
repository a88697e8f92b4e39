/*
 * Collects the Traditional Chinese texts for chat, scenes and voice practice into a single table,
 * checked for completeness against the English voice keys.
 */
import type { EN_VOICE_MESSAGES } from "./en.voice";
import { chat } from "./zh-TW/voice/chat";
import { chatCelebration } from "./zh-TW/voice/chatCelebration";
import { chatCustom } from "./zh-TW/voice/chatCustom";
import { chatScene } from "./zh-TW/voice/chatScene";
import { scene } from "./zh-TW/voice/scene";
import { sceneImmersive } from "./zh-TW/voice/sceneImmersive";
import { sceneReport } from "./zh-TW/voice/sceneReport";
import { voiceHistory } from "./zh-TW/voice/voiceHistory";
import { voiceLauncher } from "./zh-TW/voice/voiceLauncher";
import { voicePractice } from "./zh-TW/voice/voicePractice";
import { voiceRealtime } from "./zh-TW/voice/voiceRealtime";
import { voiceReport } from "./zh-TW/voice/voiceReport";
import { voiceResult } from "./zh-TW/voice/voiceResult";
import { voiceTranslation } from "./zh-TW/voice/voiceTranslation";
import { voiceTutor } from "./zh-TW/voice/voiceTutor";
import { voiceWallet } from "./zh-TW/voice/voiceWallet";

/**
 * Sections such as chat, chatScene, voiceLauncher and voiceWallet are plain objects without a
 * check, so this clause is where a key they lack comes to light. A misspelt key shows up as its
 * correct spelling missing, not as an unknown extra.
 */
export const ZH_TW_VOICE_MESSAGES = {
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
