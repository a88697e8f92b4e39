/*
 * Shows the email administration as a page of tabs, with a box in the header that names the open
 * one. A single table describes the tabs and feeds the tab bar, the panels and that box, so a new
 * tab needs one entry there. The selected value is held in the page's state and starts at the
 * providers. Tabs made with lazyPart import their code dynamically, which is why each panel has a
 * Suspense with a spinner.
 */
import { Suspense, useState } from "react";
import { lazyPart } from "@/ui/lazyPart";
import { Page } from "@/ui/Page";
import { PageSpinner } from "@/ui/Spinner";
import { TabPanel, Tabs } from "@/ui/Tabs";
import { OutboxView } from "./outbox/OutboxView";
import { ProvidersView } from "./providers/ProvidersView";

/** In the order in which a mail passes through them. */
const EMAIL_SYSTEM_TABS = [
  {
    value: "providers",
    label: "Providers",
    description: "发送服务商与测试",
    Content: ProvidersView,
  },
  {
    value: "templates",
    label: "Templates",
    description: "模板、变量与预览",
    Content: lazyPart(
      async () => (await import("./templates/EmailTemplatesTab")).EmailTemplatesTab,
    ),
  },
  {
    value: "plans",
    label: "Plans",
    description: "计划、执行与统计",
    Content: lazyPart(async () => (await import("./plans/EmailPlansTab")).EmailPlansTab),
  },
  {
    value: "outbox",
    label: "Outbox",
    description: "队列与 rendered email",
    Content: OutboxView,
  },
  {
    value: "delivery-logs",
    label: "Delivery Logs",
    description: "投递事件与详情",
    Content: lazyPart(
      async () => (await import("./logs/EmailDeliveryLogsTab")).EmailDeliveryLogsTab,
    ),
  },
] as const;

/**
 * Made once outside the component, so the bar gets the same items at each render. Content is left
 * out because the panels take it from the table itself.
 */
const TABS = EMAIL_SYSTEM_TABS.map(({ value, label, description }) => ({
  value,
  label: (
    <span className="text-left">
      <span className="block">{label}</span>
      <span className="block text-xs font-normal text-muted-foreground">{description}</span>
    </span>
  ),
}));

export default function AdminEmailPage() {
  const [current, setCurrent] = useState<string>("providers");
  // The state is a plain string, so for the type checker the search may find nothing; hence the
  // optional chaining in the header.
  const tab = EMAIL_SYSTEM_TABS.find(({ value }) => value === current);
  return (
    <Page
      width="full"
      title="Email System"
      description="统一管理 Provider、Template、Plan、Outbox 和 Delivery Logs。所有业务邮件都应通过 Template → Outbox → Worker → Provider 链路处理。"
      actions={
        <div className="rounded-lg border border-border bg-card px-4 py-2 text-sm">
          <p className="text-xs text-muted-foreground">当前模块</p>
          <p className="font-medium">{`${tab?.label} · ${tab?.description}`}</p>
        </div>
      }
    >
      <Tabs
        aria-label="Email System navigation"
        items={TABS}
        value={current}
        onValueChange={setCurrent}
      >
        {/* Only the selected one exists: another tab drops what was not saved. */}
        {EMAIL_SYSTEM_TABS.map(({ value, Content }) => (
          <TabPanel key={value} value={value}>
            <Suspense fallback={<PageSpinner />}>
              <Content />
            </Suspense>
          </TabPanel>
        ))}
      </Tabs>
    </Page>
  );
}
