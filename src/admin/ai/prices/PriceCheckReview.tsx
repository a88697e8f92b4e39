/*
 * Presents the outcome of a price check: changed rows with our price against the official one, a
 * count of matching rows, and the names of rows that the source lacks. Applying a changed row
 * finds the registered version it belongs to, lays the official values over it and passes the
 * result to onApply. Nothing is saved here; the lists are derived afresh from the diff on each
 * render.
 */
import { formatBrowserTime } from "@/admin/kit/times";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { SectionHead } from "@/ui/SectionHead";
import type { PriceCheckDiff, PriceCheckRow, PriceVersion } from "../api/modelCapabilities";
import { tokenFieldLabel } from "./priceKinds";
import { formatPerMillion } from "./priceRows";

interface PriceCheckReviewProps {
  diff: PriceCheckDiff;
  /** All versions, ended ones too. */
  prices: readonly PriceVersion[];
  /** Opens the form on a version with the official values; only a save writes them. */
  onApply: (price: PriceVersion) => void;
  onClose: () => void;
}

export function PriceCheckReview({ diff, prices, onApply, onClose }: PriceCheckReviewProps) {
  const { model_count, fetched_at } = diff;
  const rows = diff.rows ?? [];
  // A row is shown or counted under one of the three statuses asked for below; a row with another
  // status would appear nowhere.
  const withStatus = (status: string) => rows.filter((row) => row.status === status);
  const changed = withStatus("changed");
  const matching = withStatus("match").length;
  const unknown = withStatus("not_in_source");
  // Builds a full version and not a set of changes, because the form needs the model, region,
  // factor and other fields as well.
  const apply = ({ row_id, changes }: PriceCheckRow) => {
    const price = prices.find(({ id }) => id === row_id);
    // Without the version there is nothing to lay the values over, so the press has no effect.
    if (!price) return;
    // Pairs for Object.fromEntries: a change in column a with the official value 2 becomes { a: 2
    // }. Without changes the result is an empty object, and the version keeps its prices.
    const official = (changes ?? []).map(({ column, official: value }) => [column, value]);
    // The day in UTC, not in the browser's zone: at 07:00 in UTC+8 it is still the day before.
    const today = new Date().toISOString().slice(0, 10);
    // The order of the spreads matters. The official values come after the version so that they
    // replace its old ones, and source comes last so that the new text replaces the one the
    // version carried. Columns without a change keep their registered value.
    onApply({
      ...price,
      ...Object.fromEntries(official),
      source: `litellm model_prices (fetched ${(fetched_at ?? "").slice(0, 10)}), admin verified ${today}`,
    });
  };
  return (
    <Card>
      <CardContent className="space-y-4 text-sm">
        <SectionHead
          title="价格核对结果"
          description={`litellm 社区价格表（${model_count ?? 0} 个模型，拉取于 ${formatBrowserTime(fetched_at, "")}）。只核对按 token 计价的行；「应用官方价」会打开编辑弹窗预填官方数值——计价系数与其余字段保持原样——由你确认后保存为新版本，从不自动写入。`}
          actions={
            <Button variant="ghost" size="sm" onClick={onClose}>
              关闭
            </Button>
          }
        />
        {changed.length === 0 && (
          <p className="text-success">{`已注册价格与官方源全部一致（${matching} 行核对通过）。`}</p>
        )}
        {changed.map((row) => (
          <div key={row.row_id} className="rounded-lg border border-border p-3">
            <p className="flex items-center justify-between gap-3">
              <span className="font-mono">{`${row.provider} / ${row.model}`}</span>
              <Button variant="outline" size="sm" onClick={() => apply(row)}>
                应用官方价
              </Button>
            </p>
            {(row.changes ?? []).map(({ column, ours, official }) => (
              <p key={column}>
                {`${tokenFieldLabel(column)}：本站 ${formatPerMillion(ours) || "未设"} → 官方 `}
                <strong>{formatPerMillion(official) || "$0"}</strong>
              </p>
            ))}
          </div>
        ))}
        {changed.length > 0 && matching > 0 && <p>{`另有 ${matching} 行与官方一致。`}</p>}
        {unknown.length > 0 && (
          <p className="text-muted-foreground">
            {`源里没有的行（仍需人工对官方页维护）：${unknown.map(({ provider, model }) => `${provider}/${model}`).join("、")}`}
          </p>
        )}
      </CardContent>
    </Card>
  );
}
