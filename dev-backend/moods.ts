import type { MiddlewareHandler } from "hono";
import { getCookie } from "hono/cookie";
import { type Fields, isFields } from "./readers";

/** What ends a session, what does not exist, and what broke on the way. */
const KEPT_STATUSES = /401|404|5../;

/**
 * Nobody here has seen the real backend. With the cookie `dev-mood=plain` this one says the same in the
 * other forms that a backend may choose, so that screens can be tried against both.
 */
export const answerInMood: MiddlewareHandler = async (c, next) => {
  await next();
  const isJson = c.res.headers.get("Content-Type")?.includes("application/json");
  if (getCookie(c, "dev-mood") !== "plain" || !isJson || KEPT_STATUSES.test(`${c.res.status}`)) {
    return;
  }
  const reply: unknown = await c.res.json();
  if (!isFields(reply)) return;
  // Elsewhere the status alone tells a failure, and nothing has an envelope.
  const isLocal = /^\/api\/local\/(functions|entities)\//.test(c.req.path);
  c.res = isLocal
    ? Response.json(plainReply(reply))
    : Response.json(plain(reply), { status: c.res.status });
};

/** A failure stands inside a success, and what was found stands in `data`, without a second envelope. */
function plainReply(reply: Fields): Fields {
  if (reply.ok === false) return reply;
  const { result } = reply;
  const found = isFields(result) && result.ok === true ? result.data : result;
  return { ok: true, data: plain(found) };
}

/** An empty list is null, and numbers are text, as those that come from a database often are. */
function plain(value: unknown): unknown {
  if (typeof value === "number") return String(value);
  if (Array.isArray(value)) return value.length === 0 ? null : value.map(plain);
  if (!isFields(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([name, field]) => [name, plain(field)]));
}
