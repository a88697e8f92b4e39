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

export interface RecordColumn<Row> {
  title: string;
  /** Null shows a dash, and nothing on a phone. */
  cell: (row: Row) => ReactNode;
  /** Figures stand to the right. */
  align?: "right";
  /** On a phone the title stands before what would say nothing by itself. */
  isNamedOnPhone?: boolean;
  /** Stays at the right edge on a tablet, where the table has to be scrolled sideways. */
  stays?: boolean;
  /** Its place on a phone, where each record is a card of two columns. */
  className?: string;
}

const idOf = ({ id }: { id: string }) => id;

const STAYS = "md:max-lg:sticky md:max-lg:right-0";

interface RecordTableProps<Row> {
  /** The same list each time, or every row is drawn again when further ones come. */
  columns: readonly RecordColumn<Row>[];
  rows: readonly Row[];
  empty: string;
  /** Scrolls by itself beyond some height, so that hundreds of records leave what follows in reach. */
  isFramed?: boolean;
}

/** A table of any length; on phones a card for each record. */
export function RecordTable<Row extends { id: string }>(props: RecordTableProps<Row>) {
  const { columns, rows, empty, isFramed = false } = props;
  const { shown, hasMore, watchEnd } = useGrowing(rows, idOf);
  return (
    <Table
      className={cn(
        "max-md:rounded-none max-md:border-0 max-md:bg-transparent max-md:*:block",
        // Half a row at the lower edge tells that there is more.
        isFramed && "max-h-[25.5rem]",
      )}
    >
      <TableHeader
        className={cn("max-md:sr-only", isFramed && `md:sticky md:top-0 md:z-1 ${SOLID_HEAD}`)}
      >
        <TableRow>
          {columns.map(({ title, align, stays }) => (
            <TableHead
              key={title}
              className={cn(align === "right" && "text-right", stays && `${STAYS} ${SOLID_HEAD}`)}
            >
              {title}
            </TableHead>
          ))}
        </TableRow>
      </TableHeader>
      <TableBody className="max-md:flex max-md:flex-col max-md:gap-3 max-md:divide-y-0">
        {shown.map((row) => (
          <RecordRow key={row.id} row={row} columns={columns as readonly RecordColumn<never>[]} />
        ))}
        {rows.length === 0 && (
          <TableRow className={CARD}>
            <TableCell
              colSpan={columns.length}
              className="py-10 text-center text-muted-foreground max-md:col-span-2"
            >
              {empty}
            </TableCell>
          </TableRow>
        )}
        {hasMore && <tr ref={watchEnd} aria-hidden className="h-px" />}
      </TableBody>
    </Table>
  );
}

const CARD =
  "max-md:grid max-md:grid-cols-[1fr_auto] max-md:items-center max-md:gap-x-3 max-md:gap-y-1.5 max-md:rounded-xl max-md:border max-md:border-border max-md:bg-card max-md:p-4";

const RecordRow = memo(function RecordRow({
  row,
  columns,
}: {
  row: unknown;
  columns: readonly RecordColumn<never>[];
}) {
  return (
    <TableRow className={CARD}>
      {columns.map(({ title, cell, align, isNamedOnPhone, stays, className }) => {
        const content = cell(row as never);
        return (
          <TableCell
            key={title}
            data-title={isNamedOnPhone ? title : undefined}
            className={cn(
              "max-md:p-0",
              align === "right" && "md:text-right",
              stays && `${STAYS} md:max-lg:bg-card`,
              isNamedOnPhone &&
                "max-md:flex max-md:gap-2 max-md:before:shrink-0 max-md:before:text-muted-foreground max-md:before:content-[attr(data-title)]",
              content === null && "max-md:hidden",
              className,
            )}
          >
            {content ?? "—"}
          </TableCell>
        );
      })}
    </TableRow>
  );
});
