/*
 * Lets a user give away a card through a mailed link. The gift and its card change together: a
 * pending gift goes with a "gift_pending" card, cancelling makes the card available again, and
 * claiming gives it to the recipient. The giver's later actions find the gift through ownGift, the
 * recipient's through giftOfToken. Starting a gift, changing its address and resending it all end
 * in mailGift, which sets the address, token and expiry.
 */
import { randomBytes } from "node:crypto";
import { opsNumber } from "../../opsSettings";
import { text } from "../../readers";
import type { StoredRecord } from "../../records";
import { Refusal } from "../../refusal";
import type { World } from "../../world";
import type { Context, FunctionTable, Payload } from "../types";

const HOUR_MS = 3_600_000;

/**
 * A new record lacks the address, token and times until mailGift fills them in, so initiateGift
 * must call it before the gift is used.
 */
interface GiftRecord extends StoredRecord {
  asset_id: string;
  gifter_email: string;
  gifter_display_name: string;
  message: string;
  target_email: string;
  target_email_masked: string;
  status: "pending" | "claimed" | "cancelled";
  token: string;
  expires_at: string;
  mailed_at: string;
  mails: number;
}

const gifts = (world: World) => world.records("StoreGift");

const findGift = (world: World, filters: Partial<GiftRecord>) =>
  gifts(world).find(filters) as GiftRecord | undefined;

/**
 * Closed gifts of the same card are passed over. initiateGift accepts only an available card and
 * then marks it, so it opens no second gift while one is pending.
 */
export const pendingGift = (world: World, asset_id: string) =>
  findGift(world, { asset_id, status: "pending" });

export const giftActions: FunctionTable = {
  initiateGift: (payload, context) => {
    const { world, requireUser } = context;
    const { email } = requireUser();
    const card = world.records("CardAsset").get(text(payload.asset_id));
    // A card that does not exist fails the owner comparison too, so it is refused like a card of
    // someone else.
    if (card?.owner_email !== email || card.status !== "available") {
      throw refusal(409, "card_not_available", "这张卡券现在不能赠送");
    }
    // The address is checked before anything is written; a bad one leaves the card available and
    // creates no gift.
    const target = giftAddress(payload, email);
    const gift = gifts(world).create({
      asset_id: card.id,
      gifter_email: email,
      gifter_display_name: text(payload.gifter_display_name),
      message: text(payload.message),
      status: "pending",
      mails: 0,
    });
    world.records("CardAsset").update(card.id, { status: "gift_pending" });
    mailGift(gift as GiftRecord, target, context);
    return {};
  },

  cancelGift: (payload, context) => {
    const { world } = context;
    const gift = ownGift(payload, context);
    gifts(world).update(gift.id, { status: "cancelled" });
    world.records("CardAsset").update(gift.asset_id, { status: "available" });
    return {};
  },

  updateGiftEmail: (payload, context) => {
    const gift = ownGift(payload, context);
    const target = giftAddress(payload, gift.gifter_email);
    // A new address also costs a mail, so it falls under the same limit and waiting time as a
    // resend.
    checkMails(gift, context);
    mailGift(gift, target, context);
    return {};
  },

  resendGiftEmail: (payload, context) => {
    const gift = ownGift(payload, context);
    checkMails(gift, context);
    mailGift(gift, gift.target_email, context);
    return {};
  },

  getGiftByToken: (payload, context) => {
    const { world, now, requireUser } = context;
    const { email } = requireUser();
    const gift = giftOfToken(payload, world);
    const card = world.records("CardAsset").get(gift.asset_id);
    const { status, gifter_display_name, message, target_email_masked } = gift;
    // Closed and expired gifts are returned as well, and so are gifts meant for another account;
    // status and the two flags tell the page which case it has.
    return {
      gift: {
        status,
        gifter_display_name,
        message,
        target_email_masked,
        token_expired: Date.parse(gift.expires_at) < now().getTime(),
        is_target: gift.target_email === email,
      },
      asset: card && { benefit_type: card.benefit_type, status: card.status },
    };
  },

  claimGift: (payload, { world, now, requireUser }) => {
    const { email, email_verified } = requireUser();
    const gift = giftOfToken(payload, world);
    // All checks come before the two updates, so a refused claim changes neither gift nor card. A
    // gift claimed once is no longer pending, which stops a second claim.
    if (gift.status !== "pending") throw refusal(409, "gift_closed");
    if (gift.target_email !== email) throw refusal(403, "wrong_account");
    if (!email_verified) throw refusal(403, "email_not_verified");
    if (Date.parse(gift.expires_at) < now().getTime()) throw refusal(410, "token_expired");
    gifts(world).update(gift.id, { status: "claimed" });
    world.records("CardAsset").update(gift.asset_id, {
      owner_email: email,
      status: "claimed",
      received_gifter_display_name: gift.gifter_display_name,
    });
    return {};
  },
};

/**
 * The actions above can use this constant because they run only when called, after the module has
 * loaded.
 */
const refusal = (status: 400 | 403 | 404 | 409 | 410 | 429, error: string, message?: string) =>
  new Refusal(status, { error, message });

function giftOfToken(payload: Payload, world: World): GiftRecord {
  const gift = findGift(world, { token: text(payload.token) });
  if (!gift) throw refusal(404, "gift_not_found");
  return gift;
}

function ownGift(payload: Payload, { world, requireUser }: Context): GiftRecord {
  const id = text(payload.gift_id);
  // Owner and status are part of the search, so a closed gift and another user's gift look just
  // like a missing one.
  const gift = findGift(world, { id, gifter_email: requireUser().email, status: "pending" });
  if (!gift) throw refusal(404, "gift_not_found", "这份礼物已被领取或取消");
  return gift;
}

function giftAddress(payload: Payload, own: string): string {
  const target = text(payload.target_email).toLowerCase();
  if (!/^\S+@\S+\.\S+$/.test(target)) {
    throw refusal(400, "invalid_email", "请输入有效的邮箱地址");
  }
  if (target === own) throw refusal(400, "self_gift");
  return target;
}

function checkMails({ mails, mailed_at }: GiftRecord, { world, now }: Context): void {
  // The first mail counts too: a limit of 3 allows it and two more.
  if (mails >= opsNumber(world, "gift.max_email_sends")) throw refusal(429, "resend_limit_reached");
  const cooldown = opsNumber(world, "gift.resend_cooldown_seconds") * 1000;
  if (now().getTime() - Date.parse(mailed_at) < cooldown) throw refusal(429, "resend_cooldown");
}

/** Each mail has a link of its own; the one before it stops working. */
function mailGift(gift: GiftRecord, target_email: string, { world, now, sendMail }: Context): void {
  // 18 bytes become 24 URL-safe characters without padding, so the token fits into the link as it
  // is.
  const token = randomBytes(18).toString("base64url");
  const hours = opsNumber(world, "gift.token_expiry_hours");
  gifts(world).update(gift.id, {
    target_email,
    target_email_masked: target_email.replace(/(?<=^.).*(?=@)/, "***"),
    token,
    expires_at: new Date(now().getTime() + hours * HOUR_MS).toISOString(),
    mailed_at: now().toISOString(),
    mails: gift.mails + 1,
  });
  sendMail({
    to: target_email,
    template_key: "store_gift",
    values: { gifter_name: gift.gifter_display_name, hours },
    link: `/claim-gift?token=${token}`,
  });
}
