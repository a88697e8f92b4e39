/*
 * Shows labelled figures as a description list: ReportTiles is the grid, and each ReportStatTile
 * adds one term with its value, so a tile belongs inside that grid.
 */
import type { ReactNode } from "react";

export const ReportTiles = ({ children }: { children: ReactNode }) => (
  <dl className="grid grid-cols-2 gap-2 sm:grid-cols-3">{children}</dl>
);

interface ReportStatTileProps {
  label: string;
  value: string | number;
  /** In smaller type after the value, such as its unit. */
  hint?: string | false | undefined;
}

/**
 * A last tile that is alone in its row of the narrow two-column grid spans both columns, as the
 * ninth of nine does. A hint of false or "" adds nothing.
 */
export const ReportStatTile = ({ label, value, hint }: ReportStatTileProps) => (
  <div className="min-w-0 rounded-xl bg-muted px-3 py-1.5 max-sm:last:odd:col-span-2 sm:py-2.5">
    <dt className="text-xs text-muted-foreground">{label}</dt>
    <dd className="text-lg/6 font-semibold tabular-nums sm:text-xl/7">
      {value}
      {hint && <span className="ml-0.5 text-xs font-normal text-muted-foreground"> {hint}</span>}
    </dd>
  </div>
);
