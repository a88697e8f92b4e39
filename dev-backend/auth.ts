import { randomBytes } from "node:crypto";
import type { Context as HonoContext } from "hono";
import { deleteCookie, getCookie, setCookie } from "hono/cookie";
import { sendRegistrationGift } from "./commerce";
import { SESSION_COOKIE } from "./context";
import { addReferral } from "./functions/account/growth";
import { sendVerificationMail } from "./functions/account/session";
import { findChallengeClaim } from "./functions/study/challenges";
import type { BackendApp, Context } from "./functions/types";
import { type Fields, fields, text } from "./readers";
import type { UserRecord } from "./records";
import { Refusal } from "./refusal";
import { newUser, publicUser } from "./users";

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

export function addAuthRoutes(app: BackendApp): void {
  app.get("/api/auth/me", (c) => c.json({ user: publicUser(c.var.context.requireUser()) }));

  app.patch("/api/auth/me", async (c) => {
    const { world, requireUser } = c.var.context;
    const body = fields(await c.req.json());
    const changes: Partial<UserRecord> = {};
    if (typeof body.full_name === "string") changes.full_name = body.full_name.trim();
    const visibility = body.display_name_visibility;
    if (visibility === "public" || visibility === "masked") {
      changes.display_name_visibility = visibility;
    }
    const user = requireUser();
    return c.json({ user: publicUser(world.records("User").update(user.id, changes) ?? user) });
  });

  app.post("/api/auth/me/password", async (c) => {
    const { world, requireUser } = c.var.context;
    const user = requireUser();
    const body = fields(await c.req.json());
    if (body.current_password !== user.password) {
      throw new Refusal(400, { error: "当前密码不正确" });
    }
    world.records("User").update(user.id, { password: newPassword(body.new_password) });
    return c.json({ ok: true });
  });

  app.post("/api/auth/login", async (c) => {
    const body = fields(await c.req.json());
    const user = findUser(c.var.context, text(body.email));
    if (!user || body.password !== user.password) {
      throw new Refusal(401, { error: "invalid_credentials" });
    }
    if (user.status !== "active") throw new Refusal(403, { error: "account_disabled" });
    return signIn(c, c.var.context, user);
  });

  app.post("/api/auth/logout", (c) => {
    c.var.context.world.sessions.delete(getCookie(c, SESSION_COOKIE) ?? "");
    deleteCookie(c, SESSION_COOKIE, { path: "/" });
    return c.json({ ok: true });
  });

  app.post("/api/auth/register", async (c) => {
    const body = fields(await c.req.json());
    const { context } = c.var;
    const claimToken = text(body.challenge_claim_token);
    const claim = claimToken ? findChallengeClaim(claimToken, context) : null;
    if (claimToken && !claim) throw new Refusal(400, { error: "invalid_challenge_claim_token" });

    const user = createUser(context, {
      ...body,
      email: claim?.email ?? body.email,
      role: "user",
      status: "active",
    });
    context.world.records("User").update(user.id, {
      challenge_set_token: text(body.challenge_set_token) || null,
    });
    addReferral(context, user, text(body.invite_code));
    claim?.finish(user);
    sendVerificationMail(context, user);
    sendRegistrationGift(context.world, user);
    return signIn(c, context, user);
  });
}

/** Creates an account from outside fields; refuses bad ones with 400 and a taken address with 409. */
export function createUser(context: Context, given: Fields): UserRecord {
  const email = text(given.email).toLowerCase();
  if (!EMAIL.test(email)) throw new Refusal(400, { error: "请输入有效的邮箱地址" });
  const password = newPassword(given.password);
  if (findUser(context, email)) throw new Refusal(409, { error: "email_taken" });
  return context.world.records("User").create(
    newUser(email, password, {
      full_name: text(given.full_name),
      role: given.role === "admin" ? "admin" : "user",
      status: given.status === "disabled" ? "disabled" : "active",
      invite_code: context.world.newId("QM").replace("_", ""),
    }),
  );
}

export function newPassword(value: unknown): string {
  if (typeof value === "string" && value.length >= 8) return value;
  throw new Refusal(400, { error: "密码至少需要 8 个字符" });
}

export const findUser = ({ world }: Context, email: string) =>
  world.records("User").find({ email: email.trim().toLowerCase() });

function signIn(c: HonoContext, { world }: Context, user: UserRecord): Response {
  const token = randomBytes(24).toString("base64url");
  world.sessions.set(token, user.id);
  setCookie(c, SESSION_COOKIE, token, { httpOnly: true, sameSite: "Lax", path: "/" });
  return c.json({ user: publicUser(user) });
}
