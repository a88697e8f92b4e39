/*
 * Plays a customer of the points store and checks both what the page shows and which calls the
 * backend has logged. Points, faults and route handlers are put in place before the step that
 * meets them. A reply gets lost in two ways here: a route handler drops it on its way to the page,
 * or a fault lets the backend do the work and still answer 502.
 */
import type { Page } from "@playwright/test";
import { BOTH_MOODS, expect, test } from "./support";

/**
 * The text may stand anywhere in the item. The item is looked up anew at each use, so a locator
 * made before a reload still works after it.
 */
const product = (page: Page, name: string) => page.getByRole("listitem").filter({ hasText: name });

test(
  "points buy a card once, though the first reply was lost",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await backend.signIn("paid");
    // These 900 points bring the balance to 2,100: two cards at 1,000 leave 1,100 and then 100,
    // too few for a third.
    await page.request.post("/__dev/records/PointEntry", {
      data: { create: [{ user_email: "paid@example.com", point_type_code: "study", amount: 900 }] },
    });
    await page.goto("/store");
    const month = product(page, "会员月卡");
    const redeem = month.getByRole("button", { name: "Redeem 1,000 points" });
    await expect(month.getByText("50 left")).toBeVisible();

    // Without a balance the page cannot tell from the spent points that the purchase went through.
    await page.route("**/pointsService/invoke", (route) => route.abort());
    await page.route("**/storeService/invoke", async (route) => {
      if (!route.request().postData()?.includes("redeemProduct")) return route.fallback();
      // The backend carries the purchase out; just its reply is dropped.
      await route.fetch();
      return route.abort();
    });
    // The second click must send nothing: this purchase and the one after the reload make the two
    // requests expected below.
    await redeem.dblclick();
    await expect(page.getByText(/^No answer has come/)).toBeVisible();
    await expect(month.getByText("49 left")).toBeVisible();
    await page.unroute("**/storeService/invoke");
    await page.unroute("**/pointsService/invoke");
    await page.reload();
    await redeem.click();
    await expect(page.getByText("Redeemed. Your new card is in My Cards.")).toBeVisible();
    const sent = await backend.calls("storeService.redeemProduct");
    expect(sent).toHaveLength(2);
    // The same key in both requests marks the second as a repeat, so the key has to outlive the
    // reload.
    expect(new Set(sent.map(({ payload }) => payload.idempotency_key)).size).toBe(1);

    await expect(page.getByText("Study points 1,100")).toBeVisible();
    // This time the points tell that it has worked.
    await backend.fail({ name: "storeService.redeemProduct", status: 502, applied: true });
    await redeem.click();
    await expect(page.getByText("Redeemed. Your new card is in My Cards.")).toHaveCount(2);
    await expect(page.getByText("Study points 100")).toBeVisible();
    await expect(month.getByText("48 left")).toBeVisible();
    await expect(redeem).toHaveText(/not enough points/);
    await page.getByRole("main").getByRole("link", { name: "My Cards" }).click();
    await expect(page.getByText("Available", { exact: true })).toHaveCount(3);
  },
);

test("what is sold out, too dear or not for the demonstration account cannot be had", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await backend.fail({ name: "pointsService.getMyBalances", status: 502, times: 2 });
  await page.goto("/store");
  await expect(page.getByText("Failed to load")).toBeVisible();
  await expect(
    page.getByRole("button", { name: "Redeem 9,000 points", exact: true }),
  ).toBeDisabled();
  await page.getByRole("button", { name: "Retry" }).click();
  await expect(page.getByRole("button", { name: "20 points (sold out)" })).toBeDisabled();
  await expect(page.getByRole("button", { name: "(not enough points)" })).toBeDisabled();
  await product(page, "会员月卡").getByRole("button", { name: "Buy now" }).click();
  await expect(page).toHaveURL("/checkout?purchase_kind=entitlement_card&product_code=month_card");

  await backend.signIn("demo");
  await page.goto("/store");
  await page.getByRole("button", { name: "Buy now" }).first().click();
  await expect(page.getByText("The demo account cannot buy cards.")).toBeVisible();
  // Two failures and the success after Retry make three, so the demo account's visit has asked for
  // no balance.
  expect(await backend.calls("pointsService.getMyBalances")).toHaveLength(3);
});

test("a closed store says only that", async ({ page, backend }) => {
  await backend.signIn("paid");
  const body = { ok: true, result: { enabled: false } };
  // A fault with status 200 and a body replaces the answer instead of breaking it.
  await backend.fail({ name: "storeService.isEnabled", status: 200, body });
  await page.goto("/store");
  await expect(page.getByText("The points store is not open yet")).toBeVisible();
  await expect(page.getByRole("heading", { name: "Points Store" })).toBeHidden();
  expect(await backend.calls("storeService.listProducts")).toHaveLength(0);
});
