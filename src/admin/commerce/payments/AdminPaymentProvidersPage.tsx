/*
 * Shows the payment providers as a list of cards, with an editor for a new one that a button opens
 * above them. One query feeds the list, the failure notice and the refetch that cards ask for.
 * Whether the add editor is open is held here, while each card keeps its own editing state.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { AddButton } from "@/admin/kit/AddButton";
import { errorFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { Alert } from "@/ui/Alert";
import { Card, CardContent } from "@/ui/Card";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { paymentProvidersQuery } from "../api/paymentProviders";
import { PaymentProviderCard } from "./PaymentProviderCard";
import { PaymentProviderEditor } from "./PaymentProviderEditor";

const failed = errorFirst("操作失败");

export default function AdminPaymentProvidersPage() {
  // SAVED_WHOLE is spread last, so its options win over equal ones of the query.
  const query = useQuery({ ...paymentProvidersQuery(), ...SAVED_WHOLE });
  // Shared by the add button, the editor and the empty notice. The notice needs both an empty list
  // and a closed editor, so with no providers the first click swaps it for the form.
  const [isAdding, setAdding] = useState(false);
  return (
    <Loaded query={query} failed={failed}>
      {(providers) => (
        <Page
          width="wide"
          title="Payment Provider 管理"
          description="统一管理支付凭据、环境、默认路由和独立 Webhook Endpoint。完整 Secret 永不返回浏览器。"
          actions={
            <AddButton isOpen={isAdding} onToggle={setAdding}>
              新增 Provider
            </AddButton>
          }
        >
          <div className="space-y-5">
            <LoadFailure query={query} failed={failed} />
            <Alert>
              TEST 与 LIVE 严格隔离。Webhook 自检只验证本地配置可用；只有真实 Stripe
              事件验签成功后才显示 Real verification = success。
            </Alert>
            {isAdding && <PaymentProviderEditor onClose={() => setAdding(false)} />}
            {providers.map((provider) => (
              <PaymentProviderCard
                key={provider.id}
                provider={provider}
                onEdit={() => void query.refetch()}
              />
            ))}
            {providers.length === 0 && !isAdding && (
              <Card>
                <CardContent className="text-sm text-muted-foreground">
                  尚未配置数据库 Payment Provider。兼容窗口内会使用已标记 deprecated 的 Stripe env
                  fallback。
                </CardContent>
              </Card>
            )}
          </div>
        </Page>
      )}
    </Loaded>
  );
}
