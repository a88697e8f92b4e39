import { IDLE_PROGRESS, type WordSenseImportProgress } from "./importQueue";
import type { ImportMode, WordSenseImportResult } from "./importRecords";
import { parseWordSenseAnswer, type WordSenseParseResult } from "./parsedRows";
import type { WordSenseBatch } from "./senseBatch";
import { buildWordSensePrompt, type WordSensePromptResult } from "./sensePrompt";

export type Step = 1 | 2 | 3 | 4 | 5;

export interface Wizard {
  step: Step;
  planId: string;
  batchId: string;
  batch: WordSenseBatch | null;
  prompt: WordSensePromptResult | null;
  answer: string;
  parsed: WordSenseParseResult | null;
  mode: ImportMode;
  /** Ticked for what is about to be written, and for nothing else. */
  isConfirmed: boolean;
  progress: WordSenseImportProgress;
  result: WordSenseImportResult | null;
  /** What "继续导入" goes on with. A later retry of failed rows has a result of its own. */
  paused: WordSenseImportResult | null;
}

// Each step stands on the one before: what is chosen anew takes with it all that came after.
const BEFORE_IMPORT = { isConfirmed: false, progress: IDLE_PROGRESS, result: null, paused: null };
const BEFORE_PARSING = { parsed: null, ...BEFORE_IMPORT };
const BEFORE_BATCH = {
  batch: null,
  prompt: null,
  answer: "",
  // Not that of the batch before: it may delete senses.
  mode: "fill_missing",
  ...BEFORE_PARSING,
} as const;

export const NEW_WIZARD: Wizard = { step: 1, planId: "", batchId: "", ...BEFORE_BATCH };

export const choosePlan = (wizard: Wizard, planId: string): Wizard => ({
  ...wizard,
  ...BEFORE_BATCH,
  planId,
  batchId: "",
});

export const chooseBatch = (wizard: Wizard, batchId: string): Wizard => ({
  ...wizard,
  ...BEFORE_BATCH,
  batchId,
});

export const changeAnswer = (wizard: Wizard, answer: string): Wizard =>
  answer === wizard.answer ? wizard : { ...wizard, ...BEFORE_PARSING, answer };

export const changeParsed = (wizard: Wizard, parsed: WordSenseParseResult): Wizard => ({
  ...wizard,
  ...BEFORE_IMPORT,
  parsed,
});

/** Makes what the step shows: a fresh prompt at each visit, the parsed rows when there are none yet. */
export function openStep(wizard: Wizard, step: Step, now: Date): Wizard {
  const { batch, answer, parsed } = wizard;
  if (!batch) return { ...wizard, step: 1 };
  if (step === 2 && batch.items.length > 0) {
    return { ...wizard, step, prompt: buildWordSensePrompt(batch, now) };
  }
  if (step === 4 && answer && !parsed) {
    return { ...wizard, step, parsed: parseWordSenseAnswer(answer, batch.mapping, now) };
  }
  return { ...wizard, step };
}
