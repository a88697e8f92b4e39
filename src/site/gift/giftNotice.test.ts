import { expect, test } from "vitest";
import { RequestError } from "@/api/request";
import { giftNotice } from "./giftNotice";

const pending = { gift: { status: "pending" }, asset: { status: "gift_pending" } };
const closed = "claimGift.errorClosed";

test.each([
  ["no token", { token: "" }, "claimGift.missingToken"],
  ["still loading", {}, null],
  [
    "an unknown token",
    { error: new RequestError("", 404, { error: "gift_not_found" }) },
    "claimGift.errorInvalid",
  ],
  [
    "the backend's own words",
    { error: new RequestError("", 403, { error: "blocked", message: "Not today." }) },
    "Not today.",
  ],
  ["no connection", { error: new TypeError("Failed to fetch") }, "claimGift.errorGeneric"],
  ["a gift to claim", { data: pending }, null],
  ["a gift without its card", { data: { gift: pending.gift, asset: null } }, null],
  ["no gift in a successful reply", { data: { gift: null } }, "claimGift.errorInvalid"],
  [
    "taken back, and expired too",
    { data: { gift: { status: "cancelled", token_expired: true } } },
    closed,
  ],
  [
    "expired, though the card is free again",
    { data: { gift: { status: "pending", token_expired: true }, asset: { status: "available" } } },
    "claimGift.errorExpired",
  ],
  ["a card that has gone", { data: { ...pending, asset: { status: "revoked" } } }, closed],
  ["a failed refetch", { data: pending, error: new TypeError("Failed to fetch") }, null],
])("%s", (_case, load, expected) => {
  const notice = giftNotice({ token: "t", data: undefined, error: null, ...load }, (key) => key);
  expect(notice).toBe(expected);
});
