import { keepPreviousData, useQuery } from "@tanstack/react-query";
import { DataTable } from "@/admin/kit/DataTable";
import { messageFirst } from "@/admin/kit/errorText";
import { ListPager } from "@/admin/kit/ListPager";
import { WorkedOffRows } from "@/admin/kit/WorkedOffRows";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { SearchInput } from "@/ui/SearchInput";
import { Select } from "@/ui/Select";
import { useListAddress } from "@/ui/useListAddress";
import type { AdminDiscussionRecord } from "@/words/api/discussions";
import { ADMIN_DISCUSSIONS_PAGE_SIZE, adminDiscussionsQuery } from "../api/adminDiscussions";
import { DISCUSSION_COLUMNS } from "./discussionColumns";

const STATUSES = [
  { value: "all", label: "全部状态" },
  { value: "active", label: "正常" },
  { value: "deleted", label: "已删除" },
];
const TYPES = [
  { value: "all", label: "全部类型" },
  { value: "root", label: "主题" },
  { value: "reply", label: "回复" },
];

const rowKey = ({ id }: AdminDiscussionRecord) => id;

export default function AdminDiscussionsPage() {
  const { filters, setFilters, page, setPage } = useListAddress({
    status: "all",
    type: "all",
    search: "",
  });
  const discussions = useQuery({
    ...adminDiscussionsQuery(filters, page),
    // The pager keeps the focus, and may be pressed on before a page has come.
    placeholderData: keepPreviousData,
  });

  return (
    <Page width="full" title="讨论区管理" description="查看、删除和恢复全站单词讨论的主题与回复">
      <search className="mb-4 grid gap-3 md:grid-cols-[10rem_10rem_1fr]">
        <Select
          aria-label="状态"
          options={STATUSES}
          value={filters.status}
          onValueChange={(status) => setFilters({ status })}
        />
        <Select
          aria-label="类型"
          options={TYPES}
          value={filters.type}
          onValueChange={(type) => setFilters({ type })}
        />
        <SearchInput
          placeholder="按单词、作者姓名/邮箱或内容搜索…"
          value={filters.search}
          onSearch={(search) => setFilters({ search })}
        />
      </search>
      <Loaded query={discussions} failed={messageFirst("加载失败，请重试。")}>
        {({ items, total }) => (
          <>
            <WorkedOffRows items={items}>
              <DataTable
                columns={DISCUSSION_COLUMNS}
                rows={items}
                rowKey={rowKey}
                isOld={discussions.isPlaceholderData}
                empty="暂无内容"
              />
            </WorkedOffRows>
            {total > 0 && (
              <ListPager
                page={page}
                pageSize={ADMIN_DISCUSSIONS_PAGE_SIZE}
                total={total}
                onPage={setPage}
              />
            )}
          </>
        )}
      </Loaded>
    </Page>
  );
}
