import { ENDPOINTER_DEFAULTS, endSilenceOverride } from "../turn/endpointerConfig";

function countSpokenWords(text: string): number {
  const pieces = text.replace(/[‘’]/g, "'").split(/[^A-Za-z0-9'-]+/);
  return pieces.filter((piece) => /[A-Za-z0-9]/.test(piece)).length;
}

/** The longest recording of a line: a long one takes longer to say. */
export function learnerRecordingBudgetMs(text: string, vadEndSilenceMs?: unknown): number {
  const config = { ...ENDPOINTER_DEFAULTS, ...endSilenceOverride(vadEndSilenceMs) };
  const wantedMs = config.baseRecordingMs + countSpokenWords(text) * config.perWordMs;
  return Math.min(config.maxRecordingMaxMs, Math.max(config.maxRecordingMinMs, wantedMs));
}
