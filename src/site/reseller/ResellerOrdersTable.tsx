/*
 * Shows the reseller's past orders in a framed table that scrolls by itself. The query's rows go
 * to RecordTable unchanged, and the column list turns each order into cells, both for the wide
 * table and for the cards on a phone.
 */
import { useQuery } from "@tanstack/react-query";
import { useMemo } from "react";
import { formatMinute } from "@/i18n/dates";
import { useI18n, type Translate } from "@/i18n/I18nProvider";
import { composedKey } from "@/i18n/translate";
import { Badge } from "@/ui/Badge";
import { Loaded } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { formatUsdCents } from "../api/money";
import { resellerOrdersQuery, type ResellerOrder } from "../api/resellerConsole";
import { RecordsSkeleton } from "./RecordsSkeleton";
import { RecordTable, type RecordColumn } from "./RecordTable";

/**
 * The array's order is that of the wide table; the order classes rearrange the cells for the two
 * columns of a phone card. Product and total make the first line, date and status the second,
 * quantity and unit price the third.
 */
const orderColumns = (t: Translate): readonly RecordColumn<ResellerOrder>[] => [
  {
    title: t("resellerConsole.orders.columns.date"),
    cell: ({ created_at }) => formatMinute(created_at),
    className: "whitespace-nowrap max-md:order-3 max-md:text-muted-foreground",
  },
  {
    title: t("resellerConsole.orders.columns.product"),
    // An empty name gets the dash too. As the dash is text and not null, the cell stays on a phone
    // and keeps its place at the head of the card.
    cell: ({ product_name }) => product_name || "—",
    className: "max-md:order-1 max-md:font-medium",
  },
  {
    title: t("resellerConsole.orders.columns.quantity"),
    // Null hides the cell on a phone, and the unit price moves into its place; a quantity of 0 is
    // still shown.
    cell: ({ quantity }) => quantity ?? null,
    align: "right",
    isNamedOnPhone: true,
    className: "max-md:order-5",
  },
  {
    title: t("resellerConsole.orders.columns.unitPrice"),
    cell: ({ unit_price_cents }) => formatUsdCents(unit_price_cents),
    align: "right",
    isNamedOnPhone: true,
    className: "max-md:order-6",
  },
  {
    title: t("resellerConsole.orders.columns.total"),
    cell: ({ total_cents }) => formatUsdCents(total_cents),
    align: "right",
    className: "font-medium max-md:order-2 max-md:text-right",
  },
  {
    title: t("resellerConsole.orders.columns.status"),
    // Only "completed" gets the filled badge. The text key is composed from the status, so a new
    // status needs a translation.
    cell: ({ status }) => (
      <Badge variant={status === "completed" ? "secondary" : "outline"}>
        {t(composedKey("resellerConsole.orderStatus.", status))}
      </Badge>
    ),
    className: "max-md:order-4 max-md:justify-self-end",
  },
];

export function ResellerOrdersTable() {
  const { t } = useI18n();
  const orders = useQuery(resellerOrdersQuery());
  // Built again only when the translate function changes, so that the memoized rows can be kept.
  const columns = useMemo(() => orderColumns(t), [t]);
  return (
    <section className="flex flex-col gap-3">
      <SectionHead title={t("resellerConsole.orders.title")} />
      <Loaded query={orders} waiting={<RecordsSkeleton />}>
        {(rows) => (
          <RecordTable
            columns={columns}
            rows={rows}
            empty={t("resellerConsole.orders.empty")}
            isFramed
          />
        )}
      </Loaded>
    </section>
  );
}
