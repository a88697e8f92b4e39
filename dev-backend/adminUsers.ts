import { createUser, findUser, newPassword } from "./auth";
import { notePeriod } from "./commerce";
import type { BackendApp, Context } from "./functions/types";
import { fields, text } from "./readers";
import type { TierCode, UserRecord } from "./records";
import { Refusal } from "./refusal";
import { publicUser } from "./users";

const USERS = "/api/auth/admin/users";
/** An address that only has learning data. */
const WITHOUT_LOGIN = { user_email: "learner@example.com", has_login: false };
const MONTHS: Record<string, number> = { month: 1, year: 12 };

export function addAdminUserRoutes(app: BackendApp): void {
  app.use(`${USERS}/*`, (c, next) => {
    c.var.context.requireAdmin();
    return next();
  });

  app.get(USERS, (c) => {
    const users = c.var.context.world.records("User").filter().map(adminView);
    const hasLogin = users.some(({ user_email }) => user_email === WITHOUT_LOGIN.user_email);
    return c.json({ users: hasLogin ? users : [...users, WITHOUT_LOGIN] });
  });

  app.post(USERS, async (c) => {
    const body = fields(await c.req.json());
    if (findUser(c.var.context, text(body.email))) {
      throw new Refusal(409, { error: "该邮箱已有登录账号" });
    }
    const user = createUser(c.var.context, body);
    return c.json({ user: adminView(user) });
  });

  app.patch(`${USERS}/:email`, async (c) => {
    const body = fields(await c.req.json());
    const changes: Partial<UserRecord> = {};
    if (typeof body.full_name === "string") changes.full_name = body.full_name;
    if (body.status === "active" || body.status === "disabled") changes.status = body.status;
    if (body.role === "user" || body.role === "admin") {
      changes.role = body.role;
      changes.is_admin = body.role === "admin";
    }
    return c.json({ user: change(c.var.context, c.req.param("email"), changes) });
  });

  app.post(`${USERS}/:email/reset-password`, async (c) => {
    const password = newPassword(fields(await c.req.json()).new_password);
    change(c.var.context, c.req.param("email"), { password });
    return c.json({ ok: true });
  });

  app.post(`${USERS}/:email/membership`, async (c) => {
    const body = fields(await c.req.json());
    const tier = grantedTier(text(body.tier_code));
    const months = MONTHS[text(body.duration_type)];
    const expires = new Date();
    expires.setMonth(expires.getMonth() + (months ?? 0));
    const membership_expires_at = months ? expires.toISOString() : null;
    const user = change(c.var.context, c.req.param("email"), {
      membership_tier_code: tier,
      membership_source: "manual",
      membership_expires_at,
    });
    const { world, now } = c.var.context;
    const grant = { tier_code: tier, source: "manual" };
    notePeriod(world, user, grant, now().toISOString(), membership_expires_at);
    return c.json({ user });
  });

  app.post(`${USERS}/:email/membership/cancel`, async (c) => {
    const reason = text(fields(await c.req.json()).reason);
    const email = c.req.param("email");
    if (!reason && findUser(c.var.context, email)?.membership_source === "membership_card") {
      throw new Refusal(400, {
        error: "该会员资格来自会员卡，取消前请填写理由",
        code: "revocation_reason_required",
      });
    }
    const user = change(c.var.context, email, {
      membership_tier_code: "registered_member",
      membership_source: "registered",
      membership_expires_at: null,
    });
    c.var.context.world.records("MembershipPeriod").deleteMany({ user_email: user.email });
    return c.json({ user });
  });
}

function change(context: Context, email: string, changes: Partial<UserRecord>) {
  const user = findUser(context, email);
  const updated = user && context.world.records("User").update(user.id, changes);
  if (!updated) throw new Refusal(404, { error: "用户不存在" });
  return adminView(updated);
}

const adminView = (user: UserRecord) => ({
  ...publicUser(user),
  user_email: user.email,
  has_login: true,
  created_at: user.created_date,
  updated_at: user.updated_date,
});

function grantedTier(code: string): TierCode {
  if (code === "paid_member" || code === "premium_member") return code;
  throw new Refusal(400, { error: "未知的会员等级" });
}
