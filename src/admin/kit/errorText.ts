import { errorBody, errorStatus, isUnanswered, SESSION_ENDED } from "@/api/serviceError";
import { noAnswerText } from "@/session/noAnswerText";
import { isTransportFailure } from "@/session/readableMessage";

/** What a client says for want of the backend's words, such as "adminEmailService failed". */
const FUNCTION_FAILED = /^\w+ failed$/;

/** A request that brought no reply: each browser has words of its own for it, and so has the client. */
const NO_REPLY =
  /^(failed to fetch|load failed|network ?error|the (internet|network) connection|local api gave no answer)/i;

function ownText(error: unknown): string {
  const text = error instanceof Error ? error.message : "";
  // True of a write as well, which may have been carried out all the same.
  if (NO_REPLY.test(text)) return "没有收到服务器的回复，请检查网络连接。";
  return FUNCTION_FAILED.test(text) ? "" : text;
}

/** The text in this field of the reply, else the error's own, else the fallback. */
const wordedBy = (field: "message" | "error") => (fallback: string) => (error: unknown) =>
  [errorBody(error)[field], ownText(error)].find(
    (text) => text?.trim() && text !== SESSION_ENDED,
  ) ?? fallback;

/**
 * In which field the words for people stand is up to the backend function:
 * `useAction(…, { failed: errorFirst("保存失败") })`.
 */
export const messageFirst = wordedBy("message");
export const errorFirst = wordedBy("error");

/** For what must not be booked twice: without a word from the backend it may have been done. */
export const unlessUnanswered = (worded: (error: unknown) => string) => (error: unknown) => {
  const { message, error: text } = errorBody(error);
  // What the console itself refuses has its words, and nothing was sent.
  const isOwn = errorStatus(error) === undefined && !isTransportFailure(error);
  return isUnanswered(error) && !isOwn && !message && !text ? noAnswerText() : worded(error);
};
