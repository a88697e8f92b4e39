import { invokeFunction, type Payload } from "./localApi";
import { isRecord, maybe, readLike } from "./readLike";
import { RequestError } from "./request";
import { failureText } from "./serviceError";

/**
 * A function reply's content: its `data`, else the reply itself, else an empty record. A refusal stays
 * one, and what it has as `data` tells more about it, such as the limit that was reached.
 */
function contentOf(reply: unknown): unknown {
  if (!isRecord(reply)) return reply || {};
  if (reply.ok !== false) return reply.data || reply;
  return { ...(isRecord(reply.data) && reply.data), ...reply };
}

/**
 * A function reply's content as a record. With an example it is read by that, and fails when it is
 * no record or one of its lists is no list: a screen would take it for "there are none".
 */
export function unwrapServiceReply<T extends object>(reply: unknown, example?: T): Partial<T> {
  const content = contentOf(reply);
  if (!example) return (isRecord(content) ? content : {}) as Partial<T>;
  const sent = content as Partial<T>;
  const fields = Object.keys(example) as (keyof T)[];
  const read = readLike(sent, maybe(example));
  const isLost = (field: keyof T) =>
    Array.isArray(example[field]) && Boolean(sent[field]) && !read?.[field];
  if (!read || fields.some(isLost)) {
    // Worded as the transport's own failures are, in whose place screens show a text of theirs.
    throw new Error("Local API reply cannot be read");
  }
  // Where a field is missing, screens have a stand-in, which null would not call for.
  for (const field of fields) if (read[field] === null) delete read[field];
  return read;
}

/** A failure may come inside a success. */
export function refuseFailure<Content>(content: Content, call: string): Content {
  if (isRecord(content) && content.ok === false) {
    throw new RequestError(failureText(content.error) || `${call} failed`, 200, content);
  }
  return content;
}

/** Calls a function and turns an inner `ok` of false into an error. The content may be a bare list. */
export async function callForContent(name: string, payload: Payload = {}): Promise<unknown> {
  return refuseFailure(contentOf(await invokeFunction(name, payload)), name);
}

/** The same for content that is a record, read by an example of it. */
export const callService = async <T extends object>(
  name: string,
  payload: Payload = {},
  example?: T,
): Promise<Partial<T>> =>
  unwrapServiceReply({ data: await callForContent(name, payload) }, example);

/** A count alone may be that of a check which broke off. */
const isFinding = (value: unknown): boolean =>
  typeof value === "boolean" || (typeof value === "object" && Object.keys(value ?? {}).length > 0);

/**
 * For a report on something: its `ok` of false may say that this is not in order. Without any finding
 * it is a refusal, as elsewhere.
 */
export async function callForReport<T extends object>(
  name: string,
  payload: Payload,
  example: T,
): Promise<Partial<T>> {
  const reply = await invokeFunction(name, payload);
  const report = unwrapServiceReply(reply, example);
  const fields = Object.keys(example) as (keyof T)[];
  if (!fields.some((field) => isFinding(report[field]))) refuseFailure(contentOf(reply), name);
  return report;
}
