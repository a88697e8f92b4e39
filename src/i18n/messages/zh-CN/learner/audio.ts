/*
 * Simplified Chinese text for word and example playback, and for editing and regenerating the
 * script behind the spoken explanation.
 */
import type { audio as en } from "../../en/learner/audio";

/**
 * Script and audio have separate regenerate labels because they are separate actions. The two
 * paid-only notices also differ: one is for example sentences, the other for explanations.
 */
export const audio = {
  "audio.editScriptTooltip": "编辑讲解稿",
  "audio.editingLabel": "正在编辑讲解稿",
  "audio.explanationLabel": "🎙 中文语音讲解",
  "audio.generateScriptFailed": "讲解稿自动生成失败，请手动编辑。",
  "audio.paidOnlyExample": "例句朗读是付费会员功能，升级后即可使用。",
  "audio.paidOnlyExplanation": "语音讲解是付费会员功能，升级后即可收听。",
  "audio.playExampleTooltip": "朗读例句",
  "audio.playPronunciationTooltip": "播放发音",
  "audio.readyToPlay": "已就绪，点按即可播放",
  "audio.regenerateAudioTooltip": "重新生成语音",
  "audio.regenerateScriptTooltip": "重新生成讲解稿",
  "audio.scriptEmpty": "讲解稿不能为空",
  "audio.scriptPlaceholder": "输入讲解稿…",
  "audio.scriptRegenerated": "讲解稿已重新生成",
  "audio.scriptSaveFailed": "保存失败，请重试。",
  "audio.scriptSaved": "讲解稿已保存",
  "audio.tapToPlay": "点按播放，听过的语音无需等待",
} satisfies Record<keyof typeof en, string>;
