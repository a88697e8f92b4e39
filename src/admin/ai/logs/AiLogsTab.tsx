/*
 * Lists the latest AI text calls and shows the prompt, response and error of one of them beside
 * the table. The query asks for up to 30 logs, and the first of them fills the detail panel until
 * a row's button is pressed. A press stores the entry in state, which changes the panel and the
 * marked row and lets an effect bring the panel into view. With no log to show, neither table nor
 * panel is drawn.
 */
import { queryOptions, useQuery } from "@tanstack/react-query";
import { useEffect, useMemo, useRef, useState } from "react";
import { Breakable } from "@/admin/kit/Breakable";
import { DataTable, type Column } from "@/admin/kit/DataTable";
import { formatBrowserTime } from "@/admin/kit/times";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Field } from "@/ui/Field";
import { FailedLoads } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { Textarea } from "@/ui/Textarea";

/**
 * Both the sample of one log handed to callService and the source of the AITextLog type, so a
 * field added here reaches both. Only id stands outside maybe: row keys and the selection depend
 * on it. The code that shows the other fields allows for their absence.
 */
const log = {
  id: "",
  ...maybe({
    created_at: "",
    task_key: "",
    target_word: "",
    provider: "",
    model: "",
    status: "",
    prompt_text: "",
    response_text: "",
    error_message: "",
  }),
};
type AITextLog = typeof log;

/**
 * With staleTime 0 the cached list counts as old at once, so coming back to the tab can fetch
 * newer logs while the earlier ones are on show.
 */
const aiLogsQuery = () =>
  queryOptions({
    queryKey: ["ai-text-logs"],
    staleTime: 0,
    // A reply without logs becomes an empty list, because React Query does not accept undefined as
    // a query's result.
    queryFn: async () =>
      (await callService("listAITextLogs", { limit: 30 }, { logs: [log] })).logs ?? [],
  });

const logColumns = (onSelect: (log: AITextLog) => void): Column<AITextLog>[] => [
  { title: "时间", cell: ({ created_at }) => formatBrowserTime(created_at, "-") },
  {
    title: "任务",
    className: "font-mono text-xs",
    // The columns use || and not ??, so an empty string also shows as a dash.
    cell: ({ task_key }) => <Breakable text={task_key || "-"} />,
  },
  { title: "目标词", cell: ({ target_word }) => target_word || "-" },
  { title: "Provider", cell: ({ provider }) => provider || "-" },
  {
    title: "Model",
    className: "font-mono text-xs whitespace-nowrap",
    cell: ({ model }) => model || "-",
  },
  { title: "状态", cell: ({ status }) => <Badge variant="outline">{status || "-"}</Badge> },
  {
    title: "查看",
    stays: "right-0",
    cell: (entry) => (
      <Button variant="outline" size="sm" onClick={() => onSelect(entry)}>
        查看
      </Button>
    ),
  },
];

const rowKey = ({ id }: AITextLog) => id;

export function AiLogsTab() {
  const logs = useQuery(aiLogsQuery());
  // Null until the first press. The whole entry is kept and not its id, so it stays on show even
  // when a later fetch no longer lists it.
  const [chosen, setChosen] = useState<AITextLog | null>(null);
  // A copy, so that the same row counts when it is pressed again.
  const columns = useMemo(() => logColumns((entry) => setChosen({ ...entry })), []);
  const detail = useRef<HTMLElement>(null);
  useEffect(() => {
    // In a narrow window it stands below all the rows, out of sight.
    const top = detail.current?.getBoundingClientRect().top ?? 0;
    // In a window 800 pixels high the limit is 560: a panel that begins at 900 is scrolled to, one
    // at 300 stays put. The test for chosen keeps the page from jumping on first load, when the
    // panel shows the first log without a press.
    if (chosen && top > 0.7 * window.innerHeight) detail.current?.scrollIntoView();
  }, [chosen]);
  // Undefined when nothing was pressed and the list is empty or not loaded, which hides the table
  // and the panel together.
  const shown = chosen ?? logs.data?.[0];
  // Null content becomes an empty string, so the textarea stays controlled and is cleared when the
  // next log has no such text.
  const text = (label: string, content: string | null | undefined, rows: number) => (
    <Field label={label}>
      <Textarea readOnly rows={rows} className="font-mono text-xs" value={content ?? ""} />
    </Field>
  );
  return (
    <section className="space-y-4">
      <SectionHead title="AI 调用日志" description="最近 30 条 Prompt / Response 文本日志" />
      <FailedLoads queries={[logs]}>AI 调用日志加载失败</FailedLoads>
      {logs.isPending && <p className="text-muted-foreground">正在加载日志…</p>}
      {logs.data?.length === 0 && <p className="text-muted-foreground">暂无 AI 调用日志</p>}
      {shown && (
        <div className="grid items-start gap-6 xl:grid-cols-[1fr_28rem]">
          <DataTable columns={columns} rows={logs.data ?? []} rowKey={rowKey} selected={shown.id} />
          {/* What a press far down the table shows must not stand far above it. */}
          <aside
            ref={detail}
            className="min-w-0 scroll-mt-20 space-y-4 xl:sticky xl:top-20 xl:max-h-[calc(100dvh-6rem)] xl:overflow-y-auto"
          >
            <SectionHead title="日志详情" />
            {text("Prompt Text", shown.prompt_text, 10)}
            {text("Response Text", shown.response_text, 10)}
            {text("Error Message", shown.error_message, 3)}
          </aside>
        </div>
      )}
    </section>
  );
}
