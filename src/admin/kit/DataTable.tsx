import type { ReactNode } from "react";
import { cn } from "@/ui/cn";
import { Table, TableBody, TableCell, TableHead, TableHeader, TableRow } from "@/ui/Table";

export interface Column<Row> {
  title: string;
  cell: (row: Row) => ReactNode;
  /** Figures stand to the right. */
  align?: "right";
  className?: string;
}

interface DataTableProps<Row> {
  columns: readonly Column<Row>[];
  rows: readonly Row[];
  rowKey: (row: Row) => string;
  /** Stands in the table's place for rows. */
  empty: string;
}

export function DataTable<Row>({ columns, rows, rowKey, empty }: DataTableProps<Row>) {
  return (
    <Table>
      <TableHeader>
        <TableRow>
          {columns.map(({ title, align }) => (
            <TableHead key={title} className={cn(align === "right" && "text-right")}>
              {title}
            </TableHead>
          ))}
        </TableRow>
      </TableHeader>
      <TableBody>
        {rows.map((row) => (
          <TableRow key={rowKey(row)}>
            {columns.map(({ title, cell, align, className }) => (
              <TableCell key={title} className={cn(align === "right" && "text-right", className)}>
                {cell(row)}
              </TableCell>
            ))}
          </TableRow>
        ))}
        {rows.length === 0 && (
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
