/*
 * Draws one table of numbered price versions and lets an admin edit or delete them. Rows keep the
 * order in which they are given, and every heading depends on comparing a row with the one
 * directly above it. A change of provider puts in a heading row, and a change of series makes the
 * next row name its service type, model and region. Editing is handed up through onEdit, while a
 * row asks for and runs its own deletion.
 */
import type { ReactNode } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { errorBody } from "@/api/serviceError";
import { formatDay } from "@/i18n/dates";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { SectionHead } from "@/ui/SectionHead";
import {
  SOLID_HEAD,
  Table,
  TableBody,
  TableCell,
  TableHead,
  TableHeader,
  TableRow,
} from "@/ui/Table";
import { priceDeletion, type PriceVersion } from "../api/modelCapabilities";
import { priceRateLines, priceVersionKey, type NumberedPrice } from "./priceRows";

/**
 * The number of titles is also the colSpan of the provider and empty rows, and their order must
 * match the cells of PriceRow. The header finds the last column by its text, so renaming it here
 * means renaming it there too, or its head no longer stays in sight.
 */
const TITLES = ["Service type", "Model / Region", "版本", "费率", "状态", "生效起", "来源", "操作"];

/** The table is wider than a small laptop: what is pressed stays in sight. */
const STAYS = "sticky right-0";

/**
 * A version that billing records refer to gets its own text, which points to editing instead.
 * Other errors go through errorFirst.
 */
const deletionText = (error: Error) =>
  errorBody(error).code === "PRICE_VERSION_IN_USE"
    ? '这条价格版本已被实际计费记录引用，不能删除 -- 如需修正价格，请用"编辑"新增一条更正后的版本。'
    : errorFirst("删除失败")(error);

interface PriceRowProps {
  /**
   * Must already carry _version, which numberPriceVersions adds.
   */
  price: NumberedPrice;
  /** Names the series for the rows below. */
  isFirst: boolean;
  onEdit: (price: PriceVersion) => void;
}

function PriceRow({ price, isFirst, onEdit }: PriceRowProps) {
  const { id, provider, service_type, model, region, effective_from, source, is_active } = price;
  const { number, total } = price._version;
  // The action belongs to this row, so its busy state goes to this row's delete button and to no
  // other.
  const deletion = useAction(priceDeletion, { done: "价格版本已删除", failed: deletionText });
  const ask = () => {
    // An empty region is dropped from the name, while an empty model is replaced by words and
    // keeps its place. The question then names, say, "openai / llm_tokens / m (v2)".
    const name = [provider, service_type, model || "无型号", region].filter(Boolean).join(" / ");
    const question = [
      `确认删除该价格版本（${name} (v${number})）？`,
      '若这条记录已被实际计费引用，删除会被拒绝；如需修正价格请改用"编辑"新增一条更正版本。',
    ];
    // Cancelling the dialog sends nothing. A refusal by the backend is worded by deletionText.
    if (window.confirm(question.join("\n"))) deletion.run(id);
  };
  // Later rows of a series leave the first two cells blank. The version cell shows the place and
  // the size of the series, such as "v2 / 共3", and green marks the version in force.
  return (
    <TableRow className={cn(isFirst && "border-t-2 border-border")}>
      <TableCell>{isFirst && service_type}</TableCell>
      <TableCell>
        {isFirst && (
          <>
            <span className="font-mono text-xs">{model || "（无型号 / 发音评测）"}</span>
            <span className="block text-xs text-muted-foreground">{region}</span>
          </>
        )}
      </TableCell>
      <TableCell className="whitespace-nowrap">
        <span className={is_active ? "font-bold text-success" : "text-muted-foreground"}>
          {`v${number}`}
        </span>
        {` / 共${total}`}
      </TableCell>
      <TableCell>
        {priceRateLines(price).map((line) => (
          <p key={line}>{line}</p>
        ))}
      </TableCell>
      <TableCell className={cn("whitespace-nowrap", is_active && "text-success")}>
        {is_active ? "生效" : "已失效"}
      </TableCell>
      <TableCell className="whitespace-nowrap">
        {effective_from && formatDay(effective_from, "zh-CN")}
      </TableCell>
      <TableCell>
        <span title={source ?? ""} className="block max-w-48 truncate">
          {source || "—"}
        </span>
      </TableCell>
      <TableCell className={cn(STAYS, "bg-card")}>
        <span className="flex gap-2">
          <Button
            variant="outline"
            size="sm"
            title="编辑（保存后会生成新版本，原版本自动失效，不会覆盖历史记录）"
            onClick={() => onEdit(price)}
          >
            编辑
          </Button>
          <Button
            variant="outline"
            size="sm"
            className="text-destructive"
            busy={deletion.busy}
            onClick={ask}
          >
            删除
          </Button>
        </span>
      </TableCell>
    </TableRow>
  );
}

interface PriceTableProps {
  title: string;
  description: string;
  /**
   * Shown in one cell across the whole table when there are no rows.
   */
  empty: string;
  rows: readonly NumberedPrice[];
  onEdit: (price: PriceVersion) => void;
  actions: ReactNode;
}

/** Prices in the backend's order, under their provider and their series. */
export function PriceTable({ title, description, empty, rows, onEdit, actions }: PriceTableProps) {
  return (
    <section className="space-y-3">
      <SectionHead title={title} description={description} actions={actions} />
      {/* Rates are read line by line, which a narrow column would break. */}
      <Table className="[&>table]:min-w-275">
        <TableHeader>
          <TableRow>
            {TITLES.map((column) => (
              <TableHead key={column} className={cn(column === "操作" && `${STAYS} ${SOLID_HEAD}`)}>
                {column}
              </TableHead>
            ))}
          </TableRow>
        </TableHeader>
        <TableBody>
          {rows.length === 0 && (
            <TableRow>
              <TableCell
                colSpan={TITLES.length}
                className="py-10 text-center text-muted-foreground"
              >
                {empty}
              </TableCell>
            </TableRow>
          )}
          {rows.flatMap((price, index) => {
            // Undefined for the first row, since index -1 holds nothing. The test for it below
            // makes that row the first of its series even if its provider is missing, and narrows
            // the type for priceVersionKey.
            const above = rows[index - 1];
            // Compares neighbours only, so a provider that comes back after another one gets a
            // second heading.
            const isNewProvider = above?.provider !== price.provider;
            const isFirst =
              isNewProvider || !above || priceVersionKey(above) !== priceVersionKey(price);
            // Where the provider is unchanged the first entry is false, which React draws as
            // nothing. The heading's key is built from the price's id and not from the provider,
            // so that it stays unique when a provider has two headings.
            return [
              isNewProvider && (
                <TableRow key={`provider ${price.id}`} className="bg-muted/40">
                  <TableCell colSpan={TITLES.length} className="font-semibold">
                    {price.provider}
                  </TableCell>
                </TableRow>
              ),
              <PriceRow key={price.id} price={price} isFirst={isFirst} onEdit={onEdit} />,
            ];
          })}
        </TableBody>
      </Table>
    </section>
  );
}
