import { invokeFunction, type Payload } from "./localApi";

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null;

/** A function reply's content: its `data`, else the reply itself, else an empty record. */
export function unwrapServiceReply<T extends object>(reply: unknown): Partial<T> {
  const content = (isRecord(reply) && reply.data) || reply;
  return (isRecord(content) ? content : {}) as Partial<T>;
}

/** A failure that the backend reported inside a successful reply. `data` is the reply's content. */
export class ServiceReplyError extends Error {
  override name = "ServiceReplyError";
  /** The reply itself was a success; the field keeps the shape that callers read from errors. */
  readonly status = 200;

  constructor(
    message: string,
    readonly data: Record<string, unknown>,
  ) {
    super(message);
  }
}

/** Calls a function, unwraps its reply and turns an inner `ok` of false into an error. */
export async function callService<T extends object>(
  name: string,
  payload: Payload = {},
): Promise<Partial<T>> {
  const reply = await invokeFunction(name, payload);
  const content = unwrapServiceReply<{ ok: boolean; error: string }>(reply);
  if (content.ok === false) {
    throw new ServiceReplyError(content.error || `${name} failed`, content);
  }
  return content as Partial<T>;
}
