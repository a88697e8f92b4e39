import type { FormEvent } from "react";
import { say } from "@/platform/say";

/** For `max`. Without it a year takes six digits, and with them the hour that is typed after it. */
export const LAST_DAY = "9999-12-31";

/** Such a date reads as none, or lies in the year 203 or 203010 where 2030 was meant. */
export const isHalfTyped = ({ type, value, validity }: HTMLInputElement) =>
  validity.badInput || (type.startsWith("date") && !/^([1-9]\d{3}-|$)/.test(value));

/**
 * For a form's `onSubmit`. A half-typed number or date, such as 5e, reads as an empty field, and that may
 * mean "no limit" or "now".
 */
export const unlessBadInput = (save: () => void) => (event: FormEvent<HTMLFormElement>) => {
  event.preventDefault();
  const bad = Array.from(event.currentTarget.elements).find(
    (field) => field instanceof HTMLInputElement && isHalfTyped(field),
  ) as HTMLInputElement | undefined;
  if (!bad) return save();
  return void say("error", bad.type === "number" ? "请输入数字" : "请输入完整的日期和时间");
};
