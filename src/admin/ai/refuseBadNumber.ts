import { say } from "@/platform/say";

/** A half-typed number, such as 5e, reads as an empty field, and that may mean "no limit". */
export function refuseBadNumber(form: HTMLFormElement): boolean {
  const isBad = Array.from(form.elements).some(
    (field) => field instanceof HTMLInputElement && field.validity.badInput,
  );
  if (isBad) void say("error", "请输入数字");
  return isBad;
}
