import { errorBody } from "@/api/serviceError";

/** What a client says for want of the backend's words, such as "adminEmailService failed". */
const FUNCTION_FAILED = /^\w+ failed$/;

/** The first text among these fields of the reply, else the error's own, else the fallback. */
const rule =
  (...fields: readonly string[]) =>
  (fallback: string) =>
  (error: unknown): string => {
    const body = errorBody(error);
    const own = error instanceof Error && !FUNCTION_FAILED.test(error.message) ? error.message : "";
    const texts = [...fields.map((field) => body[field]), own];
    return (
      texts.find((text): text is string => typeof text === "string" && text.trim() !== "") ??
      fallback
    );
  };

/** Which of them an area uses is up to its backend function: `useAction(…, { failed: errorFirst("保存失败") })`. */
export const messageFirst = rule("message");
export const messageThenError = rule("message", "error");
export const errorFirst = rule("error");
