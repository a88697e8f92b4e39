import type { OptionDisplayTemplate } from "../api/questionTypes";
import type { AnswerItem, AnswerRow } from "../model/answerText";
import { defaultOptionDisplayTemplates } from "../model/defaultTemplates";

/** Item lines as a prompt shows them, also typed by hand with fields left out. */
export const parseManualItems = (text: string): AnswerItem[] =>
  text
    .split("\n")
    .map((line) => line.trim())
    .filter(Boolean)
    .map((line) => {
      const [code = "", word = "", pos = "", meaning_cn = "", meaning_en = ""] = line
        .split("|")
        .map((field) => field.trim());
      return { code, word, pos, meaning_cn, meaning_en };
    });

export function tallyParseRows(rows: readonly AnswerRow[]): string {
  const count = (status: AnswerRow["status"]) => rows.filter((row) => row.status === status).length;
  return [
    `总行数 ${rows.length}`,
    `成功 ${count("ok")}`,
    `格式错误 ${count("format_error")}`,
    `code 不存在 ${count("missing_code")}`,
    `重复 ${count("duplicate")}`,
    `干扰项不足 ${count("too_few_distractors")}`,
  ].join("，");
}

export const FIRST_ACTIVE = "first_active";
export const RANDOM_ACTIVE = "random_active";

/**
 * Which template a preview card gets: the active ones in turn, the one with the id that `mode` names,
 * or the first active one; for want of those the first.
 */
export function pickPreviewTemplate<T extends { id: string; status: string }>(
  templates: readonly T[],
  mode: string,
  position: number,
): T | undefined {
  const active = templates.filter(({ status }) => status === "active");
  const named = templates.find(({ id }) => id === mode);
  const inTurn = mode === RANDOM_ACTIVE ? active[position % active.length] : named;
  return inTurn ?? active[0] ?? templates[0];
}

export const pickPreviewOptionTemplate = (
  forms: readonly OptionDisplayTemplate[],
  mode: string,
  position: number,
): OptionDisplayTemplate | undefined =>
  pickPreviewTemplate(forms, mode, position) ?? defaultOptionDisplayTemplates()[0];

const SHOWN_OPTIONS = 4;
const chineseOrder = new Intl.Collator("zh-CN");

export const previewOptions = (
  row: Pick<AnswerRow, "correct_option" | "distractor_pool">,
): string[] =>
  [row.correct_option, ...row.distractor_pool]
    .slice(0, SHOWN_OPTIONS)
    .toSorted((a, b) => chineseOrder.compare(a, b));
