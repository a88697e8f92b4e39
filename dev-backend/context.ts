import type { Context as HonoContext } from "hono";
import { getCookie } from "hono/cookie";
import { dayFromNow } from "./days";
import type { Context } from "./functions/types";
import { sendMail } from "./mail";
import { Refusal } from "./refusal";
import type { World } from "./world";

export const SESSION_COOKIE = "quillmere_session";

export function createContext(c: HonoContext, world: World): Context {
  const userId = world.sessions.get(getCookie(c, SESSION_COOKIE) ?? "");
  const found = userId ? world.records("User").get(userId) : undefined;
  const user = found?.status === "active" ? found : null;

  const requireUser = () => {
    if (!user) throw new Refusal(401, { error: "authentication_required" });
    return user;
  };
  return {
    world,
    user,
    requireUser,
    requireAdmin: () => {
      const admin = requireUser();
      if (!isAdministrator(admin)) throw new Refusal(403, { error: "admin_required" });
      return admin;
    },
    locale: c.req.header("X-QuillMere-Locale") ?? "zh-CN",
    now: () => new Date(),
    today: dayFromNow,
    sendMail: (letter) => sendMail(world, letter),
  };
}

export const isAdministrator = (user: { role: string; is_admin: boolean } | null) =>
  user !== null && (user.role === "admin" || user.is_admin);
