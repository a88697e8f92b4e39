/*
 * Draws the batch list with its filters, pagers, totals and the bar for continuous import. On each
 * draw the loaded batches are filtered, cut to one page and summed up, while filters, page and
 * page size are state of this panel. The importing batch and the next one are looked up in the
 * whole list, so filters do not affect the bar. Whether continuous import is on is also kept in
 * local storage and can be changed from two checkboxes, both through `changeContinuous`.
 */
import { useCallback, useMemo, useRef, useState } from "react";
import { DataTable } from "@/admin/kit/DataTable";
import { readStorage, writeStorage } from "@/platform/storage";
import { Checkbox } from "@/ui/Checkbox";
import { cn } from "@/ui/cn";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { Spinner } from "@/ui/Spinner";
import type { QuestionBatch } from "../../api/questionBatches";
import { findImporting, hasPendingRows, isRateLimited } from "../../model/batchStatus";
import { BATCH_COLUMNS } from "./batchColumns";
import {
  BATCH_STATUS_FILTER_OPTIONS,
  type BatchFilters,
  filterBatches,
  filterOptions,
  NO_FILTERS,
  typeKeyOf,
} from "./batchFilters";
import { useBatchList } from "./batchListContext";
import { ContinuousImportBar } from "./ContinuousImportBar";
import { ListPager } from "./ListPager";
import { pickNextBatch } from "./pickNextBatch";
import { useClock } from "./useClock";
import { useKeptPlace } from "./useKeptPlace";

const CONTINUOUS_KEY = "quillmere_continuous_import_enabled";

/**
 * Rows are keyed by `id`, whereas highlighting and the importing batch go by `batch_id`.
 */
const batchKey = ({ id }: QuestionBatch) => id;

/**
 * Both ends of the gradient get the same colour, so the tint is even. As a background image it
 * lies over a background colour instead of replacing it.
 */
const tint = (colours: string) => `bg-linear-to-r ${colours}`;
const LIMITED = tint("from-warning/14 to-warning/14");
const HIGHLIGHTED = tint("from-chart-3/25 to-chart-3/25");
/**
 * One shared array, so that `batches` stays the same value while loading and the memos below are
 * not computed again on each draw.
 */
const NONE: readonly QuestionBatch[] = [];

interface BatchListPanelProps {
  /** Nothing while the first list is being loaded. */
  batches: readonly QuestionBatch[] | undefined;
  /**
   * Compared with `batch_id`, not with `id`.
   */
  highlightedId: string | undefined;
}

export function BatchListPanel({ batches: loaded, highlightedId }: BatchListPanelProps) {
  const { board } = useBatchList();
  const batches = loaded ?? NONE;
  const [filters, setFilters] = useState(NO_FILTERS);
  // The page last asked for. It may lie past the end once the list gets shorter, so drawing uses
  // `page` below.
  const [wantedPage, setPage] = useState(1);
  const [pageSize, setPageSize] = useState(50);
  // Only the stored text "false" turns this off, so it starts switched on when nothing was stored.
  const [isContinuous, setContinuous] = useState(
    () => readStorage("local", CONTINUOUS_KEY) !== "false",
  );
  const changeContinuous = (on: boolean) => {
    setContinuous(on);
    writeStorage("local", CONTINUOUS_KEY, String(on));
  };
  // The checkbox among the filters, which takes the focus when the bar disappears.
  const continuousBox = useRef<HTMLButtonElement>(null);
  // Merges the changes into the current filters and goes back to the first page, since the old
  // page number would point at other rows.
  const change = (changes: Partial<BatchFilters>) => {
    setFilters({ ...filters, ...changes });
    setPage(1);
  };

  // Built from all batches and not from the filtered ones, so choosing one filter does not take
  // options away from another. Missing names become "", which `filterOptions` drops.
  const plans = useMemo(
    () =>
      filterOptions(
        "全部方案",
        batches.map(({ plan_name }) => plan_name ?? ""),
      ),
    [batches],
  );
  const types = useMemo(() => filterOptions("全部题型", batches.map(typeKeyOf)), [batches]);

  const kept = filterBatches(batches, filters);
  // 120 batches at 50 a page make 3 pages. An empty list still has one page, so the pager reads 1
  // / 1.
  const pages = Math.max(1, Math.ceil(kept.length / pageSize));
  // With page 3 wanted and only 60 batches left at 50 a page, page 2 is shown. `wantedPage` stays
  // 3 and applies again if the list grows.
  const page = Math.min(wantedPage, pages);
  // Page 2 at 50 a page takes indexes 50 to 99; `slice` stops by itself at the end of a shorter
  // list.
  const shown = kept.slice((page - 1) * pageSize, page * pageSize);
  // Adds up the rows of the current page only, while the number of batches beside it in the footer
  // covers all pages.
  const questions = shown.reduce(
    (sum, { estimated_question_count }) => sum + (estimated_question_count ?? 0),
    0,
  );

  const importing = findImporting(batches);
  const isLimited = useClock((now) => importing !== undefined && isRateLimited(importing, now));
  const limitedId = isLimited ? importing?.batch_id : undefined;
  // Remains the same function until one of the two ids changes.
  const rowClass = useCallback(
    ({ batch_id }: QuestionBatch) => {
      // Checked first, so a batch that is both limited and highlighted gets the warning tint.
      if (batch_id === limitedId) return LIMITED;
      return batch_id === highlightedId ? HIGHLIGHTED : undefined;
    },
    [limitedId, highlightedId],
  );

  const keptPlace = useKeptPlace();

  const pager = (
    <ListPager
      page={page}
      pages={pages}
      pageSize={pageSize}
      total={loaded && kept.length}
      onPage={setPage}
      onPageSize={(size) => {
        // A page number means other rows under a new size: page 3 starts at row 21 with 10 a page,
        // but at row 101 with 50.
        setPageSize(size);
        setPage(1);
      }}
    />
  );

  return (
    <section aria-label="批次列表" className="flex min-h-0 flex-1 flex-col gap-3">
      {isContinuous && batches.some(hasPendingRows) && (
        <ContinuousImportBar
          isContinuous={isContinuous}
          onContinuous={(on) => {
            changeContinuous(on);
            // The bar goes with its box; the other one stays.
            continuousBox.current?.focus();
          }}
          importing={importing}
          next={pickNextBatch(batches)}
        />
      )}
      <SectionHead
        title="批次列表"
        description="导入在服务器后台持续运行，可随时切换页面或关闭浏览器，进度不会中断。"
      />
      <div className="grid grid-cols-3 gap-2">
        <Select
          size="sm"
          aria-label="方案"
          options={plans}
          value={filters.plan}
          onValueChange={(plan) => change({ plan })}
        />
        <Select
          size="sm"
          aria-label="题型"
          options={types}
          value={filters.type}
          onValueChange={(type) => change({ type })}
        />
        <Select
          size="sm"
          aria-label="状态"
          options={BATCH_STATUS_FILTER_OPTIONS}
          value={filters.status}
          onValueChange={(status) => change({ status })}
        />
      </div>
      <div className="-my-1.5 flex flex-wrap gap-x-5">
        <Checkbox
          label="仅可生成"
          checked={filters.onlyGeneratable}
          onCheckedChange={(onlyGeneratable) => change({ onlyGeneratable })}
        />
        <Checkbox
          label="显示已归档"
          checked={filters.showsArchived}
          onCheckedChange={(showsArchived) => {
            change({ showsArchived });
            // Only switching this on calls the board; switching it off merely filters the archived
            // rows away again.
            if (showsArchived) void board.showArchived();
          }}
        />
        <Checkbox
          ref={continuousBox}
          label="连续导入"
          checked={isContinuous}
          onCheckedChange={changeContinuous}
        />
      </div>
      {pager}
      <div
        {...keptPlace}
        className={cn("flex flex-col", (!loaded || shown.length > 6) && "min-h-96")}
      >
        {loaded ? (
          <DataTable
            frame="overflow-auto"
            columns={BATCH_COLUMNS}
            rows={shown}
            rowKey={batchKey}
            rowClass={rowClass}
            empty="没有符合条件的批次"
          />
        ) : (
          <output
            aria-label="正在读取批次"
            className="flex flex-1 items-center justify-center rounded-xl border border-border bg-card"
          >
            <Spinner className="size-6 text-primary" />
          </output>
        )}
      </div>
      {pager}
      <p className="-mt-1 text-sm text-muted-foreground tabular-nums">
        {loaded && `合计：${kept.length} 个批次（当前页 ${shown.length} 个），预计 ${questions} 题`}
      </p>
    </section>
  );
}
