import { type Context as HonoContext, Hono } from "hono";
import { getCookie } from "hono/cookie";
import { addAdminUserRoutes } from "./adminUsers";
import { addAuthRoutes } from "./auth";
import { watchCalls } from "./callWatch";
import { createContext } from "./context";
import { createControls } from "./controls";
import { addEntityRoutes } from "./entities";
import { familyRoutes, functions } from "./functions/index";
import { type BackendApp, RawResult } from "./functions/types";
import { connectRelay } from "./functions/voice/relay";
import { answerInMood } from "./moods";
import { fields, isFields } from "./readers";
import { Refusal } from "./refusal";
import { sampleAccounts } from "./seed/users";
import { addSiteRoutes } from "./siteRoutes";
import { Worlds } from "./world";

export interface Backend {
  fetch(request: Request): Promise<Response>;
  /** Takes over a connection that carries live talk. */
  connect: typeof connectRelay;
  /** The accounts to sign in with, one a line. */
  accounts: string;
}

/** The in-memory backend that the development servers and the tests talk to. */
export function createBackend(): Backend {
  const worlds = new Worlds();
  const worldKey = (c: HonoContext) => getCookie(c, "dev-world") ?? "";
  const app: BackendApp = new Hono();

  app.onError((error, c) => {
    if (error instanceof Refusal) return c.json({ ok: false, ...error.body }, error.status);
    console.error(error);
    return c.json({ ok: false, error: error.message }, 500);
  });
  app.notFound((c) => c.json({ ok: false, error: `Unknown path ${c.req.path}` }, 404));

  app.route("/__dev", createControls(worlds, worldKey));
  app.use("/api/*", answerInMood);
  app.use("/api/*", (c, next) => {
    c.set("context", createContext(c, worlds.get(worldKey(c))));
    return next();
  });
  watchCalls(app);

  addAdminUserRoutes(app);
  addAuthRoutes(app);
  addSiteRoutes(app);
  addEntityRoutes(app);
  addFunctionRoute(app);
  for (const addRoutes of familyRoutes) addRoutes(app);

  return {
    fetch: async (request) => app.fetch(request),
    connect: connectRelay,
    accounts: sampleAccounts
      .map(({ email, password, about }) => `${email.padEnd(21)}${password.padEnd(14)}${about}`)
      .join("\n"),
  };
}

function addFunctionRoute(app: BackendApp): void {
  app.post("/api/local/functions/:name/invoke", async (c) => {
    const name = c.req.param("name");
    const handler = Object.hasOwn(functions, name) ? functions[name] : undefined;
    if (!handler) throw new Refusal(404, { error: `Unknown function ${name}` });
    const { payload } = fields(await c.req.json());
    const reply = await handler(fields(payload), c.var.context);
    if (reply instanceof RawResult) return c.json({ ok: true, result: reply.value });
    const data = isFields(reply) ? { ok: true, ...reply } : (reply ?? { ok: true });
    return c.json({ ok: true, result: { ok: true, data } });
  });
}
