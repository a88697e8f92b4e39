/*
 * Puts the store's sections on one page under a header with two actions: the sweep for expired
 * cards and the switch that shows the product form. The sections take no props and look after
 * their own data. What the page holds itself is the form's visibility and its draft.
 */
import { useState } from "react";
import { AddButton } from "@/admin/kit/AddButton";
import { messageFirst } from "@/admin/kit/errorText";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { Parts } from "@/ui/ErrorBoundary";
import { Page } from "@/ui/Page";
import { cardExpirySweep } from "../api/entitlements";
import { AdminGifts } from "./AdminGifts";
import { CardAssets } from "./CardAssets";
import { CardOrders } from "./CardOrders";
import { DiscountCampaigns } from "./DiscountCampaigns";
import { ProductCatalogue } from "./ProductCatalogue";
import { EMPTY_PRODUCT, type ProductDraft } from "./productDraft";
import { ProductForm } from "./ProductForm";
import { RegistrationGift } from "./RegistrationGift";

export default function AdminStorePage() {
  // Hiding the form unmounts it, so the draft has to live here to outlast it.
  const [isCreating, setCreating] = useState(false);
  // Cards often differ in one thing only, so the form keeps its values for the next one.
  const [draft, setDraft] = useState<ProductDraft>(EMPTY_PRODUCT);
  // A result without a count is reported as 0 expired cards.
  const sweep = useAction(cardExpirySweep, {
    done: ({ expired }) => `过期扫描完成：${expired ?? 0} 张卡券过期`,
    failed: messageFirst("扫描失败"),
  });
  // The form sends just the fields that changed, and they are merged over the current draft. The
  // updater function matters: two changes before the next render both survive, where spreading the
  // rendered draft would lose the first. A finished creation hides the form but leaves the draft
  // as it is.
  return (
    <Page
      width="full"
      title="商城与卡券"
      description="商品目录、卡券资产、兑换/购买订单与折扣活动。权益快照在发卡时固化，改商品不影响已发卡券。"
      actions={
        <>
          <Button variant="outline" busy={sweep.busy} onClick={() => sweep.run()}>
            执行卡券过期扫描
          </Button>
          <AddButton isOpen={isCreating} onToggle={setCreating}>
            新建商品
          </AddButton>
        </>
      }
    >
      <div className="space-y-8">
        <Parts>
          {isCreating && (
            <ProductForm
              value={draft}
              onChange={(changes) => setDraft((current) => ({ ...current, ...changes }))}
              onCreated={() => setCreating(false)}
            />
          )}
          <RegistrationGift />
          <ProductCatalogue />
          <CardAssets />
          <CardOrders />
          <DiscountCampaigns />
          <AdminGifts />
        </Parts>
      </div>
    </Page>
  );
}
