/*
 * Serves the reseller console through one function, which picks a handler by the payload's action
 * and puts the administrator check in front of it. Levels, resellers and the ledger live in the
 * world's books; handlers edit those records in place, so the next list call shows the change.
 * Handlers that act on an existing level or reseller resolve it first, and a 404 there leaves the
 * books as they were. The activation key's date and the used top-up keys are kept apart from the
 * books, in office.
 */
import { cardProducts } from "../../commerce";
import { flag, number, text } from "../../readers";
import { Refusal } from "../../refusal";
import { book, books, type ResellerLevel } from "../../resellers";
import { worldState, type World } from "../../world";
import { byAction, type FunctionTable, type Payload } from "../types";
import { forAdministrators } from "./pointsAdmin";

const refusal = (status: 400 | 404 | 409, error: string) => new Refusal(status, { error });

/** The activation codes' key, and what top-ups were booked under which idempotency key. */
const office = worldState(() => ({
  keyMadeAt: "2026-01-05T08:00:00.000Z" as string | null,
  booked: new Set<string>(),
}));

function levelOf({ level_code }: Payload, world: World): ResellerLevel {
  const level = books(world).levels.find((entry) => entry.level_code === level_code);
  if (!level) throw refusal(404, "代理级别不存在");
  return level;
}

function resellerOf({ user_email }: Payload, world: World) {
  const reseller = books(world).resellers.find(({ email }) => email === user_email);
  if (!reseller) throw refusal(404, "代理不存在");
  return reseller;
}

/** A change of one reseller's record. */
const changes =
  (change: (reseller: ReturnType<typeof resellerOf>, payload: Payload, world: World) => void) =>
  (payload: Payload, { world }: { world: World }) => {
    // The reseller is resolved before change runs, so the callback gets the stored record itself
    // and edits it directly. A refusal thrown inside the callback, such as an unknown level in
    // changeLevel, passes through to the caller.
    change(resellerOf(payload, world), payload, world);
    return {};
  };

const levelActions: FunctionTable = {
  listLevels: (_payload, { world }) => ({
    levels: books(world).levels.map(({ prices: _prices, ...level }) => level),
  }),
  createLevel: ({ action: _action, ...fields }, { world }) => {
    const level_code = text(fields.level_code);
    // The code must start with a lowercase letter: "gold_2" passes, while "2gold" and "Gold" are
    // refused with 400.
    if (!/^[a-z][a-z0-9_]*$/.test(level_code)) throw refusal(400, "level_code 必须是 snake_case");
    if (books(world).levels.some((level) => level.level_code === level_code)) {
      throw refusal(409, "级别编码已存在");
    }
    // The fixed fields come after the spread, so a new level starts active and without prices
    // whatever the payload says.
    const level = { ...(fields as unknown as ResellerLevel), is_active: true, prices: {} };
    books(world).levels.push(level);
    return {};
  },
  updateLevel: ({ action: _action, ...fields }, { world }) => {
    // The level is found by level_code and the same value is assigned back, so a code cannot be
    // renamed here. Other fields sent along overwrite the stored ones.
    Object.assign(levelOf(fields, world), fields);
    return {};
  },
  listLevelProducts: (payload, { world }) => ({
    products: Object.entries(levelOf(payload, world).prices).map(([product_code, price_cents]) => ({
      product_code,
      price_cents,
      is_purchasable: true,
    })),
  }),
  listEligibleProducts: (_payload, { world }) => ({
    products: cardProducts(world)
      .filter(({ enabled, product_type }) => enabled && product_type.startsWith("membership"))
      .map(({ product_code, product_name, tier_code, duration_days }) => ({
        product_code,
        product_name,
        benefit_config: { tier_code, duration_days },
      })),
  }),
  setLevelProduct: (payload, { world }) => {
    const { prices } = levelOf(payload, world);
    const code = text(payload.product_code);
    // Having a price is what makes a product purchasable for a level. Switching it off deletes the
    // entry, which is why listLevelProducts can report is_purchasable as true for each entry it
    // finds.
    if (flag(payload.is_purchasable)) prices[code] = number(payload.price_cents);
    else delete prices[code];
    return {};
  },
};

const accountActions: FunctionTable = {
  // A missing status lists resellers of both states. The stored email goes out as user_email, the
  // name by which the other account actions look a reseller up.
  listResellers: ({ status }, { world }) => ({
    resellers: books(world)
      .resellers.filter((reseller) => !status || reseller.status === status)
      .map(({ email, ...reseller }) => ({ ...reseller, user_email: email })),
  }),
  promoteUser: (payload, { world }) => {
    // The email is stored in lower case, and resellerOf compares exactly, so later actions must
    // send it in that form.
    const email = text(payload.user_email).toLowerCase();
    // Called for its refusal alone: an unknown level stops the promotion before a reseller is
    // added.
    levelOf(payload, world);
    if (!world.records("User").find({ email })) throw refusal(404, "用户不存在");
    if (books(world).resellers.some((reseller) => reseller.email === email)) {
      throw refusal(409, "该用户已经是代理");
    }
    books(world).resellers.push({
      email,
      display_name: text(payload.display_name),
      level_code: text(payload.level_code),
      balance_cents: 0,
      status: "active",
      expires_at: null,
    });
    return {};
  },
  changeLevel: changes((reseller, payload, world) => {
    reseller.level_code = levelOf(payload, world).level_code;
  }),
  suspendReseller: changes((reseller) => {
    reseller.status = "inactive";
  }),
  reactivateReseller: changes((reseller) => {
    reseller.status = "active";
  }),
  setExpiry: changes((reseller, { expires_at }) => {
    // The day itself is still valid.
    const day = Date.parse(text(expires_at));
    reseller.expires_at = expires_at ? new Date(day + 86_400_000).toISOString() : null;
  }),
  topUpBalance: (payload, context) => {
    const { booked } = office(context.world);
    const key = text(payload.idempotency_key);
    // Resolved before the key is recorded, so a top-up refused for an unknown reseller does not
    // use up its idempotency key.
    const reseller = resellerOf(payload, context.world);
    // A repeated key gets the same empty reply as the first call but books nothing. The keys are
    // shared by all resellers of a world, so each top-up needs its own.
    if (!booked.has(key)) {
      booked.add(key);
      book(context, reseller, number(payload.amount_cents), "manual_topup", text(payload.note));
    }
    return {};
  },
  listBalanceTransactions: ({ user_email }, { world }) => ({
    transactions: books(world).ledger.filter(({ email }) => email === user_email),
  }),
};

const keyActions: FunctionTable = {
  getEntitlementKeyStatus: (_payload, { world }) => {
    const { keyMadeAt } = office(world);
    // The two flags are opposites: a key can be generated only while none exists. Without a key,
    // the spread of null below adds no source, last4 or created_at.
    const status = { configured: keyMadeAt !== null, can_generate: keyMadeAt === null };
    return {
      status: {
        ...status,
        issued_code_count: world.records("CardAsset").filter({ source_type: "reseller" }).length,
        ...(keyMadeAt && { source: "database", last4: "7f3a", created_at: keyMadeAt }),
      },
    };
  },
  generateEntitlementKey: (_payload, { world, now }) => {
    // An existing date is kept, so generating again does not move created_at.
    office(world).keyMadeAt ??= now().toISOString();
    return {};
  },
};

export const resellersAdminFunctions: FunctionTable = {
  adminResellerService: forAdministrators(
    byAction({ ...levelActions, ...accountActions, ...keyActions }),
  ),
};
