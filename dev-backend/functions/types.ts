import type { Hono } from "hono";
import type { Letter } from "../mail";
import type { Fields } from "../readers";
import type { UserRecord } from "../records";
import type { World } from "../world";

export type Payload = Fields;

/** What a call knows about its caller and its surroundings. */
export interface Context {
  world: World;
  /** By the session cookie, never by a field of the request. */
  user: UserRecord | null;
  /** The signed-in user, or a refusal with 401. */
  requireUser: () => UserRecord;
  /** The signed-in administrator, or a refusal with 401 or 403. */
  requireAdmin: () => UserRecord;
  /** The interface language: "en", "zh-CN" or "zh-TW". */
  locale: string;
  now: () => Date;
  /** A calendar day as yyyy-mm-dd, today or so many days from now. */
  today: (offset?: number) => string;
  sendMail: (letter: Letter) => void;
}

/**
 * Answers one backend function. What it returns becomes the reply's `data`, with `ok: true` unless
 * it says otherwise: `return { ok: false, error }` is a failure inside a successful reply, and
 * `throw new Refusal(status, { error })` a failed reply.
 */
export type FunctionHandler = (payload: Payload, context: Context) => unknown;

export type FunctionTable = Record<string, FunctionHandler>;

export type BackendApp = Hono<{ Variables: { context: Context } }>;

/** Adds paths of a family's own, such as generated files. They find `c.var.context`. */
export type Routes = (app: BackendApp) => void;

/** A reply that stands as it is, without `data` around it. */
export class RawResult {
  constructor(readonly value: unknown) {}
}

/** A function of many operations: picks the handler by the payload's `action`. */
export const byAction =
  (actions: FunctionTable): FunctionHandler =>
  (payload, context) => {
    const name = typeof payload.action === "string" ? payload.action : "";
    const handler = Object.hasOwn(actions, name) ? actions[name] : undefined;
    return handler ? handler(payload, context) : { ok: false, error: "unsupported_action" };
  };
