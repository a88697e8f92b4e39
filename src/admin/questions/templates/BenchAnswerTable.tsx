/*
 * Shows a parsed AI answer as a table with a tally of its rows above. The columns between code and
 * status follow from the handler, so the handler has to fit the answer.
 */
import { useMemo } from "react";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { answerFieldsOf, type AnswerRow, type ParsedAnswer } from "../model/answerText";
import { tallyParseRows } from "./benchRules";

const parseTableColumns = (handler: string | null | undefined): readonly Column<AnswerRow>[] => [
  { title: "行号", cell: ({ lineNo }) => lineNo, align: "right" },
  { title: "code", cell: ({ code }) => code, className: "font-mono" },
  ...answerFieldsOf(handler).map((field): Column<AnswerRow> => ({
    title: field,
    // A field holds one text or a list of them; the list ["a", "b"] reads a;;b.
    cell: ({ [field]: value }) => (typeof value === "string" ? value : value.join(";;")),
    className: "min-w-24 break-words",
  })),
  {
    title: "状态",
    cell: ({ status }) => (status === "ok" ? "成功" : status),
    className: "whitespace-nowrap",
  },
  { title: "错误原因", cell: ({ reason }) => reason, className: "min-w-28 text-destructive" },
];

const rowKey = ({ lineNo }: AnswerRow) => `${lineNo}`;

interface BenchAnswerTableProps {
  answer: ParsedAnswer | undefined;
  /** Of the type that the answer was read for. */
  handler: string | null | undefined;
}

export function BenchAnswerTable({ answer, handler }: BenchAnswerTableProps) {
  const columns = useMemo(() => parseTableColumns(handler), [handler]);
  // Before parsing, answer is undefined and the table asks for a paste. After it, an answer
  // without rows shows the reason of its first error, or 没有答案行 when there is no error either.
  const { rows = [], errors = [] } = answer ?? {};
  return (
    <>
      <output className="block text-sm tabular-nums">{tallyParseRows(rows)}</output>
      <DataTable
        columns={columns}
        rows={rows}
        rowKey={rowKey}
        empty={errors[0]?.reason ?? (answer ? "没有答案行" : "粘贴 AI 返回结果后，点击“解析结果”")}
      />
    </>
  );
}
