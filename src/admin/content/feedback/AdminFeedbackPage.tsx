/*
 * Shows the reports users have filed about wrong content, one card each. The status filter from
 * `useListAddress` is both the value of the toggle and the argument of the query, so choosing a
 * tab changes which reports are asked for. `Loaded` hands them to the list, and a failed or empty
 * answer gets its own text.
 */
import { useQuery } from "@tanstack/react-query";
import { errorFirst } from "@/admin/kit/errorText";
import { WorkedOffRows } from "@/admin/kit/WorkedOffRows";
import { EmptyState } from "@/ui/EmptyState";
import { GrowingList } from "@/ui/GrowingList";
import { Loaded } from "@/ui/Loaded";
import { Page } from "@/ui/Page";
import { ToggleGroup } from "@/ui/ToggleGroup";
import { useListAddress } from "@/ui/useListAddress";
import { wordFeedbackQuery } from "../api/feedback";
import { FeedbackCard } from "./FeedbackCard";

/**
 * The values go unchanged into the filter and on to `wordFeedbackQuery`, so editing one changes
 * the request and not only a tab.
 */
const TABS = [
  { value: "pending", label: "待处理" },
  { value: "resolved", label: "已解决" },
  { value: "ignored", label: "已忽略" },
  { value: "all", label: "全部" },
];

export default function AdminFeedbackPage() {
  const { filters, setFilters } = useListAddress({ status: "pending" });
  return (
    <Page
      width="wide"
      title="报错处理"
      description="用户提交的内容问题反馈"
      actions={
        <ToggleGroup
          aria-label="状态"
          options={TABS}
          value={filters.status}
          onValueChange={(status) => setFilters({ status })}
        />
      }
    >
      <Loaded
        query={useQuery(wordFeedbackQuery(filters.status))}
        failed={(error) => `加载反馈失败：${errorFirst("未知错误")(error)}`}
        empty={<EmptyState title="暂无报错记录" />}
      >
        {(reports) => (
          <WorkedOffRows items={reports}>
            <GrowingList items={reports} className="space-y-3">
              {(report) => <FeedbackCard report={report} />}
            </GrowingList>
          </WorkedOffRows>
        )}
      </Loaded>
    </Page>
  );
}
