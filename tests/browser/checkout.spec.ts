import type { Page, Route } from "@playwright/test";
import { type Backend, BOTH_MOODS, expect, test } from "./support";
import { withTestCards } from "./testCards";

const YEARLY = "/checkout?plan=yearly_subscription";
const submitted = (page: Page) => page.getByRole("heading", { name: "Payment submitted" });

async function pay(page: Page, card: string) {
  await page.getByLabel("Card number").fill(card);
  await page.getByRole("button", { name: "Pay now" }).click();
}

/** How many payments have been begun. */
const begun = async (backend: Backend) =>
  (await backend.calls("billing/payment-context")).filter(({ payload }) => payload).length;

test.beforeEach(({ page }) => withTestCards(page));

test(
  "a guest buys the plan that he chose, and is a member everywhere at once",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await page.route("https://www.googletagmanager.com/**", (route) => route.abort());
    await backend.signIn("admin");
    await page.request.put("/api/marketing-tracking/admin/settings", {
      data: {
        settings: {
          google_tag_enabled: true,
          google_ads_tag_id: "AW-1",
          paid_conversion_enabled: true,
          debug_mode: true,
        },
      },
    });
    await page.request.post("/api/auth/logout");

    await page.goto(YEARLY);
    await page.getByRole("link", { name: "Sign up" }).click();
    await page.getByLabel("Email").fill("new@example.com");
    await page.getByLabel("Password", { exact: true }).fill("long-enough");
    await page.getByLabel("Confirm password").fill("long-enough");
    await page.getByRole("button", { name: "Create account" }).click();

    await expect(page).toHaveURL(YEARLY);
    await expect(page.getByText("US$19.99")).toBeVisible();
    await pay(page, "4242 4242 4242 4242");
    await expect(submitted(page)).toBeVisible();
    await expect(page.getByText("Membership active")).toBeVisible();
    const conversions = () =>
      page.evaluate(() => {
        const { dataLayer } = window as unknown as { dataLayer: IArguments[] };
        return dataLayer.filter(([command]) => command === "event").length;
      });
    await expect.poll(conversions).toBe(1);

    await page.reload();
    await expect(page.getByText("Membership active")).toBeVisible();
    expect(await begun(backend)).toBe(1);
    const asked = (await backend.calls("billing/status")).length;

    await page.getByRole("link", { name: "Back to plans" }).click();
    await expect(page.getByText("付费会员")).toBeVisible();
    await expect(page.getByRole("button", { name: "Manage subscription" })).toHaveCount(3);
    await expect(page.getByRole("button", { name: "Subscribe" })).toHaveCount(0);
    expect(await conversions()).toBe(0);
    expect((await backend.calls("billing/status")).length).toBeLessThanOrEqual(asked + 1);
  },
);

const loseProcessorAnswer = async (route: Route) => {
  await route.fetch();
  await route.abort();
};

/** The processor takes the money, and neither its answer arrives nor what the backend knows of it. */
const loseAnswer = (page: Page) =>
  new Promise<void>((resolve) => {
    const loseBackendAnswer = async (route: Route) => {
      await route.abort();
      resolve();
    };
    void page.route("**/dev-card/confirm", loseProcessorAnswer, { times: 1 });
    void page.route("**/payment-context?**", loseBackendAnswer, { times: 1 });
  });

test("an answer that got lost is learnt from the backend, and who subscribes pays no second time", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto(YEARLY);
  await page.route("**/dev-card/confirm", loseProcessorAnswer, { times: 1 });
  await pay(page, "4242");
  await expect(page.getByText("Membership active")).toBeVisible();
  await page.goto(YEARLY);
  await expect(page.getByText("Membership active")).toBeVisible();
  await expect(page.getByLabel("Card number")).toHaveCount(0);
  await backend.fail({ name: "billing/status", status: 502, times: 2 });
  await page.goto("/upgrade");
  await expect(page.getByRole("button", { name: "Manage subscription" })).toHaveCount(3);
});

test("refused, then paid with another card and the answer lost: one payment", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto(YEARLY);
  await pay(page, "4000 0000 0000 0002");
  await expect(page.getByRole("alert")).toHaveText("Your card was declined.");

  const taken = loseAnswer(page);
  await pay(page, "4242");
  await taken;
  await expect(page.getByRole("alert")).toHaveText(/^No answer has come/);
  await expect(submitted(page)).toHaveCount(0);
  await pay(page, "4242");
  await expect(page.getByText("Membership active")).toBeVisible();
  expect(await begun(backend)).toBe(1);
});

test("the page loaded again in the middle of a payment comes back to it", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto(YEARLY);
  const taken = loseAnswer(page);
  await pay(page, "4242");
  await taken;
  await pay(page, "42");
  await expect(page.getByRole("alert")).toHaveText("Your card number is incomplete.");
  await page.reload();
  await expect(submitted(page)).toBeVisible();
  await expect(page.getByText("Membership active")).toBeVisible();
  expect(await begun(backend)).toBe(1);
});

test("loaded again after a press that never arrived, the page does not call it a payment", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  // A word of the backend's own for what nobody has paid yet.
  await page.route("**/payment-context**", async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), status: "pending" } });
  });
  await page.route("**/dev-card/confirm", (route) => route.abort());
  await page.goto(YEARLY);
  await pay(page, "4242");
  await expect(page.getByRole("alert")).toHaveText(/^No answer has come/);
  await page.reload();
  await expect(page.getByLabel("Card number")).toBeVisible();
});

test("a network that drops right after the payment signs nobody out", async ({ page, backend }) => {
  await backend.signIn("free");
  await page.goto(YEARLY);
  await page.route("**/api/auth/me", (route) => route.abort());
  await pay(page, "4242");
  await expect(page.getByText("Membership active")).toBeVisible();
});

test("who has paid after the session ran out is told to sign in, and not to try again", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto(YEARLY);
  await page.getByLabel("Card number").fill("4242");
  await page.context().clearCookies({ name: "quillmere_session" });
  await page.getByRole("button", { name: "Pay now" }).click();
  await expect(submitted(page)).toBeVisible();
  await expect(page.getByText("your payment counts. Sign in to see it.")).toBeVisible();
  await expect(page.getByText(/retry|try again/)).toHaveCount(0);
  await page.getByRole("button", { name: "Sign in" }).click();
  await page.getByLabel("Email").fill("free@example.com");
  await page.getByLabel("Password").fill("free-pass");
  await page.getByLabel("Password").press("Enter");
  await expect(submitted(page)).toBeVisible();
  expect(await begun(backend)).toBe(1);
});

test("two cards of a kind are two payments, and the first comes into sight by itself", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await page.goto("/checkout?purchase_kind=entitlement_card&product_code=month_card");
  await pay(page, "4242");
  await expect(submitted(page)).toBeVisible();
  const id = new URL(page.url()).searchParams.get("context_id");
  await page.getByRole("link", { name: "View My Cards" }).click();
  await expect(page.getByText(/^Payment received. Your card is on its way/)).toBeVisible();
  for (let ask = 0; ask < 3; ask += 1) {
    await page.request.get(`/api/billing/payment-context?payment_context_id=${id}`);
  }
  await expect(page.getByRole("button", { name: "Activate" })).toBeVisible();

  await page.getByRole("main").getByRole("link", { name: "Points Store" }).click();
  await page.getByRole("button", { name: "Buy now" }).first().click();
  await expect(page.getByLabel("Card number")).toBeVisible();
  expect(await begun(backend)).toBe(2);
});

test("the bank asks on its own page: a refusal is no payment, a consent is one", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto("/checkout?purchase_kind=entitlement_card&product_code=month_card");
  await pay(page, "3220");
  await page.getByRole("link", { name: "Refuse" }).click();
  await expect(page.getByRole("alert")).toHaveText(/^Payment could not be completed/);
  await expect(page).not.toHaveURL(/secret/);
  await expect(submitted(page)).toHaveCount(0);

  await pay(page, "3220");
  await page.getByRole("link", { name: "Approve" }).click();
  await expect(submitted(page)).toBeVisible();
  await expect(page.getByText("Your card is ready.")).toBeVisible();
  await page.getByRole("link", { name: "View My Cards" }).click();
  await expect(page.getByText("QM-").first()).toBeVisible();
  expect(await begun(backend)).toBe(1);
});

test("a payment that takes long is not offered a second time, in no tab", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto(YEARLY);
  await pay(page, "0077");
  await expect(page.getByText("Confirming your payment…")).toBeVisible();
  await page.getByRole("link", { name: "Back to plans" }).click();
  const yearly = page.getByRole("listitem").filter({ hasText: "基础版年付" });
  await yearly.getByRole("button", { name: "Subscribe" }).click();
  await expect(submitted(page)).toBeVisible();
  const otherTab = await page.context().newPage();
  await otherTab.goto(YEARLY);
  await expect(submitted(otherTab)).toBeVisible();
  expect(await begun(backend)).toBe(1);
});

test("two tabs that stood open at the same purchase charge for it once", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto(YEARLY);
  const otherTab = await page.context().newPage();
  await withTestCards(otherTab);
  await otherTab.goto(YEARLY);
  await expect(otherTab.getByLabel("Card number")).toBeVisible();
  await pay(page, "4242");
  await expect(page.getByText("Membership active")).toBeVisible();
  const paid = new URL(page.url()).searchParams.get("context_id");
  await expect(otherTab).toHaveURL(new RegExp(`context_id=${paid}`));
});

test("confirmed after its buyer has gone, a membership shows in the account", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto(YEARLY);
  await pay(page, "4242");
  await expect(submitted(page)).toBeVisible();
  await page.getByRole("link", { name: "Back to plans" }).click();
  for (let ask = 0; ask < 3; ask += 1) await page.request.get("/api/billing/status");
  await page.getByRole("button", { name: /^(Account|林晓)$/ }).click();
  await page.getByRole("menuitem", { name: "Account" }).click();
  await expect(page.getByRole("main").getByText("付费会员")).toBeVisible();
});

test("a payment that cannot begin is tried again as the same one", async ({ page, backend }) => {
  await backend.signIn("free");
  await backend.fail({ name: "billing/payment-context", times: 2, applied: true, status: 502 });
  await page.goto(YEARLY);
  await page.getByRole("button", { name: "Retry" }).click();
  await expect(page.getByLabel("Card number")).toBeVisible();
  const keys = (await backend.calls("billing/payment-context")).map(
    ({ payload }) => payload.idempotency_key,
  );
  expect(keys).toHaveLength(3);
  expect(new Set(keys).size).toBe(1);

  await page.goto("/checkout");
  await expect(page.getByText("No plan selected.")).toBeVisible();
});
