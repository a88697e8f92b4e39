/*
 * Shows the orders paid in points and those paid in cash side by side, or one above the other on
 * narrower screens. Both tables get their columns from orderColumns and differ in the amount
 * column. Their queries are independent, so one list can fail while the other is still shown.
 */
import { useQuery } from "@tanstack/react-query";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { formatAdminLocaleTime } from "@/admin/kit/times";
import { SectionHead } from "@/ui/SectionHead";
import {
  cashOrdersQuery,
  redemptionOrdersQuery,
  type CashCardOrder,
  type PointRedemptionOrder,
} from "../api/entitlements";

type Order = PointRedemptionOrder | CashCardOrder;

/**
 * The Row parameter ties the amount callback to its own kind of order, as the two keep their
 * amounts in different fields. The heading comes in with it, since it names what is counted.
 */
const orderColumns = <Row extends Order>(
  amountTitle: string,
  amount: (order: Row) => string,
): readonly Column<Row>[] => [
  { title: "用户", cell: ({ user_email }) => user_email },
  { title: "商品", cell: ({ product_name }) => product_name, className: "min-w-24" },
  { title: amountTitle, align: "right", cell: amount },
  { title: "状态", cell: ({ status }) => status },
  {
    title: "时间",
    cell: ({ created_at }) => formatAdminLocaleTime(created_at),
    className: "whitespace-nowrap",
  },
];

/**
 * An absent number of points counts as 0, while an absent cash total below becomes a dash. Points
 * are grouped by the browser's locale; cash is divided by 100, so a total of 1250 reads 12.50.
 */
const POINT_COLUMNS = orderColumns<PointRedemptionOrder>("积分", ({ amount_spent }) =>
  (amount_spent ?? 0).toLocaleString(),
);
// The backend tells no currency.
const CASH_COLUMNS = orderColumns<CashCardOrder>("金额", ({ amount_total }) =>
  amount_total == null ? "—" : (amount_total / 100).toFixed(2),
);

/**
 * Ids need to be unique within one kind of order, not across both, because the two lists never
 * share a table.
 */
const rowKey = ({ id }: Order) => id;

export function CardOrders() {
  const pointOrders = useQuery(redemptionOrdersQuery());
  const cashOrders = useQuery(cashOrdersQuery());
  // Rows are undefined until a query has data, and each LoadFailure watches the query of its own
  // table.
  return (
    <div className="grid gap-6 xl:grid-cols-2">
      <section className="min-w-0 space-y-3">
        <SectionHead title="积分兑换订单" />
        <LoadFailure query={pointOrders} failed={messageFirst("加载失败")} />
        <DataTable
          columns={POINT_COLUMNS}
          rows={pointOrders.data}
          rowKey={rowKey}
          empty="无"
          frame="max-h-[70dvh]"
        />
      </section>
      <section className="min-w-0 space-y-3">
        <SectionHead title="现金购卡订单" />
        <LoadFailure query={cashOrders} failed={messageFirst("加载失败")} />
        <DataTable
          columns={CASH_COLUMNS}
          rows={cashOrders.data}
          rowKey={rowKey}
          empty="无"
          frame="max-h-[70dvh]"
        />
      </section>
    </div>
  );
}
