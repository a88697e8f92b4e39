/*
 * Lists the words of a batch with their numbers in a dialog; the title and open state pass
 * straight through to Dialog.
 */
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { Dialog } from "@/ui/Dialog";
import type { WordSenseBatchItem } from "./senseBatch";

const COLUMNS: readonly Column<WordSenseBatchItem>[] = [
  { title: "编号", cell: ({ number }) => number },
  { title: "单词", cell: ({ word }) => word },
  { title: "词性", cell: ({ pos }) => pos },
  {
    title: "原始翻译",
    // Full width with a zero maximum makes this column take the remaining space and cut long
    // translations short.
    cell: ({ translation }) => translation,
    className: "w-full max-w-0 min-w-72 truncate",
  },
];

/**
 * Numbers must be unique within the batch.
 */
const rowKey = ({ number }: WordSenseBatchItem) => number;

interface MappingDialogProps {
  title: string;
  items: readonly WordSenseBatchItem[];
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

/** Which word each number of the batch stands for. */
export function MappingDialog({ items, ...dialog }: MappingDialogProps) {
  return (
    <Dialog {...dialog} size="lg">
      <DataTable columns={COLUMNS} rows={items} rowKey={rowKey} />
    </Dialog>
  );
}
