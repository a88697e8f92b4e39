/*
 * Mirrors the ids of ../en/audio, which cover playback, script editing and the paid-only notices.
 */
import type { audio as en } from "../en/audio";

/**
 * An id added to or removed from that English group has to change here too, or type checking
 * fails.
 */
export const audio = {
  "audio.editScriptTooltip": "",
  "audio.editingLabel": "",
  "audio.explanationLabel": "",
  "audio.generateScriptFailed": "",
  "audio.paidOnlyExample": "",
  "audio.paidOnlyExplanation": "",
  "audio.playExampleTooltip": "",
  "audio.playPronunciationTooltip": "",
  "audio.readyToPlay": "",
  "audio.regenerateAudioTooltip": "",
  "audio.regenerateScriptTooltip": "",
  "audio.scriptEmpty": "",
  "audio.scriptPlaceholder": "",
  "audio.scriptRegenerated": "",
  "audio.scriptSaveFailed": "",
  "audio.scriptSaved": "",
  "audio.tapToPlay": "",
} satisfies Record<keyof typeof en, string>;
