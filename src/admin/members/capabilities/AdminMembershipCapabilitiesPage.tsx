/*
 * Draws the capability page: a small table of the tiers and, beneath it, a matrix with one row per
 * capability and one column per tier. The page component loads the matrix and hands it to an inner
 * component, which loads the reward rules by itself, so the matrix doesn't wait for them. Two
 * filters narrow the rows here in the browser and leave the columns alone. Editing happens inside
 * the cells, which carry their own writes, so nothing on this page collects or submits changes.
 */
import { useQuery } from "@tanstack/react-query";
import { useMemo } from "react";
import { Breakable } from "@/admin/kit/Breakable";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import type {
  CapabilityDefinition,
  CapabilityMatrix,
  MembershipTier,
} from "@/session/capabilities";
import { Badge } from "@/ui/Badge";
import { FailedLoads, Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { SectionHead } from "@/ui/SectionHead";
import { Select } from "@/ui/Select";
import { useListAddress } from "@/ui/useListAddress";
import { capabilityMatrixQuery } from "../api/capabilities";
import { matrixRewardRulesQuery, type RewardRule } from "../api/points";
import {
  CAPABILITY_STATUSES,
  CapabilityFlagCell,
  CapabilityNoteCell,
  CapabilityStatusCell,
  CapabilityValueCell,
} from "./capabilityCells";

const code = "font-mono text-xs";

const TIER_COLUMNS: readonly Column<MembershipTier>[] = [
  {
    title: "名称",
    cell: ({ tier_name }) => tier_name,
    className: "font-medium whitespace-nowrap",
  },
  { title: "code", cell: ({ tier_code }) => tier_code, className: code },
  { title: "说明", cell: ({ description }) => description || "—", className: "min-w-48" },
  {
    title: "是否启用",
    // A tier whose flag is missing is shown as disabled, since only a truthy flag gets the first
    // badge.
    cell: ({ is_active }) =>
      is_active ? <Badge variant="default">已启用</Badge> : <Badge variant="outline">已停用</Badge>,
  },
  { title: "排序", cell: ({ sort_order }) => sort_order, align: "right" },
];

/**
 * Six fixed columns come first, then one per tier in the order given, then the note, so two tiers
 * make nine columns.
 */
function matrixColumns(
  { tiers, matrix }: CapabilityMatrix,
  rules: readonly RewardRule[] | undefined,
): Column<CapabilityDefinition>[] {
  // Indexes the values once, so that a cell needs one lookup instead of a search through the list.
  // The key joins both codes with a space: tier "a" and capability "b" give "a b", and the lookup
  // in the tier columns must build it the same way. A pair listed twice keeps its later value; a
  // pair without an entry gives undefined.
  const valueOf = new Map(
    matrix.map((entry) => [`${entry.tier_code} ${entry.capability_code}`, entry.value_json]),
  );
  return [
    { title: "分类", cell: ({ category }) => category, className: "whitespace-nowrap" },
    {
      title: "权限项",
      cell: ({ name }) => name,
      stays: "left-0",
      className: "font-medium whitespace-nowrap",
    },
    { title: "code", cell: (capability) => <Breakable text={capability.code} />, className: code },
    { title: "状态", cell: (capability) => <CapabilityStatusCell {...capability} /> },
    {
      title: "已接入代码",
      cell: (capability) => (
        <CapabilityFlagCell capability={capability} field="is_enforced" label="已接入代码" />
      ),
    },
    {
      title: "对外展示",
      cell: (capability) => (
        <CapabilityFlagCell capability={capability} field="is_publicly_listed" label="对外展示" />
      ),
    },
    ...tiers.map(({ tier_code, tier_name }) => ({
      title: tier_name || tier_code,
      cell: (capability: CapabilityDefinition) => (
        <CapabilityValueCell
          tierCode={tier_code}
          capability={capability}
          value={valueOf.get(`${tier_code} ${capability.code}`)}
          rules={rules}
        />
      ),
    })),
    { title: "备注", cell: (capability) => <CapabilityNoteCell {...capability} /> },
  ];
}

const tierKey = ({ tier_code }: MembershipTier) => tier_code;
const capabilityKey = (capability: CapabilityDefinition) => capability.code;

export default function AdminMembershipCapabilitiesPage() {
  return (
    <Page
      width="full"
      title="会员权限矩阵"
      description="管理各会员等级的功能权限定义与取值。此页面仅做配置展示/编辑，不改变现有功能的实际限制逻辑。"
    >
      <Loaded query={useQuery(capabilityMatrixQuery())} failed={messageFirst("加载失败")}>
        {(matrix) => <Matrix matrix={matrix} />}
      </Loaded>
    </Page>
  );
}

function Matrix({ matrix }: { matrix: CapabilityMatrix }) {
  // Kept outside a Loaded wrapper on purpose of order: the matrix can be read and edited while the
  // rules are pending or have failed, and a failure is reported above the table.
  const rules = useQuery(matrixRewardRulesQuery());
  const { filters, setFilters } = useListAddress({ category: "all", status: "all" });
  // Choosing a filter keeps the same column objects; they are rebuilt when the matrix or the rules
  // change.
  const columns = useMemo(() => matrixColumns(matrix, rules.data), [matrix, rules.data]);
  // Taken from all capabilities, not from the filtered rows, so choosing one category leaves the
  // others on offer.
  const categories = [...new Set(matrix.capabilities.map(({ category = "" }) => category))];
  // A row must pass both filters. With category "all" and status "planned", the category test lets
  // every row through and the status test keeps exact matches, so a row without a status drops
  // out.
  const isWanted = (wanted: string, value: string | undefined) =>
    wanted === "all" || wanted === value;

  return (
    <div className="space-y-6">
      <section className="space-y-3">
        <SectionHead title="会员等级概览" />
        <DataTable columns={TIER_COLUMNS} rows={matrix.tiers} rowKey={tierKey} />
      </section>
      <section className="space-y-3">
        <SectionHead
          title="权限矩阵"
          actions={
            <div className="flex gap-2">
              <Select
                aria-label="分类"
                className="w-36"
                options={[
                  { value: "all", label: "全部分类" },
                  ...categories.toSorted().map((value) => ({ value, label: value })),
                ]}
                value={filters.category}
                onValueChange={(category) => setFilters({ category })}
              />
              <Select
                aria-label="状态"
                className="w-36"
                options={[{ value: "all", label: "全部状态" }, ...CAPABILITY_STATUSES]}
                value={filters.status}
                onValueChange={(status) => setFilters({ status })}
              />
            </div>
          }
        />
        <FailedLoads queries={[rules]}>奖励规则加载失败</FailedLoads>
        <DataTable
          columns={columns}
          rows={matrix.capabilities.filter(
            ({ category, status }) =>
              isWanted(filters.category, category) && isWanted(filters.status, status),
          )}
          rowKey={capabilityKey}
          frame="max-h-[80dvh]"
          empty="没有匹配的权限项"
        />
      </section>
    </div>
  );
}
