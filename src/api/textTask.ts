import { newRequestId } from "@/platform/ids";
import { withDeadline } from "./deadline";
import { errorBody, errorCode } from "./serviceError";
import { callService } from "./serviceReply";

/** The AI takes its time, but a connection that has died must not keep a button busy for good. */
const TASK_DEADLINE_MS = 5 * 60_000;

/** Runs one of the backend's AI text tasks and yields what it wrote. */
export async function runTextTask(
  taskKey: string,
  operation: string,
  variables: Record<string, unknown>,
): Promise<unknown> {
  const task = callService<{ content: unknown }>("generateText", {
    task_key: taskKey,
    request_id: newRequestId(),
    operation,
    prompt_variables: variables,
  });
  return (await withDeadline(task, TASK_DEADLINE_MS)).content;
}

const PROMPT_MISSING_CODES = ["PROMPT_NOT_CONFIGURED", "AI_TASK_CONFIG_NOT_PUBLISHED"];

/** The text for an AI task whose prompt administrators have not set up yet; null for any other error. */
export function getPromptNotConfiguredMessage(error: unknown, fallbackTaskKey = ""): string | null {
  if (!PROMPT_MISSING_CODES.includes(errorCode(error) ?? "")) return null;
  const taskKey = errorBody(error).task_key || fallbackTaskKey || "该任务";
  return `「${taskKey}」的 Prompt 尚未在后台设置，已取消生成。请到「AI 设置」中配置 Prompt 后重试。`;
}
