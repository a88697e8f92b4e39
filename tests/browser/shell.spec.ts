import type { Page } from "@playwright/test";
import { expect, test } from "./support";

test("guests are sent to sign in and come back; administrators' pages stay closed", async ({
  page,
  backend,
}) => {
  await page.goto("/words?q=light");
  await expect(page).toHaveURL("/login?redirect=%2Fwords%3Fq%3Dlight");

  await backend.signIn("free");
  await page.goto("/admin/users");
  await expect(page.getByText("This page is for administrators only.")).toBeVisible();
  await page.getByRole("link", { name: "Back to Dashboard" }).click();
  await expect(page).toHaveURL("/");

  await page.goto("/no/such/page");
  await expect(page.getByText('The page "no/such/page" could not be found')).toBeVisible();
});

test("the next account sees nothing of the last one", async ({ page, backend }) => {
  const storedWords = () =>
    page.evaluate(
      () =>
        new Promise<number>((resolve) => {
          const opening = indexedDB.open("quillmere-query-cache");
          // Too early: the application has to make the database itself.
          opening.onupgradeneeded = () => opening.transaction?.abort();
          opening.onerror = () => resolve(0);
          opening.onsuccess = () => {
            const reading = opening.result
              .transaction("snapshots")
              .objectStore("snapshots")
              .getAll();
            reading.onsuccess = () => {
              const [snapshot] = reading.result as { clientState: { queries: unknown[] } }[];
              resolve(snapshot?.clientState.queries.length ?? 0);
            };
          };
        }),
    );
  await backend.signIn("free");
  await page.goto("/review");
  await expect.poll(storedWords, { timeout: 15_000 }).toBeGreaterThan(0);

  await backend.signIn("empty");
  await page.goto("/account");
  await expect(page.getByRole("main")).toBeVisible();
  expect(await storedWords()).toBe(0);
});

test("signing out by the menu lasts, also when the backend gives no answer", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await page.goto("/account");
  await backend.fail({ name: "auth/logout", delayMs: 20_000 });
  await page.getByRole("button", { name: /^(Account|林晓)$/ }).click();
  await page.getByRole("menuitem", { name: "Logout" }).click();
  await expect(page).toHaveURL("/login", { timeout: 10_000 });
  await expect(page.getByRole("heading", { name: "Sign in to QuillMere" })).toBeVisible();
  await page.goto("/account");
  await expect(page).toHaveURL("/login?redirect=%2Faccount");
});

test("a visit's first page asks once for what it shows; opened again, it asks anew", async ({
  page,
  backend,
}) => {
  const asked: string[] = [];
  page.on("request", (request) => {
    if (request.url().endsWith("/invoke")) asked.push(request.url() + request.postData());
  });
  const countOf = (text: string) => asked.filter((request) => request.includes(text)).length;

  await backend.signIn("free");
  for (const path of ["/sREADMERE", "/review", "/"]) {
    asked.length = 0;
    await page.goto(path, { waitUntil: "networkidle" });
    await expect(page.getByRole("main")).toBeVisible();
    expect(asked).not.toEqual([]);
    expect(asked).toEqual([...new Set(asked)]);
  }
  await page.getByRole("link", { name: "Learn", exact: true }).click();
  await expect(page.getByRole("heading", { name: "Choose a Vocabulary" })).toBeVisible();
  await page.getByRole("link", { name: "Dashboard", exact: true }).click();
  await expect.poll(() => countOf("getDashboardStats")).toBe(2);
});

/** Not by `times: 1`: a page load that begins as the route ends hangs in the test browser. */
async function loseOnce(page: Page, files: RegExp) {
  const lost = new Set<string>();
  await page.route(files, async (route) => {
    const address = route.request().url();
    if (lost.has(address)) return route.continue();
    lost.add(address);
    return route.abort();
  });
}

test("a file that gets lost on the way takes nothing else down", async ({ page, backend }) => {
  await backend.signIn("free");
  await loseOnce(page, /\/(LearnPage|Toaster)[-.]/);
  await page.goto("/");
  await page.getByRole("link", { name: "Learn", exact: true }).click();
  await expect(page.getByRole("heading", { name: "Choose a Vocabulary" })).toBeVisible();
  // Nobody had pressed for the toasts; they came with the new page.
  await expect(page.getByLabel("Notifications")).toBeAttached();
});

test("a press whose code got lost loads the page anew, once", async ({ page }) => {
  const loads: string[] = [];
  page.on("request", (request) => {
    if (request.isNavigationRequest()) loads.push(request.url());
  });
  const language = page.getByRole("button", { name: "Switch language" });
  // Newer browsers ask again within the same page; here that does not help either.
  await page.route(/\/SwitcherMenus[-.]/, (route) =>
    loads.length < 2 ? route.abort() : route.continue(),
  );
  await page.goto("/login");
  await language.click();
  await expect.poll(() => loads.length).toBe(2);

  await page.route(/messages-zh-TW/, (route) => route.abort());
  await language.click();
  await page.getByRole("menuitemradio", { name: "繁體中文" }).click();
  await expect(page.getByText("Failed to load. Please try again.")).toBeVisible();
  await expect(page.getByRole("heading", { name: "Sign in to QuillMere" })).toBeVisible();
  expect(loads).toHaveLength(2);
});

test("who stays for unsaved ratings, when a page's code got lost, can go on", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  await backend.fail({ name: "reviewScheduleService.submitReviewResult" });
  await page.route(/\/(LearnPage|Toaster)[-.]/, (route) => route.abort());
  await page.goto("/review");
  await page.getByRole("button", { name: "Easy" }).click();
  await expect(page.getByRole("alert")).toContainText("1 review record failed to save");

  const questions: string[] = [];
  page.on("dialog", (dialog) => {
    questions.push(dialog.type());
    void dialog.dismiss();
  });
  // Code that nobody waits for is not worth the question.
  await page.getByRole("link", { name: "Dashboard", exact: true }).click();
  await expect(page.getByRole("link", { name: /^Review \d/ })).toBeVisible();
  expect(questions).toEqual([]);
  await page.getByRole("link", { name: "Learn", exact: true }).click();
  await expect(page.getByRole("main")).toContainText("Failed to load. Please try again.");
  await page.getByRole("link", { name: "Review", exact: true }).click();
  await expect(page.getByRole("alert")).toContainText("1 review record failed to save");
});

test("administrators find their pages in the menu", async ({ page, backend }, { project }) => {
  test.skip(project.name === "phone", "the menu belongs to the wide header");
  await backend.signIn("admin");
  await page.goto("/account");
  await page.getByRole("button", { name: "Admin", exact: true }).click();
  await expect(page.getByRole("menuitem")).toHaveCount(33);
  await page.getByRole("menuitem", { name: "商城与卡券" }).click();
  await expect(page).toHaveURL("/admin/store");
});

test("Back brings the last page without the menu that was open", async ({ page, backend }) => {
  await backend.signIn("free");
  await page.goto("/learn");
  await page.getByRole("link", { name: "Review", exact: true }).click();
  await page.getByRole("button", { name: /^(Account|林晓)$/ }).click();
  await expect(page.getByRole("menu")).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL("/learn");
  await expect(page.getByRole("menu")).toBeHidden();
});
