import type { Page } from "@playwright/test";

/** The card processor's library comes from the embedded backend, whose test cards it knows. */
export const withTestCards = (page: Page) =>
  page.route("https://js.stripe.com/**", async (route) => {
    const library = await page.request.get("/api/billing/dev-card/script.js");
    await route.fulfill({ contentType: "text/javascript", body: await library.text() });
  });
