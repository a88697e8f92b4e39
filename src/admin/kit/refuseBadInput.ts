import { say } from "@/platform/say";

/** A half-typed number or date, such as 5e, reads as an empty field, and that may mean "no limit" or "now". */
export function refuseBadInput(form: HTMLFormElement): boolean {
  const bad = Array.from(form.elements).find(
    (field) => field instanceof HTMLInputElement && field.validity.badInput,
  ) as HTMLInputElement | undefined;
  if (bad) void say("error", bad.type === "number" ? "请输入数字" : "请输入完整的日期和时间");
  return bad !== undefined;
}
