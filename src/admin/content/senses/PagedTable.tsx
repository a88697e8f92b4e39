import { useState, type ComponentProps } from "react";
import { DataTable } from "@/admin/kit/DataTable";
import { Pager } from "@/ui/Pager";
import { Select } from "@/ui/Select";

const SIZES = [10, 20, 50, 100].map((size) => ({ value: String(size), label: `${size} 条/页` }));

interface PagedTableProps<Row> extends ComponentProps<typeof DataTable<Row>> {
  rows: readonly Row[];
  /** Names the filters that the rows came through: other ones begin at the first page. */
  filters: string;
  showsTotal?: boolean;
}

/** A table of rows that are all at hand. */
export function PagedTable<Row>(props: PagedTableProps<Row>) {
  const { rows, filters, showsTotal = false, ...table } = props;
  const [size, setSize] = useState(10);
  const [place, setPlace] = useState({ filters, page: 0 });
  const pages = Math.max(1, Math.ceil(rows.length / size));
  // Forgotten: going back to earlier filters, one would land in the middle of their rows.
  if (place.filters !== filters) setPlace({ filters, page: 0 });
  const page = place.filters === filters ? Math.min(place.page, pages - 1) : 0;
  const open = (next: number) => setPlace({ filters, page: next });
  return (
    <>
      <DataTable {...table} rows={rows.slice(page * size, (page + 1) * size)} />
      <div className="flex flex-wrap items-center justify-between gap-3">
        <Select
          size="sm"
          className="w-32"
          aria-label="每页条数"
          options={SIZES}
          value={String(size)}
          onValueChange={(next) => {
            setSize(Number(next));
            open(0);
          }}
        />
        <Pager
          previousLabel="上一页"
          nextLabel="下一页"
          indicator={`${showsTotal ? `共 ${rows.length} 条，` : ""}第 ${page + 1} / ${pages} 页`}
          canPrevious={page > 0}
          canNext={page + 1 < pages}
          onPrevious={() => open(page - 1)}
          onNext={() => open(page + 1)}
        />
      </div>
    </>
  );
}
