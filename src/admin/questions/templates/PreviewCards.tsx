/*
 * Shows the accepted rows as answerable cards under a running score. The chosen options live here,
 * keyed by row code, so the score and the cards read the same record. Cards are made for the rows
 * `useGrowing` returns as shown, while the score counts over the full `rows`.
 */
import { useState } from "react";
import { useGrowing } from "@/ui/useGrowing";
import type { PromptVersionContent } from "../api/questionTypes";
import type { AnswerRow } from "../model/answerText";
import { pickPreviewOptionTemplate, pickPreviewTemplate, previewOptions } from "./benchRules";
import { PreviewCard } from "./PreviewCard";

const codeOf = ({ code }: AnswerRow) => code;

interface PreviewCardsProps {
  /** Accepted lines, each with a code of its own. */
  rows: readonly AnswerRow[];
  content: PromptVersionContent;
  stemMode: string;
  optionMode: string;
}

/** Another answer begins with cards that nobody has answered: give it a `key` of its own. */
export function PreviewCards({ rows, content, stemMode, optionMode }: PreviewCardsProps) {
  // Holds the index of the chosen option, not its text. A press replaces the object, and choosing
  // again on the same card overwrites the earlier choice.
  const [chosen, setChosen] = useState<Readonly<Record<string, number>>>({});
  const { shown, hasMore, watchEnd } = useGrowing(rows, codeOf);
  // Index 0 is a real choice, so the test is against undefined and not for truthiness.
  const answered = rows.filter(({ code }) => chosen[code] !== undefined);
  const right = answered.filter(
    (row) => previewOptions(row)[chosen[row.code] ?? -1] === row.correct_option,
  ).length;
  // The rate is taken over the full set, not over the answered ones: with 4 rows, 3 answered and 2
  // right, it is 50%. No rows give 0 instead of NaN.
  const rate = rows.length > 0 ? Math.round((right / rows.length) * 100) : 0;
  return (
    <>
      <output className="block text-sm tabular-nums">
        {`共 ${rows.length} 题，正确 ${right}，错误 ${answered.length - right}，通过率 ${rate}%`}
      </output>
      <ul className="grid items-start gap-3 lg:grid-cols-2">
        {shown.map((row, position) => (
          <PreviewCard
            key={row.code}
            row={row}
            stem={pickPreviewTemplate(content.stem_templates, stemMode, position)}
            form={pickPreviewOptionTemplate(content.option_display_templates, optionMode, position)}
            chosen={chosen[row.code]}
            onChoose={(option) => setChosen({ ...chosen, [row.code]: option })}
          />
        ))}
        {hasMore && <li ref={watchEnd} aria-hidden className="h-px" />}
      </ul>
    </>
  );
}
