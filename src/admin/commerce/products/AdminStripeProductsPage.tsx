/*
 * Lets an admin import Stripe products by id and manage the ones already imported. The import box
 * stands outside the part that waits for the list, so it can be used while the list loads or after
 * it failed to. Box and table share no state: an import names the list's query key as outdated,
 * and the table shows what the query then holds. The row actions live with the column definitions.
 */
import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { useState, type FormEvent, type ReactNode } from "react";
import { DataTable } from "@/admin/kit/DataTable";
import { errorFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { Input } from "@/ui/Input";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import {
  stripeProductImport,
  stripeProductsQuery,
  type StripeProductRecord,
} from "../api/stripeProducts";
import { STRIPE_PRODUCT_COLUMNS } from "./stripeProductColumns";

/**
 * The Stripe id identifies a row, and it is also what the writes are addressed by.
 */
const rowKey = ({ stripe_product_id }: StripeProductRecord) => stripe_product_id;
const unread = errorFirst("商品列表加载失败");

const Code = ({ children }: { children: ReactNode }) => (
  <code className="rounded-sm bg-muted px-1 py-0.5 font-mono text-xs">{children}</code>
);

/**
 * Static help on how a product has to be set up in Stripe before its id is entered above.
 */
function ImportHelp() {
  return (
    <ul className="list-disc space-y-1 pl-5 text-sm text-muted-foreground">
      <li>商品需要设置默认 Price；没有默认 Price 时，只允许恰好存在一个有效 Price。</li>
      <li>
        一次性会员商品需设置 <Code>quillmere_duration_days</Code>，并可用{" "}
        <Code>quillmere_tier_code</Code> 指定 <Code>paid_member</Code> 或{" "}
        <Code>premium_member</Code>；订阅商品的周期会从 Price 自动识别。
      </li>
      <li>
        每个商品的 <Code>quillmere_plan_code</Code> 必须唯一，例如 <Code>basic_30</Code>、
        <Code>basic_365</Code>、<Code>premium_30</Code>、<Code>premium_365</Code>。
      </li>
      <li>订阅商品的“推荐”标记在本页面设置；从 Stripe 同步不会覆盖该设置。</li>
      <li>
        微信支付和支付宝是否出现由 Stripe Dashboard、币种及审核状态决定。本页面不会绕过 Stripe
        的支付方式审核。
      </li>
    </ul>
  );
}

function ImportBox() {
  // Holds the text exactly as typed. Trimming happens on a copy, so spaces do not vanish under the
  // cursor.
  const [typed, setTyped] = useState("");
  const id = typed.trim();
  // The box is cleared only if it still holds the id that was sent. After sending prod_1, a box
  // with " prod_1 " is trimmed, matches and becomes empty; if prod_2 was typed meanwhile, it
  // stays. The updater form is used so that the comparison sees the current text and not the one
  // from the render that started the import.
  const adding = useAction(stripeProductImport, {
    done: "Stripe 商品已导入",
    failed: errorFirst("导入失败"),
    // Another id may have been typed since.
    onDone: (_reply, { stripe_product_id }) =>
      setTyped((text) => (text.trim() === stripe_product_id ? "" : text)),
  });
  const add = (event: FormEvent) => {
    event.preventDefault();
    // The trimmed id is sent, and blank input sends nothing. The button is disabled on the same
    // condition.
    if (id) adding.run({ stripe_product_id: id });
  };
  return (
    <Card>
      <CardContent className="space-y-4">
        <form onSubmit={add} className="flex max-w-xl gap-3">
          <Input
            aria-label="Stripe Product ID"
            placeholder="prod_..."
            autoComplete="off"
            className="font-mono"
            value={typed}
            onChange={({ target }) => setTyped(target.value)}
          />
          <Button type="submit" busy={adding.busy} disabled={!id}>
            <Plus aria-hidden />
            添加商品
          </Button>
        </form>
        <ImportHelp />
      </CardContent>
    </Card>
  );
}

export default function AdminStripeProductsPage() {
  // The warning about a missing provider compares isConnected with false, not with "not true".
  // Before the first answer data is undefined, so nothing is claimed while loading. Once there is
  // an answer, the query has turned a missing stripe_connected into false, and the warning shows.
  const query = useQuery(stripeProductsQuery());
  return (
    <Page
      width="full"
      title="Stripe 商品管理"
      description="只需输入 Stripe Product ID。名称、说明、默认价格、币种和订阅周期均从 Stripe 读取。"
    >
      <div className="space-y-5">
        <ImportBox />
        {query.data?.isConnected === false && (
          <Alert variant="destructive">
            当前环境没有可用的默认 Stripe Payment Provider，无法导入或同步商品。
          </Alert>
        )}
        <Loaded query={query} failed={unread}>
          {({ products }) => (
            <>
              <LoadFailure query={query} failed={unread} />
              <DataTable
                columns={STRIPE_PRODUCT_COLUMNS}
                rows={products}
                rowKey={rowKey}
                empty="尚未导入 Stripe 商品"
              />
            </>
          )}
        </Loaded>
      </div>
    </Page>
  );
}
