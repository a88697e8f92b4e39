import { chat } from "./en/voice/chat";
import { chatCelebration } from "./en/voice/chatCelebration";
import { chatCustom } from "./en/voice/chatCustom";
import { chatScene } from "./en/voice/chatScene";
import { scene } from "./en/voice/scene";
import { sceneImmersive } from "./en/voice/sceneImmersive";
import { sceneReport } from "./en/voice/sceneReport";
import { voiceHistory } from "./en/voice/voiceHistory";
import { voiceLauncher } from "./en/voice/voiceLauncher";
import { voicePractice } from "./en/voice/voicePractice";
import { voiceRealtime } from "./en/voice/voiceRealtime";
import { voiceReport } from "./en/voice/voiceReport";
import { voiceResult } from "./en/voice/voiceResult";
import { voiceTranslation } from "./en/voice/voiceTranslation";
import { voiceTutor } from "./en/voice/voiceTutor";
import { voiceWallet } from "./en/voice/voiceWallet";

export const EN_VOICE_MESSAGES = {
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
};
