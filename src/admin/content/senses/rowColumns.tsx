import type { Column } from "@/admin/kit/DataTable";
import type { ParsedSenseRow } from "./parsedRows";

/** The columns of a sense, alike in the parsed rows and in what is about to be written. */
export const SENSE_COLUMNS: readonly Column<ParsedSenseRow>[] = [
  { title: "编号", cell: ({ code }) => code },
  { title: "单词", cell: ({ word }) => word || "--" },
  { title: "词性", cell: ({ pos }) => pos },
  { title: "中文义项", cell: ({ meaning_cn }) => meaning_cn, className: "min-w-28" },
  {
    title: "英文提示",
    cell: ({ meaning_en }) => (
      <span title={meaning_en} className="block truncate">
        {meaning_en}
      </span>
    ),
    className: "w-full max-w-0 min-w-40",
  },
  { title: "频率等级", cell: ({ frequency_level }) => frequency_level, align: "right" },
];

export const lineKey = ({ line_number }: ParsedSenseRow) => String(line_number);
