import type { Page } from "@playwright/test";
import { BOTH_MOODS, expect, test } from "./support";
import { withTestCards } from "./testCards";

const dialog = (page: Page) => page.getByRole("dialog");
const balance = (page: Page) => page.getByText("Prepaid balance").locator("..");

async function pay(page: Page, card: string) {
  await dialog(page).getByLabel("Card number").fill(card);
  await dialog(page).getByRole("button", { name: "Pay now" }).click();
}

test(
  "codes are bought once when the reply was lost, then sent and looked up",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await backend.signIn("premium");
    await page.goto("/reseller-console");
    await expect(balance(page)).toContainText("US$50.00");
    const buy = page.getByRole("button", { name: "Buy codes" });
    await buy.click();
    await expect(page.getByText("Choose a product first")).toBeVisible();

    await page.getByLabel("Product", { exact: true }).selectOption("month_card");
    const quantity = page.getByLabel("Quantity", { exact: true });
    await quantity.fill("1001");
    await expect(page.getByText("1001 × US$1.80")).toBeVisible();
    await buy.click();
    await expect(page.getByText("from 1 to 1000")).toBeVisible();
    await quantity.fill("30");
    await buy.click();
    await expect(page.getByText("balance is too low for this purchase")).toBeVisible();

    const refusal = { ok: false, code: "suspended", error: "suspended" };
    await backend.fail({ name: "resellerConsoleService.purchase", status: 403, body: refusal });
    await buy.click();
    await expect(page.getByText("The purchase was refused. Nothing was charged.")).toBeVisible();

    await quantity.fill("3");
    await page.route(
      "**/resellerConsoleService/invoke",
      async (route) => {
        await route.fetch();
        await route.abort();
      },
      { times: 1 },
    );
    await buy.click();
    await expect(page.getByText("you will not be charged twice")).toBeVisible();
    await page.reload();
    await page.getByLabel("Product", { exact: true }).selectOption("month_card");
    await quantity.fill("3");
    // Slow enough for the first press to be over when the second one comes.
    await buy.dblclick({ delay: 120 });
    await expect(page.getByText("Codes bought, US$5.40 charged")).toBeVisible();
    await expect(page.getByText("Last purchase: 3 × US$1.80 = US$5.40")).toBeVisible();
    await expect(balance(page)).toContainText("US$44.60");

    await page.getByLabel("Status").selectOption("available");
    const rows = page.getByRole("row").filter({ hasText: "Not yet delivered" });
    await expect(rows).toHaveCount(4);
    await rows.first().getByRole("button", { name: "Send by email" }).click();
    await dialog(page).getByLabel("Customer's email").fill("customer@example.com");
    await dialog(page).getByRole("button", { name: "Send code" }).click();
    await expect(page.getByText("Code sent to customer@example.com")).toBeVisible();
    await expect(rows).toHaveCount(3);

    await page.getByLabel("Status").selectOption("assigned");
    const sent = page.getByRole("row").filter({ hasText: "customer@example.com" });
    await sent.getByRole("button", { name: "View code" }).click();
    const [mail] = await backend.mail();
    const [code = "none"] = /QM-[\w-]+/.exec(mail!.text) ?? [];
    await expect(dialog(page).getByText(code, { exact: true })).toBeVisible();
  },
);

test("what comes late for one code or top-up never shows under another", async ({
  page,
  backend,
}) => {
  await withTestCards(page);
  await backend.signIn("premium");
  await page.goto("/reseller-console");

  const views = page.getByRole("button", { name: "View code" });
  await backend.fail({ name: "resellerConsoleService.viewCode", delayMs: 1200 });
  await views.nth(0).click();
  await page.keyboard.press("Escape");
  await views.nth(1).click();
  const codes = dialog(page).locator("code");
  await expect(codes).toHaveCount(2);
  await page.waitForTimeout(1300);
  const [start, code] = await codes.allTextContents();
  expect(code).toContain(start!.replace("…", ""));
  await page.keyboard.press("Escape");

  await backend.fail({ name: "billing/payment-context", delayMs: 1200 });
  await page.getByRole("button", { name: /充值小包/ }).click();
  await dialog(page).getByRole("button", { name: "Continue to payment" }).click();
  await page.keyboard.press("Escape");
  await page.getByRole("button", { name: /充值大包/ }).click();
  await page.waitForTimeout(1300);
  await dialog(page).getByLabel("Quantity").fill("2");
  await dialog(page).getByRole("button", { name: "Continue to payment" }).click();
  await expect(dialog(page).getByText("Pay HK$1,560.00, get US$210.00")).toBeVisible();

  await pay(page, "4000 0000 0000 0002");
  await expect(dialog(page).getByText("Your card was declined.")).toBeVisible();
  await pay(page, "4242 4242 4242 4242");
  await dialog(page).getByRole("button", { name: "Close" }).click();
  await page.getByRole("button", { name: /充值小包/ }).click();
  await expect(balance(page)).toContainText("US$260.00");
  await expect(page.getByText("US$210.00 has been added to your balance.")).toBeVisible();
  await expect(dialog(page).getByLabel("Quantity")).toHaveValue("1");
});

for (const { answer, outcome, total } of [
  { answer: "Refuse", outcome: "The payment could not be completed", total: "US$50.00" },
  { answer: "Approve", outcome: "US$20.00 has been added", total: "US$70.00" },
]) {
  test(`a top-up goes on after the bank has asked its customer: ${answer}`, async ({
    page,
    backend,
  }) => {
    await withTestCards(page);
    await backend.signIn("paid");
    await page.goto("/reseller-console");
    await page.getByRole("button", { name: /充值小包/ }).click();
    await dialog(page).getByRole("button", { name: "Continue to payment" }).click();
    await pay(page, "4000 0000 0000 3220");
    await page.getByRole("link", { name: answer }).click();
    await expect(page.getByText(outcome)).toBeVisible();
    await expect(page).toHaveURL(/reseller-console$/);
    await expect(balance(page)).toContainText(total);
  });
}

test("who comes back from the bank too late is told that nothing was credited", async ({
  page,
  backend,
}) => {
  await backend.signIn("premium");
  const body = { ok: true, result: { order: { status: "expired" } } };
  await backend.fail({ name: "resellerTopUpService.getOrder", status: 200, body });
  await page.goto("/reseller-console?topup_context_id=payment_1&redirect_status=succeeded");
  await expect(page.getByText("The top-up was not completed (status: expired)")).toBeVisible();
});

test("a top-up that was paid while the answer got lost is credited and told", async ({
  page,
  backend,
}) => {
  await withTestCards(page);
  await backend.signIn("paid");
  await page.goto("/reseller-console");
  await page.getByRole("button", { name: /充值小包/ }).click();
  await dialog(page).getByRole("button", { name: "Continue to payment" }).click();
  await page.route("**/dev-card/confirm", async (route) => {
    await route.fetch();
    await route.abort();
  });
  await pay(page, "4242 4242 4242 4242");
  await expect(dialog(page).getByText("US$20.00 has been added")).toBeVisible();
  await expect(balance(page)).toContainText("US$70.00");
});

test("a suspended reseller learns so, and sees nothing else", async ({ page, backend }) => {
  await backend.signIn("empty");
  await page.goto("/reseller-console");
  await expect(page.getByRole("alert")).toHaveText(/suspended/);
  await expect(page.getByRole("heading")).toHaveCount(0);
});
