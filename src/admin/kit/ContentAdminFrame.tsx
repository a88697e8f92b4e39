import {
  BookMarked,
  Bot,
  ChartColumn,
  FileClock,
  FileQuestion,
  Flag,
  Home,
  Languages,
  Layers,
  LayoutTemplate,
  ListChecks,
  ListTodo,
  PackageOpen,
  Text,
  type LucideIcon,
} from "lucide-react";
import type { ReactNode } from "react";
import { Link, useLocation } from "react-router";
import { cn } from "@/ui/cn";

interface NavItem {
  label: string;
  path: string;
  icon: LucideIcon;
}

const CONTENT_ADMIN_NAV: readonly { title: string; items: readonly NavItem[] }[] = [
  { title: "管理面板", items: [{ label: "仪表盘", path: "/", icon: Home }] },
  {
    title: "词库管理",
    items: [
      { label: "WordV2 词库", path: "/admin/vocabularies", icon: BookMarked },
      { label: "WordSense 管理", path: "/words", icon: Text },
      { label: "义项管理", path: "/admin/batch-import", icon: Languages },
      { label: "批次方案", path: "/admin/batch-plans", icon: Layers },
      { label: "数据统计", path: "/admin/cache", icon: ChartColumn },
    ],
  },
  {
    title: "题库管理",
    items: [
      { label: "题库列表", path: "/admin/reinforcement-questions", icon: ListChecks },
      { label: "批量生成 & 导入", path: "/admin/question-batch-import", icon: FileQuestion },
      { label: "导入记录", path: "/admin/question-import-records", icon: FileClock },
      { label: "模板管理", path: "/admin/question-templates", icon: LayoutTemplate },
      { label: "批次管理", path: "/admin/question-batches", icon: PackageOpen },
      { label: "补题需求", path: "/admin/question-supply-requests", icon: ListTodo },
    ],
  },
  {
    title: "系统设置",
    items: [
      { label: "AI API 管理", path: "/admin/ai-settings", icon: Bot },
      { label: "报错处理", path: "/admin/feedback", icon: Flag },
    ],
  },
];

function ContentAdminSidebar() {
  const { pathname } = useLocation();
  return (
    <nav
      aria-label="内容管理"
      className="sticky top-16 hidden h-[calc(100dvh-4rem)] w-60 shrink-0 space-y-5 overflow-y-auto border-r border-border px-3 py-6 lg:block"
    >
      {CONTENT_ADMIN_NAV.map(({ title, items }) => (
        <section key={title}>
          <h2 className="mb-1 px-3 text-xs font-medium text-muted-foreground">{title}</h2>
          {items.map(({ label, path, icon: Icon }) => (
            <Link
              key={path}
              to={path}
              aria-current={path === pathname ? "page" : undefined}
              className={cn(
                "flex items-center gap-2.5 rounded-lg px-3 py-2 text-sm text-muted-foreground hover:bg-accent hover:text-foreground",
                path === pathname && "bg-secondary font-medium text-foreground",
              )}
            >
              <Icon aria-hidden className="size-4" />
              {label}
            </Link>
          ))}
        </section>
      ))}
    </nav>
  );
}

/** The frame of the pages on which editors make word senses and questions. */
export function ContentAdminFrame({ children }: { children: ReactNode }) {
  return (
    <div className="flex gap-6">
      <ContentAdminSidebar />
      <div className="min-w-0 flex-1">{children}</div>
    </div>
  );
}
