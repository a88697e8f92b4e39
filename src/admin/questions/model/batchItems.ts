import { cleanPromptField } from "@/admin/content/api/answerFormat";
import type { QuestionBatchItem } from "../api/questionBatches";

/** Brings a code of an older form, such as "01-S01" or "12-W3", into today's: "01S1", "12". */
export const normalizeItemCode = (code: string): string =>
  code
    .trim()
    .replace(/^(\d+)-[Ss]0*(\d+)$/, "$1S$2")
    .replace(/^(\d+)-[Ww]\d+$/, "$1");

type ItemTexts = Pick<
  QuestionBatchItem,
  "code" | "word" | "pos" | "meaning_cn" | "meaning_en" | "word_frequency"
>;

/** An item as a prompt shows it: code|word|pos|meaning_cn|meaning_en|collins,bnc,frq. */
export function formatBatchItemLine(item: ItemTexts): string {
  const { collins, bnc, frq } = item.word_frequency ?? {};
  return [
    normalizeItemCode(item.code),
    // Dictionary texts have several lines, and an item has one.
    ...[item.word, item.pos, item.meaning_cn, item.meaning_en].map(cleanPromptField),
    [collins, bnc, frq].map((value) => Math.trunc(value ?? 0)).join(","),
  ].join("|");
}

export const formatBatchItems = (items: readonly ItemTexts[]): string =>
  items.map(formatBatchItemLine).join("\n");

export interface PromptValues {
  batchId: string;
  items: string;
  addedPrompt: string | null | undefined;
  questionsPerItem: number | null | undefined;
  difficultyRanks: string;
}

/** In this order: what an earlier value brings in is filled as well. */
export function fillPromptVariables(
  template: string | null | undefined,
  values: PromptValues,
): string {
  const variables = [
    ["{{batch_id}}", values.batchId],
    ["{{batch_items}}", values.items],
    ["{{questions_per_item}}", String(values.questionsPerItem || 1)],
    ["{{difficulty_rank}}", values.difficultyRanks],
    ["{{batch_added_prompt}}", values.addedPrompt ?? ""],
  ] as const;
  return variables.reduce(
    // "$&" in a text has no meaning of its own.
    (text, [variable, value]) => text.replaceAll(variable, () => value),
    template ?? "",
  );
}
