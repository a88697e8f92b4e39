/*
 * Loads the AI providers and the text tasks and shows one task at a time under tabs, with its
 * models, prompt editor and prompt history. Both queries must have data before the panel appears,
 * because the model form needs the providers and everything else needs the task. The chosen tab is
 * local state, and the task is looked up afresh in each new list. Switching tasks builds the two
 * editors anew, so nothing typed for one can end up in another.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { Link } from "react-router";
import { errorFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import { SAVED_WHOLE } from "@/admin/kit/savedWhole";
import { Loaded } from "@/ui/Loaded";
import { SectionHead } from "@/ui/SectionHead";
import { PageSpinner } from "@/ui/Spinner";
import { TabPanel, Tabs } from "@/ui/Tabs";
import { aiProvidersQuery, type AIProvider } from "../api/providers";
import { aiTasksQuery, type AITaskConfig } from "../api/tasks";
import { DiscussionAiQuotaPanel } from "./DiscussionAiQuotaPanel";
import { PromptHistory } from "./PromptHistory";
import { TaskModels } from "./TaskModels";
import { TaskPromptEditor } from "./TaskPromptEditor";

/**
 * Shared by both queries, so a failure of either reads the same apart from the error's own text.
 */
const failed = (error: Error) => `AI 设置加载失败：${errorFirst("未知错误")(error)}`;

export function TextTasksTab() {
  const providersQuery = useQuery(aiProvidersQuery());
  // SAVED_WHOLE is spread last, so its options win over those of the same name in the tasks query.
  const tasksQuery = useQuery({ ...aiTasksQuery(), ...SAVED_WHOLE });
  // Neither is of use without the other.
  if (providersQuery.isPending && !tasksQuery.isError) return <PageSpinner />;
  // Reached once the providers are no longer pending, or sooner if the tasks have failed. The
  // inner LoadFailure is given the tasks query as well, beside the panel that shows its data.
  return (
    <Loaded query={providersQuery} failed={failed}>
      {(providers) => (
        <Loaded
          query={tasksQuery}
          failed={failed}
          empty={<p className="text-muted-foreground">任务注册表为空，请先应用正式迁移。</p>}
        >
          {(tasks) => (
            <div className="space-y-5">
              <LoadFailure query={tasksQuery} failed={failed} />
              <TextTasksPanel tasks={tasks} providers={providers} />
            </div>
          )}
        </Loaded>
      )}
    </Loaded>
  );
}

interface TextTasksPanelProps {
  tasks: readonly AITaskConfig[];
  providers: readonly AIProvider[];
}

function TextTasksPanel({ tasks, providers }: TextTasksPanelProps) {
  const [chosen, setChosen] = useState("wordsense_generation");
  // The chosen key need not exist. If it is missing from the list, the first task stands in, and
  // the tabs are given that task's key so that the highlighted tab and the panel agree.
  const task = tasks.find(({ task_key }) => task_key === chosen) ?? tasks[0];
  if (!task) return null;
  const { id, task_key, ai_call_key, prompt_key } = task;
  // Used as the React key of both editors. Another task, or another id under the same task_key,
  // remounts them and drops their drafts; a mere reload with the same two values keeps them. The
  // prefix on the second use keeps the keys of the two siblings distinct.
  const key = `${task_key} ${id}`;
  return (
    <Tabs
      aria-label="文本任务"
      items={tasks.map((entry) => ({
        value: entry.task_key,
        label: entry.task_name || entry.task_key,
      }))}
      value={task_key}
      onValueChange={setChosen}
    >
      <TabPanel value={task_key} className="space-y-8">
        {task_key === "discussion_ai_reply" && <DiscussionAiQuotaPanel />}
        <p className="font-mono text-xs wrap-anywhere text-muted-foreground">
          {`AI 调用 Key：${ai_call_key ?? ""}　Prompt Key：${prompt_key ?? ""}`}
        </p>
        <div className="grid items-start gap-8 2xl:grid-cols-[2fr_1fr]">
          <TaskModels key={key} task={task} providers={providers} />
          <TaskPromptEditor key={`prompt ${key}`} task={task} />
        </div>
        <PromptHistory versions={task.prompt_versions ?? []} />
        <section className="space-y-2 text-sm text-muted-foreground">
          <SectionHead title="配置说明" />
          <ul className="list-disc space-y-1 pl-5">
            <li>默认模型：当前任务自动调用时使用的模型（必须启用且 Provider 可用）。</li>
            <li>
              Provider 凭证与 Base URL 已迁至{" "}
              <Link to="/admin/ai-providers" className="underline">
                AI Provider 管理
              </Link>
              ，本页只做任务→模型映射。
            </li>
            <li>Prompt 版本：每次修改建议保存为新版本，便于回滚。</li>
            <li>参数建议：Temperature 建议 0.2–0.5，保证稳定输出。</li>
          </ul>
        </section>
      </TabPanel>
    </Tabs>
  );
}
