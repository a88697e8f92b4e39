/*
 * Lists the providers in a read-only table and links to the page where they are managed. The query
 * result passes through Loaded, which gets a text for a failed load and one for an empty list, and
 * hands the providers to the table.
 */
import { useQuery } from "@tanstack/react-query";
import { Link } from "react-router";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { errorFirst } from "@/admin/kit/errorText";
import { Button } from "@/ui/Button";
import { Loaded } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { aiProvidersQuery, providerName, type AIProvider } from "../api/providers";

const COLUMNS: readonly Column<AIProvider>[] = [
  { title: "Provider", cell: providerName },
  { title: "Key", className: "font-mono text-xs", cell: ({ provider_key }) => provider_key },
  {
    title: "凭证",
    // The flag decides, not the masked text: a stored key without a masked form still reads "已配置",
    // and a masked text without the flag is not shown.
    cell: ({ has_api_key, masked_api_key }) =>
      has_api_key ? masked_api_key || "已配置" : "未配置",
  },
  { title: "状态", cell: ({ enabled }) => (enabled ? "已启用" : "已停用") },
];

/**
 * Rows are identified by provider_key, so it has to be unique within the list.
 */
const rowKey = ({ provider_key }: AIProvider) => provider_key;

export function ProvidersOverviewTab() {
  return (
    <section className="space-y-4">
      <SectionHead
        title="Provider 管理"
        description={
          <>
            Provider 凭证、Base URL、可用模型与连接测试统一在{" "}
            <Link to="/admin/ai-providers" className="underline">
              AI Provider 管理
            </Link>{" "}
            配置。本页仅做只读概览。
          </>
        }
        actions={
          <Button asChild variant="outline" size="sm">
            <Link to="/admin/ai-providers">前往管理</Link>
          </Button>
        }
      />
      <Loaded
        query={useQuery(aiProvidersQuery())}
        failed={(error) => `Provider 加载失败：${errorFirst("未知错误")(error)}`}
        empty={<p className="text-muted-foreground">尚未配置任何 Provider。</p>}
      >
        {(providers) => <DataTable columns={COLUMNS} rows={providers} rowKey={rowKey} />}
      </Loaded>
    </section>
  );
}
