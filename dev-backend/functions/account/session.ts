import { randomBytes } from "node:crypto";
import {
  type Capability,
  type CapabilityValue,
  seedCapabilities,
  tierRecords,
} from "../../capabilities";
import { opsNumber } from "../../opsSettings";
import { text } from "../../readers";
import type { UserRecord } from "../../records";
import { Refusal } from "../../refusal";
import { displayName } from "../../users";
import { type World, worldState } from "../../world";
import { byAction, type Context, type FunctionTable } from "../types";
import { qualifyReferral } from "./growth";
import { learningActivityService } from "./learningActivity";

const capabilitiesOf = worldState(seedCapabilities);

/** The value of one capability for a user. A limit of null means "without limit". */
export function capabilityValue(world: World, user: UserRecord, code: string): CapabilityValue {
  const capability = capabilitiesOf(world).find((entry) => entry.code === code);
  return capability?.values[user.membership_tier_code] ?? null;
}

export const sessionFunctions: FunctionTable = {
  learningActivityService,

  getMyMembershipCapabilities: (_payload, { world, requireUser }) => {
    const tier = requireUser().membership_tier_code;
    return {
      tier_code: tier,
      capabilities: Object.fromEntries(
        capabilitiesOf(world).map(({ code, values }) => [code, values[tier]]),
      ),
    };
  },

  membershipCapabilityService: byAction({
    listPublicCapabilities: (_payload, { world }) => {
      const listed = capabilitiesOf(world).filter((entry) => entry.is_publicly_listed);
      const { matrix, ...names } = capabilityMatrix(listed);
      // Strangers would take the empty cell of a missing limit for "none".
      return {
        ...names,
        matrix: matrix.map((cell) => ({ ...cell, value_json: cell.value_json ?? "不限" })),
      };
    },
    listCapabilities: (_payload, { world, requireAdmin }) => {
      requireAdmin();
      return capabilityMatrix(capabilitiesOf(world));
    },
    updateCapabilityDefinition: ({ action: _action, code, ...changes }, context) => {
      Object.assign(capabilityToEdit(context, code), changes);
      return {};
    },
    updateTierCapability: ({ tier_code, capability_code, value_json }, context) => {
      const { values } = capabilityToEdit(context, capability_code);
      Object.assign(values, { [text(tier_code)]: value_json });
      return {};
    },
  }),

  resolveInviteIdentity: (payload, { world }) => {
    const code = text(payload.invite_code).toUpperCase();
    const inviter = world.records("User").find({ invite_code: code });
    return inviter
      ? { found: true, display_name: displayName(inviter), short_code: inviter.invite_code }
      : { found: false };
  },

  emailVerificationService: byAction({
    verify: (payload, context) => {
      const { world, now } = context;
      const mailed = verificationTokens(world).get(text(payload.token));
      if (!mailed) throw tokenRefusal("token_not_found");
      if (mailed.used) throw tokenRefusal("token_already_used");
      if (now().getTime() > mailed.expiresAt) throw tokenRefusal("token_expired");
      mailed.used = true;
      const user = world.records("User").update(mailed.userId, { email_verified: true });
      if (user) qualifyReferral(context, user.email);
      return { status: "verified" };
    },
    status: (_payload, { requireUser }) => ({
      status: requireUser().email_verified ? "verified" : "pending",
    }),
    resend: (_payload, context) => {
      sendVerificationMail(context, context.requireUser());
      return { status: "pending" };
    },
  }),
};

const verificationTokens = worldState(
  () =>
    new Map<string, { userId: string; expiresAt: number; used: boolean }>([
      ["expired-sample", { userId: "", expiresAt: 0, used: false }],
    ]),
);

const tokenRefusal = (code: string) => new Refusal(400, { error: code, code });

const HOUR_MS = 60 * 60 * 1000;

export function sendVerificationMail({ world, now, sendMail }: Context, user: UserRecord): void {
  const token = randomBytes(24).toString("base64url");
  const hours = opsNumber(world, "email_verification.token_expiry_hours");
  const expiresAt = now().getTime() + hours * HOUR_MS;
  verificationTokens(world).set(token, { userId: user.id, expiresAt, used: false });
  sendMail({
    to: user.email,
    template_key: "email_verification",
    values: { hours },
    link: `/verify-email?token=${token}`,
  });
}

const capabilityMatrix = (capabilities: Capability[]) => ({
  tiers: tierRecords,
  capabilities: capabilities.map(({ values: _values, ...definition }) => definition),
  matrix: capabilities.flatMap(({ code, values }) =>
    tierRecords.map(({ tier_code }) => ({
      tier_code,
      capability_code: code,
      value_json: values[tier_code],
    })),
  ),
});

function capabilityToEdit({ world, requireAdmin }: Context, code: unknown) {
  requireAdmin();
  const found = capabilitiesOf(world).find((capability) => capability.code === code);
  if (!found) throw new Refusal(404, { error: "unknown_capability", message: "权限项不存在" });
  return found;
}
