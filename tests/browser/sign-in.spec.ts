import { BOTH_MOODS, expect, test } from "./support";

test("signing in leads to the page that was asked for", async ({ page, backend }) => {
  await page.goto("/words?q=light");
  await expect(page).toHaveURL("/login?redirect=%2Fwords%3Fq%3Dlight");
  await page.getByRole("link", { name: "Sign up" }).click();
  await expect(page).toHaveURL("/register?redirect=%2Fwords%3Fq%3Dlight");
  await page.getByRole("link", { name: "Sign in" }).click();

  const password = page.getByLabel("Password");
  await page.getByLabel("Email").fill("free@example.com");
  await password.press("Enter");
  await password.fill("wrong-pass");
  await password.press("Enter");
  await expect(page.getByRole("alert")).toHaveText("Incorrect email or password.");

  await backend.fail({ name: "auth/login", body: { error: "database_down" } });
  await password.fill("free-pass");
  await page.getByRole("button", { name: "Sign in" }).click();
  await expect(page.getByRole("alert")).toHaveText("Login failed, please try again later.");
  // Who has just signed in stays so when the check after it is lost.
  await page.route("**/api/auth/me", (route) => route.abort());
  await page.getByRole("button", { name: "Sign in" }).click();
  await expect(page).toHaveURL("/words?q=light");
  await page.unroute("**/api/auth/me");
  expect(await backend.calls("auth/login")).toHaveLength(3);

  await page.goto("/login?redirect=%2F%5Cevil.example");
  await expect(page).toHaveURL("/");
});

test("who goes on to another page while he is being signed in stays there", async ({
  page,
  backend,
}) => {
  await page.goto("/login");
  await backend.fail({ name: "auth/login", delayMs: 1000 });
  await page.getByLabel("Email").fill("free@example.com");
  await page.getByLabel("Password").fill("free-pass");
  await page.getByLabel("Password").press("Enter");
  await page.getByRole("link", { name: "会员价格" }).first().click();
  await expect(page.getByRole("link", { name: "Upgrade" })).toBeVisible();
  await expect(page).toHaveURL("/membership-comparison");
});

test("a session that ends at work is told once, and takes nothing away", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await page.goto("/words/word_light");
  await page.getByRole("tab", { name: "Discussion" }).click();
  const post = page.getByPlaceholder(/light/);
  await post.fill("Half a thought");
  await page.context().clearCookies({ name: "quillmere_session" });
  await page.getByRole("button", { name: "Post", exact: true }).click();
  const notice = page.getByText("Your session has expired — please log in again and retry.");
  await expect(notice).toBeVisible();
  await expect(post).toHaveValue("Half a thought");

  await page.getByRole("link", { name: "Learn", exact: true }).click();
  await expect(page.getByText("Failed to load. Please try again.").first()).toBeVisible();
  await expect(notice).toHaveCount(1);
  await page.getByRole("button", { name: "Sign in" }).click();
  await expect(page).toHaveURL("/login?redirect=%2Flearn");
  await expect(page.getByRole("heading", { name: "Sign in to QuillMere" })).toBeVisible();
  await expect(notice).toHaveCount(0);
});

test("saving the profile leaves the other tabs their session", async ({ page, backend }) => {
  await backend.signIn("paid");
  await page.goto("/words/word_light");
  const other = await page.context().newPage();
  await other.goto("/account");
  await other.getByRole("button", { name: /^Name / }).click();
  const isAsked = other.waitForRequest(
    (request) => request.url().endsWith("/api/auth/me") && request.method() === "GET",
  );
  await other.route("**/api/auth/me", (route) =>
    // Who is signed in stays without an answer.
    route.request().method() === "GET" ? undefined : route.continue(),
  );
  await other.getByRole("textbox", { name: "Name" }).fill("New Name");
  await other.getByRole("button", { name: "Save", exact: true }).click();
  await isAsked;

  await page.getByRole("tab", { name: "Discussion" }).click();
  await expect(page.getByPlaceholder(/light/)).toBeVisible();
  await expect(page.getByText("Your session has expired")).toHaveCount(0);
});

test("a sign-out takes the account's pages out of the other tabs", async ({ page, backend }) => {
  await backend.signIn("paid");
  await page.goto("/my-cards");
  await expect(page.getByRole("button", { name: "Show code" })).toBeVisible();
  const other = await page.context().newPage();
  await other.goto("/");
  await other.getByRole("button", { name: /^(Account|陈一诺)$/ }).click();
  await other.getByRole("menuitem", { name: "Logout" }).click();
  await expect(page).toHaveURL("/login?redirect=%2Fmy-cards");
});

test("opened without a real network, the application goes on when there is one", async ({
  page,
  backend,
}) => {
  await backend.signIn("free");
  // What the sign-in page of a hotel's network answers to everything.
  await page.route("**/api/**", (route) =>
    route.fulfill({ contentType: "text/html", body: "<h1>Welcome</h1>" }),
  );
  await page.goto("/words?q=light");
  await expect(page).toHaveURL("/login?redirect=%2Fwords%3Fq%3Dlight");
  await page.unroute("**/api/**");
  await page.evaluate(() => window.dispatchEvent(new Event("online")));
  await expect(page).toHaveURL("/words?q=light");
});

test("an invitation becomes a verified account", { tag: BOTH_MOODS }, async ({ page, backend }) => {
  const stored = () => page.evaluate(() => localStorage.getItem("quillmere:referralAttribution"));
  await page.goto("/login");
  await page.evaluate(() => {
    const attribution = { ref: "QMFREE", challengeSetToken: "set-1", capturedAt: Date.now() };
    localStorage.setItem("quillmere:referralAttribution", JSON.stringify(attribution));
  });
  await page.goto("/register?ref=%20QMPAID%20&redirect=%2Fstore");
  await page.getByRole("link", { name: "Sign in" }).click();
  await page.getByRole("link", { name: "Sign up" }).click();
  await expect(page.getByText(/Invited by .+ · QMPAID/)).toBeVisible();

  const submit = page.getByRole("button", { name: "Create account" });
  const problem = page.getByRole("alert");
  await page.getByLabel("Email").fill("paid@example.com");
  await page.getByLabel("Password", { exact: true }).fill("seven-7");
  await submit.click();
  await expect(problem).toHaveText("Password must be at least 8 characters.");
  await page.getByLabel("Password", { exact: true }).fill("eight-88");
  await submit.click();
  await expect(problem).toHaveText("The two passwords don't match.");
  await page.getByLabel("Confirm password").fill("eight-88");
  await submit.click();
  await expect(problem).toHaveText("This email is already registered.");
  expect(await stored()).not.toBeNull();

  await page.getByLabel("Email").fill("new@example.com");
  await submit.click();
  await expect(page).toHaveURL("/store");
  expect(await stored()).toBeNull();
  const [refused, accepted] = await backend.calls("auth/register");
  expect(refused?.status).toBe(409);
  expect(accepted?.payload).toMatchObject({ invite_code: "QMPAID", challenge_set_token: "set-1" });

  const [mail] = await backend.mail();
  await page.goto(mail?.link ?? "");
  await expect(page.getByText("Your email has been verified.")).toBeVisible();
  expect(await backend.calls("emailVerificationService")).toHaveLength(1);
  await page.reload();
  await expect(page.getByRole("alert")).toHaveText("This verification link has already been used.");
});

test("language and appearance change at once and outlast a reload", async ({ page }) => {
  await page.goto("/login");
  await page.getByRole("button", { name: "Switch language" }).click();
  await page.getByRole("menuitemradio", { name: "繁體中文" }).click();
  await expect(page.getByRole("heading", { name: "登入 QuillMere" })).toBeVisible();
  await expect(page.getByLabel("密碼")).toBeVisible();
  await expect(page.locator("html")).toHaveAttribute("lang", "zh-TW");

  await page.getByRole("button", { name: "切換外觀" }).click();
  await page.getByRole("menuitemradio", { name: "深色" }).click();
  await expect(page.locator("html")).toHaveClass(/dark/);

  // Without the application's own files only the page itself can set the appearance.
  await page.route(/\/(assets|src)\/.*\.(js|tsx)/, (route) => route.abort());
  await page.reload();
  await expect(page.locator("html")).toHaveClass(/dark/);
  await expect(page.locator("#root")).toBeEmpty();
  await page.unroute(/\/(assets|src)\/.*\.(js|tsx)/);
  await page.reload();
  await expect(page.getByRole("heading", { name: "登入 QuillMere" })).toBeVisible();
});

test("a language chosen in another tab takes away nothing that is typed, and leaves no old names", async ({
  page,
  backend,
}) => {
  await backend.signIn("paid");
  await page.goto("/words/word_light");
  await page.getByRole("tab", { name: "Discussion" }).click();
  await page.getByPlaceholder(/light/).fill("Half a thought");
  const other = await page.context().newPage();
  await other.goto("/");
  await expect(other.getByText(/^Study points/)).toBeVisible();
  const choose = (locale: string) =>
    other.evaluate((choice) => localStorage.setItem("quillmere:locale", choice), locale);
  await choose("zh-TW");
  await expect(page.getByRole("tab", { name: "討論區" })).toBeVisible();
  await expect(page.getByPlaceholder(/light/)).toHaveValue("Half a thought");

  await page.getByRole("link", { name: "首頁" }).click();
  await expect(page.getByText(/^學習積分/)).toBeVisible();
  await choose("zh-CN");
  await expect(page.getByText(/^学习积分/)).toBeVisible();
});

test("site settings that arrive late leave a private page its own head", async ({ page }) => {
  await page.route("**/seo-config.js", async (route) => {
    await page.getByRole("heading", { name: "Sign in to QuillMere" }).waitFor();
    await route.fulfill({
      contentType: "text/javascript",
      body: 'window.__QUILLMERE_SEO__ = { home_title: "Served title", site_name: "Served" }; __APPLY_QUILLMERE_SEO__();',
    });
  });
  await page.goto("/login");
  await expect(page.locator("#quillmere-og-site-name")).toHaveAttribute("content", "Served");
  await expect(page).toHaveTitle("Login | QuillMere");
  await expect(page.locator("#quillmere-robots")).toHaveAttribute("content", "noindex,nofollow");
});

test("a demo session leads to registration, signed out", async ({ page, backend }) => {
  await backend.signIn("demo");
  await page.goto("/store");
  await page.getByRole("link", { name: "Sign up free" }).click();
  await expect(page).toHaveURL("/register");
  await expect(page.getByRole("heading", { name: "Create your QuillMere account" })).toBeVisible();
});
