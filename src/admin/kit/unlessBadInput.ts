import type { FormEvent } from "react";
import { say } from "@/platform/say";

/**
 * For a form's `onSubmit`. A half-typed number or date, such as 5e, reads as an empty field, and that may
 * mean "no limit" or "now".
 */
export const unlessBadInput = (save: () => void) => (event: FormEvent<HTMLFormElement>) => {
  event.preventDefault();
  const bad = Array.from(event.currentTarget.elements).find(
    (field) => field instanceof HTMLInputElement && field.validity.badInput,
  ) as HTMLInputElement | undefined;
  if (!bad) return save();
  return void say("error", bad.type === "number" ? "请输入数字" : "请输入完整的日期和时间");
};
