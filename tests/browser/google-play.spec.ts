import type { Page } from "@playwright/test";
import { expect, test } from "./support";

/** What the shop of the injected shell answers next. */
interface Shop {
  purchase: object;
  owned: object[];
}

const PRODUCT = {
  productId: "quillmere_yearly",
  subscriptionOfferDetails: [
    { pricingPhases: [{ formattedPrice: "HK$618.00", priceCurrencyCode: "HKD" }] },
  ],
};
const PAID = {
  responseCode: "OK",
  purchase: { orderId: "GPA.1", purchaseToken: "token-1", products: ["quillmere_yearly"] },
};

/** The Android shell, as far as the page can see it: a bridge with one plugin. */
async function openInShell(page: Page) {
  await page.addInitScript((product) => {
    const shop: Shop = { purchase: { responseCode: 1 }, owned: [] };
    const answers: Record<string, () => object> = {
      initialize: () => ({}),
      getProducts: () => ({ products: [product] }),
      purchase: () => shop.purchase,
      restorePurchases: () => ({ purchases: shop.owned }),
      getActivePurchases: () => ({ activePurchases: shop.owned }),
    };
    const methods = Object.keys(answers).map((name) => ({ name, rtype: "promise" }));
    Object.assign(window, {
      shop,
      androidBridge: {},
      Capacitor: {
        isNativePlatform: () => true,
        getPlatform: () => "android",
        PluginHeaders: [{ name: "GooglePlayBilling", methods }],
        nativePromise: async (_plugin: string, method: string) => answers[method]?.(),
      },
    });
  }, PRODUCT);
  await page.goto("/checkout?plan=yearly_subscription");
}

const setShop = (page: Page, changes: Partial<Shop>) =>
  page.evaluate((next) => {
    Object.assign((window as unknown as { shop: Shop }).shop, next);
  }, changes);

test("in the Android shell: cancelled, pending, then bought", async ({ page, backend }) => {
  await backend.signIn("free");
  await openInShell(page);
  await expect(page.getByText("HK$618.00")).toBeVisible();
  const buy = page.getByRole("button", { name: "Buy with Google Play" });
  await buy.click();
  await expect(page.getByRole("alert")).toHaveText(/^Purchase cancelled/);

  await setShop(page, { purchase: { responseCode: 0, purchase: { purchaseState: 2 } } });
  await buy.click();
  await expect(page.getByRole("alert")).toHaveText(/still processing this purchase/);

  // The money is taken, and the buyer goes away before it has been checked.
  await setShop(page, { purchase: PAID });
  await backend.fail({ name: "billing/google-play/verify", delayMs: 1500 });
  await buy.click();
  await page.getByRole("link", { name: "Back to plans" }).click();
  const checks = () => backend.calls("billing/google-play/verify");
  await expect.poll(async () => (await checks())[0]?.status).toBe(200);
  await expect(page.getByText("Payment submitted")).toBeVisible();
  const yearly = page.getByRole("listitem").filter({ hasText: "基础版年付" });
  await yearly.getByRole("button", { name: "Subscribe" }).click();
  await expect(page.getByText("Membership active")).toBeVisible();
  const [check] = await checks();
  expect(check?.payload).toEqual({
    purchase_id: expect.stringMatching(/^purchase_/),
    purchase_token: "token-1",
    product_id: "quillmere_yearly",
  });
});

test("money taken and the check lost: it is said so, and restoring mends it", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await openInShell(page);
  await page.getByRole("button", { name: "Restore purchases" }).click();
  await expect(page.getByRole("alert")).toHaveText(/^No active Google Play purchases/);

  await backend.fail({ name: "billing/google-play/verify", status: 502 });
  await setShop(page, { purchase: PAID, owned: [PAID.purchase] });
  await page.getByRole("button", { name: "Buy with Google Play" }).click();
  await expect(page.getByRole("alert")).toHaveText(/^Google Play could not be verified/);

  await page.getByRole("button", { name: "Restore purchases" }).click();
  await expect(page.getByText("Membership active")).toBeVisible();
  expect(await backend.calls("billing/google-play/restore")).toHaveLength(1);
});

test("money taken and the check lost: pressed again, it is checked and not paid again", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await openInShell(page);
  const buy = page.getByRole("button", { name: "Buy with Google Play" });
  await backend.fail({ name: "billing/google-play/verify", status: 502 });
  await expect(buy).toBeVisible();
  await setShop(page, { purchase: PAID });
  await buy.click();
  await expect(page.getByRole("alert")).toHaveText(/^Google Play could not be verified/);

  await setShop(page, { purchase: { responseCode: 7 } });
  await buy.click();
  await expect(page.getByText("Membership active")).toBeVisible();
});

test("managed in the phone's browser, a subscription can be managed once more", async ({
  page,
  backend,
}) => {
  await backend.signIn("premium");
  // An answer without content leaves the page where it is, as the shell does.
  await page.route("**/dev-card/portal", (route) => route.fulfill({ status: 204 }));
  await openInShell(page);
  await page.getByRole("link", { name: "Back to plans" }).click();
  const manage = page.getByRole("button", { name: "Manage subscription" }).first();
  const asked = async () => (await backend.calls("billing/portal-session")).length;
  await manage.click();
  await expect.poll(asked).toBe(1);
  await manage.click();
  await expect.poll(asked).toBe(2);
});
