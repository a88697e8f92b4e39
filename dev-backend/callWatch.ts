import type { Context as HonoContext } from "hono";
import type { Context, Routes } from "./functions/types";
import { type Fields, fields, isFields, text } from "./readers";
import type { Call, Fault, World } from "./world";

/** Logs a call, and lets a fault that was set for it delay or replace the reply. */
export const watchCalls: Routes = (app) => {
  app.use("/api/*", async (c, next) => {
    const { world, user } = c.var.context;
    const payload = await readPayload(c);
    const call: Call = {
      name: callName(c.req.path, text(fields(payload).action)),
      payload,
      user: user?.email ?? null,
      at: new Date().toISOString(),
      status: 0,
    };
    world.calls.push(call);

    const fault = takeFault(world, call.name);
    if (fault?.delayMs) await new Promise((resolve) => setTimeout(resolve, fault.delayMs));
    if (!fault?.failure || fault.applied) await next();
    if (fault?.failure) {
      const { body, status } = fault.failure;
      c.res = Response.json(body, { status });
    }
    call.status = c.res.status;
  });
};

/** The same for what comes over an open line. Tells whether it is to succeed. */
export async function watchMessage(
  { world, user }: Context,
  name: string,
  payload: unknown,
): Promise<boolean> {
  const { failure = null, delayMs = 0 } = takeFault(world, name) ?? {};
  const at = new Date().toISOString();
  world.calls.push({
    name,
    payload,
    user: user?.email ?? null,
    at,
    status: failure?.status ?? 200,
  });
  if (delayMs) await new Promise((resolve) => setTimeout(resolve, delayMs));
  return failure === null;
}

/** "reviewScheduleService" stands for each of its actions, "WordV2" for each operation. */
export const isNamed = (name: string, wanted: string) =>
  name === wanted || name.startsWith(`${wanted}.`);

function takeFault(world: World, name: string): Fault | undefined {
  const fault = world.faults.find((entry) => entry.times !== 0 && isNamed(name, entry.name));
  if (fault && fault.times > 0) fault.times -= 1;
  return fault;
}

/** "service.action", "functionName", "Entity.operation", or the path under /api. */
function callName(path: string, action: string): string {
  const [area = "", kind, name = "", operation = ""] = path
    .split("/")
    .slice(2)
    .map(decodeURIComponent);
  if (area === "local" && kind === "functions") return action ? `${name}.${action}` : name;
  if (area === "local" && kind === "entities") return `${name}.${operation}`;
  return path.replace("/api/", "");
}

/** The payload of a function call, else the whole body. Passwords stay out of the log. */
async function readPayload(c: HonoContext): Promise<unknown> {
  if (!c.req.header("Content-Type")?.includes("application/json")) return null;
  const body: unknown = await c.req.json().catch(() => null);
  if (c.req.path.startsWith("/api/local/functions/")) return fields(body).payload;
  return isFields(body) ? withoutPasswords(body) : body;
}

const withoutPasswords = (body: Fields): Fields =>
  Object.fromEntries(Object.entries(body).filter(([name]) => !name.includes("password")));
