/*
 * Draws one parsed answer row as a question card that can be tried out: the stem filled from the
 * row, its options as buttons, and a verdict line once an option is chosen. The card keeps no
 * state. The chosen place comes in from the parent and a press goes back through `onChoose`, so
 * the verdict appears on the next render.
 */
import { cn } from "@/ui/cn";
import { Markdown } from "@/ui/Markdown";
import type { OptionDisplayTemplate, StemTemplate } from "../api/questionTypes";
import type { AnswerRow } from "../model/answerText";
import { previewOptions } from "./benchRules";
import { renderStemTemplate } from "./templateVariables";

const LAYOUTS = {
  vertical: { list: "flex flex-col gap-2", option: "w-full rounded-lg px-3 py-2" },
  two_column: { list: "grid grid-cols-2 gap-2", option: "rounded-lg px-3 py-2" },
  compact: { list: "flex flex-wrap gap-1.5", option: "rounded-md px-2.5 py-1 text-sm" },
  card: { list: "flex flex-col gap-2.5", option: "w-full rounded-xl bg-card p-3 shadow-sm" },
};

/**
 * A missing or unknown layout falls back to vertical, so the result can be destructured without a
 * check.
 */
const layoutOf = (layout: string | undefined) =>
  layout === "two_column" || layout === "compact" || layout === "card"
    ? LAYOUTS[layout]
    : LAYOUTS.vertical;

interface PreviewCardProps {
  row: AnswerRow;
  stem: StemTemplate | undefined;
  form: OptionDisplayTemplate | undefined;
  /** The place of the chosen option, as two may read alike. */
  chosen: number | undefined;
  /**
   * Gets an index into `previewOptions(row)`, which is sorted, and not a place in
   * `distractor_pool`.
   */
  onChoose: (option: number) => void;
}

export function PreviewCard({ row, stem, form, chosen, onChoose }: PreviewCardProps) {
  const { item, correct_option } = row;
  const options = previewOptions(row);
  const answer = chosen === undefined ? undefined : options[chosen];
  // Compares texts, so two options that read alike are judged alike. Before a choice `answer` is
  // undefined and this value goes unused, as the verdict line is left out.
  const isRight = answer === correct_option;
  // Without a form the options stand vertically and carry letters, since only "none" hides them;
  // index 0 gives code point 65, "A".
  const { list, option: optionClass } = layoutOf(form?.layout);
  return (
    <li className="min-w-0 space-y-3 rounded-xl border border-border p-4">
      <p className="text-sm text-muted-foreground">
        <span className="font-medium text-foreground">{item?.word}</span> {item?.pos}
      </p>
      <Markdown>{renderStemTemplate(stem?.text ?? "", row)}</Markdown>
      <div className={list}>
        {options.map((option, index) => (
          <button
            // eslint-disable-next-line react/no-array-index-key -- two options may read alike
            key={index}
            type="button"
            aria-pressed={index === chosen}
            onClick={() => onChoose(index)}
            className={cn(
              "border border-border text-left break-words hover:border-muted-foreground/50",
              optionClass,
              index === chosen && "border-primary bg-primary/10",
            )}
          >
            {form?.label_style !== "none" && `${String.fromCodePoint(65 + index)}. `}
            {option}
          </button>
        ))}
      </div>
      {answer !== undefined && (
        <output className="block text-sm">
          你的答案：{answer}｜正确答案：{correct_option}｜
          <span className={cn("font-medium", isRight ? "text-success" : "text-destructive")}>
            {isRight ? "正确" : "错误"}
          </span>
        </output>
      )}
    </li>
  );
}
