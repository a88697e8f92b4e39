/*
 * Defines which variables prompts and stems may hold, finds the others, and fills stems with
 * values. Prompt variables have double braces and one fixed list; stem variables have single
 * braces and a list for each handler. Checking and filling are independent: `renderStemTemplate`
 * knows no handler and replaces whichever of its variables occur.
 */
import type { AnswerItem } from "../model/answerText";

/** Filled when a batch's prompt is made. */
export const PROMPT_VARIABLES = [
  "{{batch_id}}",
  "{{batch_items}}",
  "{{questions_per_item}}",
  "{{difficulty_rank}}",
  "{{batch_added_prompt}}",
];

const ITEM_VARIABLES = ["{word}", "{pos}", "{meaning_cn}", "{meaning_en}"];

/** Filled for each question. */
const STEM_VARIABLES_BY_HANDLER: ReadonlyMap<string, readonly string[]> = new Map([
  ["choice_fixed_stem", ITEM_VARIABLES],
  ["choice_with_context", [...ITEM_VARIABLES, "{context}", "{target_text}"]],
  ["sentence_cloze_choice", [...ITEM_VARIABLES, "{sentence_with_blank}"]],
]);

/**
 * A missing or unknown handler gives an empty list, which makes any stem variable unsupported.
 */
export const stemVariablesOf = (handler: string | null | undefined): readonly string[] =>
  STEM_VARIABLES_BY_HANDLER.get(handler ?? "") ?? [];

/**
 * Needs a global `token`, or `match` would return only the first hit. Without a hit it returns
 * null, from which `Set` makes an empty set.
 */
const findOthers = (text: string, token: RegExp, allowed: readonly string[]): string[] =>
  [...new Set(text.match(token))].filter((found) => !allowed.includes(found));

export const findUnsupportedPromptVariables = (prompt: string): string[] =>
  findOthers(prompt, /\{\{[^}]+\}\}/g, PROMPT_VARIABLES);

/**
 * The token admits no braces inside, so `{{batch_id}}` in a stem is reported as `{batch_id}`.
 */
export const findUnsupportedStemVariables = (
  stem: string,
  handler: string | null | undefined,
): string[] => findOthers(stem, /\{[^{}]+\}/g, stemVariablesOf(handler));

export interface StemValues {
  item?: Partial<AnswerItem> | undefined;
  context?: string;
  target_text?: string;
  sentence_with_blank?: string;
}

/**
 * Known variables without a value become empty text, while unknown ones stay as typed.
 */
export function renderStemTemplate(stem: string, values: StemValues): string {
  const { item = {}, context, target_text, sentence_with_blank } = values;
  const variables = [
    ["{word}", item.word],
    ["{pos}", item.pos],
    ["{meaning_cn}", item.meaning_cn],
    ["{meaning_en}", item.meaning_en],
    ["{context}", context],
    ["{target_text}", target_text || item.word],
    ["{sentence_with_blank}", sentence_with_blank],
  ] as const;
  // The replacement is a function so that a `$&` or `$1` in a value is inserted literally and not
  // read as a pattern.
  return variables.reduce(
    (text, [variable, value]) => text.replaceAll(variable, () => value ?? ""),
    stem,
  );
}

/**
 * Has a value for each variable that can be filled, so the preview works for a stem of any
 * handler.
 */
export const STEM_PREVIEW_SAMPLE: StemValues = {
  item: { word: "stock", pos: "n", meaning_cn: "股票", meaning_en: "shares of company" },
  context: "The company issued new stock.",
  target_text: "stock",
  sentence_with_blank: "She made a ______ decision.",
};
