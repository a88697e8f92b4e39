import type { Page } from "@playwright/test";
import { BOTH_MOODS, expect, test, type Backend } from "./support";

const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const card = (page: Page, name: string) =>
  page.getByRole("main").getByRole("listitem").filter({ hasText: name });

/** A membership card of the paid learner's that has not been used. */
const NEW_CARD = { owner_email: "paid@example.com", status: "available" };

async function give(page: Page, backend: Backend, to: string): Promise<void> {
  await backend.records("CardAsset", { id: "card_code" }, NEW_CARD);
  await page.goto("/my-cards");
  await card(page, "QM-FREE").getByRole("button", { name: "Give" }).click();
  await page.getByLabel("Your friend's email").fill(to);
  await button(page, "Send gift").click();
}

async function signIn(page: Page, account: string): Promise<void> {
  await page.getByLabel("Email").fill(`${account}@example.com`);
  await page.getByLabel("Password").fill(`${account}-pass`);
  await page
    .getByRole("main")
    .getByRole("button", { name: /sign in/i })
    .click();
}

const claimLink = async (backend: Backend) => (await backend.mail()).at(-1)?.link ?? "";

test("a gift is sent, sent again, redirected and taken back", async ({ page, backend }) => {
  await backend.signIn("paid");
  await give(page, backend, "paid@example.com");
  await expect(page.getByText("This is your own address.")).toBeVisible();
  const friend = page.getByLabel("Your friend's email");
  await friend.fill("free@example.com");
  const lost = { status: 502, applied: true, delayMs: 400 };
  await backend.fail({ name: "storeService.initiateGift", ...lost });
  await button(page, "Send gift").click();
  // What is corrected by now would not be sent.
  await expect(friend).toBeDisabled();
  await expect(page.getByText("Gift sent.")).toBeVisible();
  await expect(page.getByText("On its way to f***@example.com")).toBeVisible();
  await expect(page.getByRole("dialog")).toBeHidden();
  const firstLink = await claimLink(backend);

  await button(page, "Send again").click();
  await expect(page.getByText("You have only just sent it.")).toBeVisible();
  await backend.records("StoreGift", {}, { mailed_at: "2026-01-01T00:00:00Z" });
  await button(page, "Change address").click();
  await page.getByLabel("New address").fill("premium@example.com");
  await backend.fail({ name: "storeService.updateGiftEmail", delayMs: 400 });
  await button(page, "Send to this address").click();
  await expect(page.getByLabel("New address")).toBeDisabled();
  await expect(page.getByText("On its way to p***@example.com")).toBeVisible();
  expect(await backend.mail()).toHaveLength(2);

  await backend.fail({ name: "storeService.cancelGift", status: 502, applied: true });
  await button(page, "Take back").click();
  await expect(page.getByText("Gift taken back.")).toBeVisible();
  await expect(card(page, "QM-FREE").getByRole("button", { name: "Give" })).toBeVisible();
  await page.goto(firstLink);
  await expect(page.getByRole("alert")).toHaveText(/This link is not valid/);
  await page.goto(await claimLink(backend));
  await expect(page.getByRole("alert")).toHaveText(/already been claimed or taken back/);
});

test(
  "a gift finds its way to the right account, also past the sign-in page",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await backend.signIn("paid");
    await give(page, backend, "empty@example.com");
    await expect(page.getByText("Gift sent.")).toBeVisible();
    await page.goto(await claimLink(backend));
    await expect(page.getByText("This gift was sent to another address.")).toBeVisible();
    await expect(button(page, "Claim the card")).toBeDisabled();

    await button(page, "Sign in with another account").click();
    await page.getByLabel("Email").fill("empty@example.com");
    await page.getByLabel("Password").fill("empty-pass");
    await page
      .getByRole("main")
      .getByRole("button", { name: /sign in/i })
      .click();
    await expect(page.getByText("A gift from 陈一诺: Monthly membership card")).toBeVisible();
    await button(page, "Claim the card").click();
    await expect(page.getByText("Verify your email address first")).toBeVisible();
    await backend.records("User", { email: "empty@example.com" }, { email_verified: true });
    await backend.fail({ name: "storeService.claimGift", status: 502, applied: true });
    await button(page, "Claim the card").click();
    // Read again, the gift is closed; the page still says that it is theirs.
    await expect(page.getByText("The card is yours now")).toBeVisible();
    await expect
      .poll(async () => (await backend.calls("storeService.getGiftByToken")).length)
      .toBe(5);
    await expect(page.getByText("The card is yours now")).toBeVisible();

    await page.getByRole("link", { name: "Go to My Cards" }).click();
    await expect(card(page, "From 陈一诺")).toContainText("Received");
    await expect(button(page, "Give")).toBeHidden();
  },
);

test("from the demonstration account a claim goes on with the right one", async ({
  page,
  backend,
}) => {
  await backend.signIn("demo");
  await page.goto("/claim-gift?token=a%2Bb%26c");
  await button(page, "Sign in with another account").click();
  await signIn(page, "free");
  await expect(page.getByRole("alert")).toHaveText(/This link is not valid/);
  const asked = await backend.calls("storeService.getGiftByToken");
  expect(asked.map(({ payload }) => payload.token)).toEqual(["a+b&c"]);
});

test("a typed code asks before it begins beside a subscription", async ({ page, backend }) => {
  await backend.signIn("paid");
  const subscribed = { membership_source: "stripe_subscription" };
  await backend.records("User", { email: "paid@example.com" }, subscribed);
  await page.goto("/my-cards");
  const code = page.getByRole("textbox");
  await code.fill("QM-NO-SUCH-CODE");
  await code.press("Enter");
  await expect(page.getByText("The code could not be redeemed.")).toBeVisible();
  await expect(code).toHaveValue("QM-NO-SUCH-CODE");

  await backend.records("CardAsset", { id: "card_code" }, { product_code: "year_card" });
  await code.fill(" qm-free-card-2026-abcd-efgh-jkmn-pqrs ");
  await code.press("Enter");
  await expect(page.getByRole("alertdialog")).toBeVisible();
  await button(page, "Not now").click();
  await expect(code).toHaveValue("");

  const own = card(page, "QM-FREE");
  await own.getByRole("button", { name: "Activate" }).click();
  await button(page, "Activate anyway").click();
  await expect(page.getByText("Your membership is active")).toBeVisible();
  await expect(own).toContainText("Used");
  const sent = await backend.calls("storeService.redeemMembershipCard");
  expect(sent.map(({ payload }) => payload.confirmed)).toEqual([undefined, true]);
});

test("a code that was redeemed while the answer got lost is told so", async ({ page, backend }) => {
  await backend.signIn("paid");
  await page.goto("/my-cards");
  await expect(card(page, "QM-7K2M")).toBeVisible();
  await backend.fail({ name: "storeService.redeemByCode", status: 502, applied: true });
  await page.getByRole("textbox").fill("QM-FREE-CARD-2026-ABCD-EFGH-JKMN-PQRS");
  await page.getByRole("textbox").press("Enter");
  await expect(page.getByText("Code redeemed")).toBeVisible();
  await expect(page.getByRole("textbox")).toHaveValue("");
});

test("each card is busy by itself, and a code is shown only while its dialog is open", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await backend.records("CardAsset", { id: "card_code" }, NEW_CARD);
  await page.goto("/my-cards");
  const discount = card(page, "QM-7K2M");
  const month = card(page, "QM-FREE");
  let answer = () => {};
  const whenSeen = new Promise<void>((resolve) => (answer = resolve));
  await page.route("**/storeService/invoke", async (route) => {
    if (route.request().postData()?.includes("redeemDiscountCard")) await whenSeen;
    await route.fallback();
  });
  await backend.fail({ name: "storeService.viewCode", delayMs: 600 });
  await discount.getByRole("button", { name: "Add to account" }).click();

  await month.getByRole("button", { name: "Show code" }).click();
  const code = page.getByRole("dialog").getByText("QM-FREE-CARD-2026-ABCD-EFGH-JKMN-PQRS");
  await page.keyboard.press("Escape");
  await expect(month.getByRole("button", { name: "Show code" })).toBeEnabled();
  await expect(code).toBeHidden();
  await month.getByRole("button", { name: "Show code" }).click();
  await expect(code).toBeVisible();
  await page.keyboard.press("Escape");

  await expect(discount.getByRole("button", { name: "Give" })).toBeDisabled();
  answer();
  await expect(page.getByRole("heading", { name: "My discounts" })).toBeVisible();
  await expect(discount).toContainText("Used");
});
