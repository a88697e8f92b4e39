import { memo, type ReactNode } from "react";
import { cn } from "@/ui/cn";
import {
  SOLID_HEAD,
  Table,
  TableBody,
  TableCell,
  TableHead,
  TableHeader,
  TableRow,
} from "@/ui/Table";
import { useGrowing } from "@/ui/useGrowing";

export interface Column<Row> {
  title: string;
  cell: (row: Row) => ReactNode;
  /** Figures stand to the right. */
  align?: "right";
  /** Stays in sight so far from this edge while the table is scrolled sideways. */
  stays?: `${"left" | "right"}-${number}`;
  className?: string;
}

interface DataTableProps<Row> {
  /** Made once, outside of the component: only rows that have changed are then drawn again. */
  columns: readonly Column<Row>[];
  /** Undefined until they are known: only then may the table say that there are none. */
  rows: readonly Row[] | undefined;
  /** Likewise made once. */
  rowKey: (row: Row) => string;
  /** The key of a row that stands out. */
  selected?: string | undefined;
  /** Tints rows by what they are. Likewise made once. */
  rowClass?: (row: Row) => string | undefined;
  /** The rows are those of the page or filter before, until the next ones have come. */
  isOld?: boolean;
  /** Stands in the table's place for rows. */
  empty?: string;
  /** Classes of a frame in which the table scrolls by itself, with its titles in sight. */
  frame?: string;
}

/** Closer than elsewhere: the columns of a console have to fit on a small laptop. */
const CELL = "px-2.5";

/** Other cells pass below those that stay in sight, and must not be seen through them. */
const SOLID_ROW =
  "bg-card in-[tbody]:hover:bg-accent aria-selected:bg-card aria-selected:bg-linear-to-r aria-selected:from-primary/6 aria-selected:to-primary/6";

const placeOf = ({ align, stays }: Pick<Column<never>, "align" | "stays">) =>
  cn(CELL, align === "right" && "text-right", stays && `z-1 sm:sticky ${stays}`);

const UNKNOWN: readonly never[] = [];

const frameOf = (end: Element) => end.closest("table")?.parentElement ?? null;

/** Of thousands of rows it draws those that are being read. */
export function DataTable<Row>(props: DataTableProps<Row>) {
  const { columns, rows, rowKey, selected, rowClass, isOld, empty, frame } = props;
  const { shown, hasMore, watchEnd } = useGrowing(
    rows ?? UNKNOWN,
    rowKey,
    frame ? frameOf : undefined,
  );
  return (
    <Table className={frame}>
      <TableHeader className={frame && `sticky top-0 z-2 ${SOLID_HEAD}`}>
        <TableRow>
          {columns.map((column) => (
            <TableHead
              key={column.title}
              className={cn(placeOf(column), column.stays && SOLID_HEAD)}
            >
              {column.title}
            </TableHead>
          ))}
        </TableRow>
      </TableHeader>
      <TableBody aria-busy={isOld} className={cn(isOld && "opacity-60")}>
        {shown.map((row) => (
          <DataRow
            key={rowKey(row)}
            columns={columns}
            row={row}
            isSelected={selected !== undefined && rowKey(row) === selected}
            className={rowClass?.(row)}
          />
        ))}
        {hasMore && <tr ref={watchEnd} aria-hidden className="h-px" />}
        {rows?.length === 0 && empty && (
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
  const isSolid = columns.some(({ stays }) => stays);
  return (
    <TableRow
      className={cn("relative", isSolid && SOLID_ROW, className)}
      aria-selected={isSelected || undefined}
    >
      {columns.map((column) => (
        <TableCell
          key={column.title}
          className={cn(placeOf(column), column.stays && "[background:inherit]", column.className)}
        >
          {column.cell(row)}
        </TableCell>
      ))}
    </TableRow>
  );
}

// `memo` would forget that the columns belong to the row.
const DataRow = memo(PlainRow) as typeof PlainRow;
