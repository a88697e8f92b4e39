/*
 * Lets the user choose the page size, step through the pages or jump to one by number. Page and
 * size belong to the parent and change only through `onPage` and `onPageSize`; just the text in
 * the jump box lives here, in the input element itself.
 */
import type { KeyboardEvent } from "react";
import { Button } from "@/ui/Button";
import { Input } from "@/ui/Input";
import { Select } from "@/ui/Select";

/**
 * The select works with strings, so sizes are turned into text here and back into numbers when one
 * is chosen.
 */
const SIZES = ["10", "20", "50", "100"].map((size) => ({ value: size, label: size }));

interface ListPagerProps {
  /** Counted from 1. */
  page: number;
  pages: number;
  pageSize: number;
  /** Undefined until it is known. */
  total: number | undefined;
  /**
   * Gets a page from 1 to `pages`: the buttons are disabled at either end, and `jump` checks its
   * number first.
   */
  onPage: (page: number) => void;
  onPageSize: (size: number) => void;
}

export function ListPager({ page, pages, pageSize, total, onPage, onPageSize }: ListPagerProps) {
  const jump = ({ key, currentTarget: box }: KeyboardEvent<HTMLInputElement>) => {
    if (key !== "Enter") return;
    // An empty box gives NaN, which `Number.isInteger` rejects. With 5 pages, 0, 2.5 and 9 are
    // turned down as well.
    const target = box.valueAsNumber;
    if (Number.isInteger(target) && target >= 1 && target <= pages) onPage(target);
    // Emptied after a rejected number too, ready for the next one.
    box.value = "";
  };
  return (
    <div className="flex flex-wrap items-center gap-x-4 gap-y-2 text-sm text-muted-foreground tabular-nums">
      <span className="flex items-center gap-1.5">
        每页
        <Select
          size="sm"
          className="w-20"
          aria-label="每页条数"
          options={SIZES}
          value={String(pageSize)}
          onValueChange={(size) => onPageSize(Number(size))}
        />
        {total === undefined ? "条" : `条，共 ${total} 条`}
      </span>
      <span className="flex items-center gap-1.5">
        <Button variant="outline" size="sm" disabled={page <= 1} onClick={() => onPage(page - 1)}>
          上一页
        </Button>
        <span aria-live="polite" className="px-1 whitespace-nowrap">
          {page} / {pages}
        </span>
        <Button
          variant="outline"
          size="sm"
          disabled={page >= pages}
          onClick={() => onPage(page + 1)}
        >
          下一页
        </Button>
        <Input
          type="number"
          inputMode="numeric"
          aria-label="跳转到页"
          placeholder="跳转"
          className="h-9 w-18 md:h-9 md:text-sm"
          onKeyDown={jump}
        />
      </span>
    </div>
  );
}
