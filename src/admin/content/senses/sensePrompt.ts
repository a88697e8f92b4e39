/*
 * Writes the prompt for a batch: the fixed head, then one line for each item with its fields
 * joined by "|". Each line starts with the item's number, which ties an answer back to its word.
 */
import { cleanPromptField } from "../api/answerFormat";
import { PROMPT_HEAD } from "./promptTexts";
import type { WordSenseBatch } from "./senseBatch";

export const ESTIMATED_SENSES_PER_WORD = 2.6;

export interface WordSensePromptResult {
  prompt_text: string;
  input_line_count: number;
  estimated_output_rows: number;
  generated_at: Date;
}

const NUMERALS = new Set(["m", "number", "numeral"]);

/**
 * "Number." loses its dot and its capital and becomes "num"; values outside `NUMERALS` are passed
 * on in lower case.
 */
function promptPos(value: string): string {
  const pos = cleanPromptField(value).replace(/\.$/, "").toLowerCase();
  return NUMERALS.has(pos) ? "num" : pos;
}

export function buildWordSensePrompt(
  { items }: Pick<WordSenseBatch, "items">,
  now: Date,
): WordSensePromptResult {
  const lines = items.map(({ number, word, pos, translation, definition }) =>
    [
      number,
      cleanPromptField(word),
      promptPos(pos),
      cleanPromptField(translation),
      cleanPromptField(definition),
    ].join("|"),
  );
  // The head's lines aren't counted: 40 items give 40 input lines and an estimate of 104 rows.
  return {
    prompt_text: [...PROMPT_HEAD, ...lines].join("\n"),
    input_line_count: lines.length,
    estimated_output_rows: Math.round(lines.length * ESTIMATED_SENSES_PER_WORD),
    generated_at: now,
  };
}
