/*
 * Provides Traditional Chinese texts for playing pronunciations, example sentences and spoken
 * explanations, and for editing the explanation script.
 */
import type { audio as en } from "../../en/learner/audio";

/**
 * Script and audio are regenerated separately, so their tooltips must stay distinct. The two
 * paidOnly texts likewise name different features: example reading and explanations.
 */
export const audio = {
  "audio.editScriptTooltip": "編輯講解稿",
  "audio.editingLabel": "正在編輯講解稿",
  "audio.explanationLabel": "🎙 中文語音講解",
  "audio.generateScriptFailed": "講解稿自動產生失敗，請手動編輯。",
  "audio.paidOnlyExample": "例句朗讀是付費會員功能，升級後即可使用。",
  "audio.paidOnlyExplanation": "語音講解是付費會員功能，升級後即可收聽。",
  "audio.playExampleTooltip": "朗讀例句",
  "audio.playPronunciationTooltip": "播放發音",
  "audio.readyToPlay": "已就緒，點一下即可播放",
  "audio.regenerateAudioTooltip": "重新產生語音",
  "audio.regenerateScriptTooltip": "重新產生講解稿",
  "audio.scriptEmpty": "講解稿不能空白",
  "audio.scriptPlaceholder": "輸入講解稿…",
  "audio.scriptRegenerated": "講解稿已重新產生",
  "audio.scriptSaveFailed": "儲存失敗，請重試。",
  "audio.scriptSaved": "講解稿已儲存",
  "audio.tapToPlay": "點一下播放，聽過的語音不用再等",
} satisfies Record<keyof typeof en, string>;
