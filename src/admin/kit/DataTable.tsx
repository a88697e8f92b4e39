import { memo, type ReactNode } from "react";
import { cn } from "@/ui/cn";
import { Table, TableBody, TableCell, TableHead, TableHeader, TableRow } from "@/ui/Table";
import { useGrowing } from "@/ui/useGrowing";

export interface Column<Row> {
  title: string;
  cell: (row: Row) => ReactNode;
  /** Figures stand to the right. */
  align?: "right";
  /** Stays in sight at this edge while the table is scrolled sideways. */
  stays?: "left" | "right";
  className?: string;
}

interface DataTableProps<Row> {
  /** Made once, outside of the component: only rows that have changed are then drawn again. */
  columns: readonly Column<Row>[];
  rows: readonly Row[];
  /** Likewise made once. */
  rowKey: (row: Row) => string;
  /** The key of a row that stands out. */
  selected?: string | undefined;
  /** Tints rows by what they are. Likewise made once. */
  rowClass?: (row: Row) => string | undefined;
  /** Stands in the table's place for rows. */
  empty?: string;
}

/** Closer than elsewhere: the columns of a console have to fit on a small laptop. */
const CELL = "px-2.5";

const placeOf = ({ align, stays }: Pick<Column<never>, "align" | "stays">) =>
  cn(
    CELL,
    align === "right" && "text-right",
    stays && "sticky z-1",
    stays === "left" && "left-0",
    stays === "right" && "right-0",
  );

/** Of thousands of rows it draws those that are being read. */
export function DataTable<Row>(props: DataTableProps<Row>) {
  const { columns, rows, rowKey, selected, rowClass, empty } = props;
  const { shown, hasMore, watchEnd } = useGrowing(rows, rowKey);
  return (
    <Table>
      <TableHeader>
        <TableRow>
          {columns.map((column) => (
            <TableHead
              key={column.title}
              className={cn(
                placeOf(column),
                column.stays && "bg-[color-mix(in_oklab,var(--muted)_60%,var(--card))]",
              )}
            >
              {column.title}
            </TableHead>
          ))}
        </TableRow>
      </TableHeader>
      <TableBody>
        {shown.map((row) => (
          <DataRow
            key={rowKey(row)}
            columns={columns}
            row={row}
            isSelected={selected !== undefined && rowKey(row) === selected}
            className={rowClass?.(row)}
          />
        ))}
        {hasMore && <tr ref={watchEnd} aria-hidden />}
        {rows.length === 0 && empty && (
          <TableRow>
            <TableCell colSpan={columns.length} className="py-10 text-center text-muted-foreground">
              {empty}
            </TableCell>
          </TableRow>
        )}
      </TableBody>
    </Table>
  );
}

interface DataRowProps<Row> {
  columns: readonly Column<Row>[];
  row: Row;
  isSelected: boolean;
  className: string | undefined;
}

function PlainRow<Row>({ columns, row, isSelected, className }: DataRowProps<Row>) {
  return (
    <TableRow className={cn("relative", className)} aria-selected={isSelected || undefined}>
      {columns.map((column) => (
        <TableCell
          key={column.title}
          className={cn(placeOf(column), column.stays && "bg-card", column.className)}
        >
          {column.cell(row)}
        </TableCell>
      ))}
    </TableRow>
  );
}

// `memo` would forget that the columns belong to the row.
const DataRow = memo(PlainRow) as typeof PlainRow;
