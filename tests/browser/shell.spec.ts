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
  await page.getByRole("button", { name: /Account|林晓/ }).click();
  await page.getByRole("menuitem", { name: "Logout" }).click();
  await expect(page).toHaveURL("/login", { timeout: 10_000 });
  await expect(page.getByRole("heading", { name: "Sign in to QuillMere" })).toBeVisible();
  await page.goto("/account");
  await expect(page).toHaveURL("/login?redirect=%2Faccount");
});

test("a file that gets lost on the way takes nothing else down", async ({ page, backend }) => {
  await backend.signIn("free");
  for (const file of ["LearnPage", "Toaster"]) {
    const address = new RegExp(`/${file}[-.]`);
    await page.route(address, (route) => route.abort(), { times: 1 });
  }
  await page.goto("/");
  await page.getByRole("link", { name: "Learn", exact: true }).click();
  await expect(page.getByRole("heading", { name: "Choose a Vocabulary" })).toBeVisible();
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
