/*
 * Lays out the AI settings page: a side panel next to a row of tabs, each with its own lazily
 * loaded content. One table drives both the tab bar and the panels, so adding a tab means adding
 * one entry. The selected value lives in this component's state, and the panel it matches shows a
 * spinner until its code has arrived.
 */
import {
  AudioLines,
  BookMarked,
  Bot,
  ChartColumn,
  Gauge,
  LayoutDashboard,
  ListChecks,
  Mic,
  PlugZap,
  ScrollText,
  Settings2,
  Users,
} from "lucide-react";
import { Suspense, useState, type ComponentType, type ReactNode } from "react";
import { cn } from "@/ui/cn";
import { lazyPart } from "@/ui/lazyPart";
import { Page } from "@/ui/Page";
import { PageSpinner } from "@/ui/Spinner";
import { TabPanel, Tabs } from "@/ui/Tabs";

interface AiSettingsTab {
  /**
   * Identifies the tab for selection and serves as the React key of its panel, so it must be
   * unique in the list.
   */
  value: string;
  /**
   * The entries below pass an array of icon and text, which is why each icon carries a key: React
   * wants one on elements in an array.
   */
  label: ReactNode;
  Content: ComponentType;
}

/**
 * Built once at module level. Lazy components created during a render would be new types each
 * time, and React would remount the tab and lose its state. Each import() sits inside a function,
 * so a tab's code is not requested just by loading this table, and the function picks the named
 * export out of the module.
 */
const AI_SETTINGS_TABS: readonly AiSettingsTab[] = [
  {
    value: "text_tasks",
    label: [<ListChecks key="icon" aria-hidden />, "文本任务配置"],
    Content: lazyPart(async () => (await import("../tasks/TextTasksTab")).TextTasksTab),
  },
  {
    value: "providers",
    label: [<PlugZap key="icon" aria-hidden />, "Provider 管理"],
    Content: lazyPart(
      async () => (await import("../providers/ProvidersOverviewTab")).ProvidersOverviewTab,
    ),
  },
  {
    value: "capabilities",
    label: [<Gauge key="icon" aria-hidden />, "模型能力与价格"],
    Content: lazyPart(
      async () => (await import("../prices/ModelCapabilitiesTab")).ModelCapabilitiesTab,
    ),
  },
  {
    value: "tts",
    label: [<AudioLines key="icon" aria-hidden />, "TTS / 音频资产"],
    Content: lazyPart(async () => (await import("../tts/TtsRoutingTab")).TtsRoutingTab),
  },
  {
    value: "voice",
    label: [<Mic key="icon" aria-hidden />, "语音 AI API 设置"],
    Content: lazyPart(async () => (await import("../billing/VoiceBillingTab")).VoiceBillingTab),
  },
  {
    value: "logs",
    label: [<ScrollText key="icon" aria-hidden />, "调用日志与诊断"],
    Content: lazyPart(async () => (await import("../logs/AiLogsTab")).AiLogsTab),
  },
];

/**
 * Labels double as React keys in the side panel, so no two entries may share one.
 */
const AI_SETTINGS_SIDE_MENU = [
  { label: "管理面板", icon: LayoutDashboard },
  { label: "用户管理", icon: Users },
  { label: "词库管理", icon: BookMarked },
  { label: "学习数据", icon: ChartColumn },
  { label: "AI API 管理", icon: Bot },
  { label: "系统设置", icon: Settings2 },
  { label: "日志查看", icon: ScrollText },
];

function SidePanel() {
  return (
    <aside className="shrink-0 space-y-4 py-6 lg:sticky lg:top-16 lg:w-55 lg:self-start">
      <h2 className="px-3 text-sm font-medium text-muted-foreground">管理面板</h2>
      <div className="flex flex-wrap gap-1 lg:flex-col">
        {AI_SETTINGS_SIDE_MENU.map(({ label, icon: Icon }) => {
          // The current entry is found by its visible text. Whoever rewords that label in the menu
          // above has to reword it here too, or no entry is marked as current.
          const isCurrent = label === "AI API 管理";
          return (
            <button
              key={label}
              type="button"
              aria-current={isCurrent ? "page" : undefined}
              className={cn(
                "flex items-center gap-2.5 rounded-lg px-3 py-2 text-sm text-muted-foreground",
                isCurrent && "bg-secondary font-medium text-foreground",
              )}
            >
              <Icon aria-hidden className="size-4" />
              {label}
            </button>
          );
        })}
      </div>
      <div className="hidden rounded-lg border border-border p-3 text-xs text-muted-foreground lg:block">
        <p className="mb-1 font-medium text-foreground">关于 AI API 管理</p>
        在这里配置文本任务的 Provider、Model、参数与 Prompt，以及 TTS、语音评估与调用日志。
      </div>
    </aside>
  );
}

export default function AiSettingsPage() {
  // Has to be one of the values in AI_SETTINGS_TABS, or no panel would match at first. The choice
  // is kept neither in the URL nor in storage, so opening the page anew starts at the text tasks.
  const [selected, setSelected] = useState("text_tasks");
  return (
    <div className="lg:flex lg:gap-6">
      <SidePanel />
      <div className="min-w-0 flex-1">
        <Page
          width="full"
          title="AI API 管理"
          description="按模块管理文本任务、Provider、TTS/音频、语音评估与调用日志"
        >
          <Tabs items={AI_SETTINGS_TABS} value={selected} onValueChange={setSelected}>
            {/* Only the selected one exists: another tab drops what was not saved. */}
            {AI_SETTINGS_TABS.map(({ value, Content }) => (
              <TabPanel key={value} value={value}>
                <Suspense fallback={<PageSpinner />}>
                  <Content />
                </Suspense>
              </TabPanel>
            ))}
          </Tabs>
        </Page>
      </div>
    </div>
  );
}
