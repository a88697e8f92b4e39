/*
 * Walks through the site's outward pages in a real browser: prices, features, legal texts, the
 * page's head, files served as they are, and the offer of the Android app. The tests share no
 * state of their own. Where one needs it, the backend fixture signs somebody in, makes a named
 * call fail, or sends a call beside the page as a second person would. What is saved through the
 * admin form is then looked for on the public pages. The closing group runs under a phone's user
 * agent and in one project alone.
 */
import { expect, test } from "./support";

const PHONE =
  "Mozilla/5.0 (Linux; Android 13; Pixel 7) AppleWebKit/537.36 Chrome/120 Mobile Safari/537.36";

test("a stranger goes from the home page to a plan @both-moods", async ({ page }) => {
  await page.goto("/");
  await expect(page.getByRole("heading", { level: 1 })).toHaveText("下载 QuillMere");
  await page.locator("#download").getByRole("link", { name: "会员价格" }).click();

  const table = page.getByRole("table");
  // A list given to toHaveText fixes both number and order, so there must be eight headers. The
  // last four may say anything, but /./ wants at least one character in each.
  await expect(table.getByRole("columnheader")).toHaveText([
    "Feature",
    "注册会员",
    "付费会员",
    "高级会员",
    /./,
    /./,
    /./,
    /./,
  ]);
  const advanced = table.getByRole("row", { name: /进阶学习内容/ });
  // Without exact, a longer text that holds 有, such as 没有, would be counted as well.
  await expect(advanced.getByText("有", { exact: true })).toHaveCount(2);
  await expect(page.getByRole("link", { name: "Sign up free" })).toBeVisible();

  await page.getByRole("link", { name: "购买高级版" }).click();
  // The address wanted before login travels along encoded: %2Fupgrade is /upgrade. The pattern has
  // no end mark, so further parameters may follow.
  await expect(page).toHaveURL(/\/login\?redirect=%2Fupgrade/);
});

test("prices stay when the comparison cannot be loaded, and it can be asked for again", async ({
  page,
  backend,
}) => {
  // Both failures have to be spent before Retry can succeed. The longer wait for the alert leaves
  // room for more than one request before the page gives up.
  await backend.fail({ name: "membershipCapabilityService.listPublicCapabilities", times: 2 });
  await page.goto("/membership-comparison");
  await expect(page.getByRole("alert")).toBeVisible({ timeout: 15_000 });
  // With the comparison missing, the membership columns go and the first header stays; the price
  // must not vanish with them.
  await expect(page.getByRole("columnheader")).toHaveText(["Feature"]);
  await expect(page.getByText("$99.99/年")).toBeVisible();
  await page.getByRole("button", { name: "Retry" }).click();
  await expect(page.getByRole("columnheader", { name: "高级会员" })).toBeVisible();
});

test("the features page opens at the section that its address names", async ({ page }) => {
  await page.goto("/");
  // The home page is opened first to give goBack somewhere to land. Had /welcome stayed in the
  // history beside /features, going back would lead to it and not to the home page.
  await page.goto("/welcome");
  await expect(page).toHaveURL(/\/features$/);
  await page.goBack();
  await expect(page).toHaveURL(/\/$/);

  await page.goto("/features#discussion");
  await expect(page.getByRole("heading", { name: "讨论 Discussion" })).toBeInViewport();
  await page.getByRole("link", { name: "复习", exact: true }).click();
  await expect(page.getByRole("heading", { name: "复习 Review" })).toBeInViewport();
});

test("the legal texts open at their top and lead to each other", async ({ page }) => {
  await page.goto("/terms/");
  // Playwright scrolls a link into view before it clicks, so a page that kept its scroll position
  // would open the next text partway down. That is why scrollY is read below.
  await page.getByRole("link", { name: "《隐私政策》" }).click();
  await expect(page.getByRole("heading", { level: 1 })).toHaveText("Privacy Policy");
  expect(await page.evaluate(() => window.scrollY)).toBe(0);
  // The numbers of sections are pinned for both texts, 13 here and 17 below, and change when a
  // section is added or removed.
  await expect(page.getByRole("heading", { level: 2 })).toHaveCount(13);
  await page.getByRole("link", { name: "《服务条款》" }).click();
  await expect(page.getByRole("heading", { level: 2 })).toHaveCount(17);
});

test("the page's head follows the path and what an administrator saves @both-moods", async ({
  page,
  backend,
}) => {
  const robots = page.locator("#quillmere-robots");
  const canonical = page.locator("#quillmere-canonical");

  await backend.signIn("admin");
  await page.goto("/admin/seo");
  await page.getByLabel("Home page title").fill("墨泉阁｜新的标题");
  await page.getByLabel("Canonical URL").fill("https://learn.example/start");
  await page.getByLabel("Preview image").fill("/preview.png");
  // By a colleague, meanwhile.
  const settings = { site_name: "Moquan", home_title: "墨泉阁" };
  // This lands after the form was filled but before it is saved, and touches one field the form
  // also changes and one it does not. The typed title has to win, while the colleague's site name
  // has to survive the save.
  await backend.ask("seoSettingsService", { action: "save", settings });
  await page.getByRole("button", { name: "Save" }).click();
  await expect(page.getByText("SEO settings saved")).toBeVisible();
  await expect(canonical).toHaveAttribute("href", "https://learn.example/admin/seo");
  await expect(page.locator("#quillmere-og-image")).toHaveAttribute("content", "/preview.png");
  await expect(page.locator("#quillmere-og-site-name")).toHaveAttribute("content", "Moquan");

  // Requests made through page.request share the page's cookies, so this ends the browser's own
  // session and the next visit is a stranger's.
  await page.request.post("/api/auth/logout");
  await page.goto("/");
  await expect(page).toHaveTitle("墨泉阁｜新的标题");
  await expect(canonical).toHaveAttribute("href", "https://learn.example/start");
  // The anchor matters: "noindex" also contains "index".
  await expect(robots).toHaveAttribute("content", /^index/);
  await page.getByRole("link", { name: "使用条款" }).click();
  await expect(page).toHaveTitle("Terms of Service | QuillMere");
  await expect(canonical).toHaveAttribute("href", "https://learn.example/terms");
});

test("addresses with two slashes neither break the page nor name another site", async ({
  page,
  backend,
  baseURL,
}) => {
  await backend.signIn("free");
  for (const path of ["//", "//evil.example/x"]) {
    // Given alone, "//evil.example/x" would be resolved as an address on the host evil.example.
    // With baseURL in front it stays a path on this site, and the canonical link must repeat it,
    // both slashes included, behind the site's own host.
    await page.goto(`${baseURL}${path}`);
    await expect(page.getByRole("main")).toBeVisible();
    await expect(page.locator("#quillmere-canonical")).toHaveAttribute(
      "href",
      `https://quillmere.example${path}`,
    );
  }
});

test("files for search engines, phones and browsers without scripts are served", async ({
  page,
  browser,
  baseURL,
}) => {
  const read = async (path: string) => (await page.request.get(path)).text();
  expect(await read("/robots.txt")).toContain("Sitemap: https://quillmere.example/sitemap.xml");
  expect(await read("/sitemap.xml")).toContain("<loc>https://quillmere.example/terms</loc>");
  // Neither address may be answered with 200, as would happen if the server fell back to a page
  // for paths it does not know. The second argument of expect names the path when the check fails.
  for (const path of ["/download/quillmere.apk", "/download/"]) {
    expect((await page.request.get(path)).status(), path).not.toBe(200);
  }

  // Scripts can be switched off for a whole context only, hence a second one beside the page's;
  // the test closes it itself at the end.
  const plain = await browser.newContext({ javaScriptEnabled: false, baseURL });
  const landing = await plain.newPage();
  await landing.setViewportSize({ width: 1280, height: 900 });
  await landing.goto("/landing/");
  await expect(landing).toHaveTitle("QuillMere 墨泉阁");
  const code = landing.getByRole("img", { name: "Android 下载二维码" });
  // Waits until the image has finished loading, so that its box is not measured too early.
  await expect(code).toHaveJSProperty("complete", true);
  expect((await code.boundingBox())?.width).toBe(136);
  await expect(landing.getByRole("link", { name: "注册会员" })).toHaveAttribute(
    "href",
    "/register",
  );
  await plain.close();
});

test.describe("on an Android phone", () => {
  test.use({ userAgent: PHONE });
  // The condition is looked at for each test of the group, so projects with another name skip
  // both.
  test.skip(() => test.info().project.name !== "phone");

  test("the app is offered above all else that stands at the lower edge, until it is declined", async ({
    page,
    backend,
  }) => {
    await backend.signIn("demo");
    await page.goto("/review");
    const offer = page.getByRole("complementary", { name: "Get the QuillMere app" });
    const notNow = offer.getByRole("button", { name: "Not now" });
    await expect(notNow).toBeVisible();
    // It slides in first.
    await expect(offer).not.toHaveAttribute("inert");

    // Listed from top to bottom as they must stand on the screen; the loop below depends on this
    // order. They are measured after the offer has lost its inert attribute, since a box taken
    // during the slide would give a passing position.
    const edges = await Promise.all(
      [
        page.getByRole("button", { name: "Easy" }),
        offer.locator("> div"),
        page.getByRole("complementary", { name: "Demo" }).locator("> div"),
        page.getByRole("navigation").last(),
      ].map((part) => part.boundingBox()),
    );
    // Cutting off the first box shifts the count by one, so edges[place] is the part just above:
    // place 0 compares the bottom of "Easy" with the top of the offer. Touching is allowed,
    // overlapping is not.
    for (const [place, below] of edges.slice(1).entries()) {
      const above = edges[place];
      expect((above?.y ?? 0) + (above?.height ?? 0)).toBeLessThanOrEqual(below?.y ?? 0);
    }

    await notNow.click();
    await expect(offer).toBeHidden();
    await page.reload();
    await expect(page.getByRole("button", { name: "Easy" })).toBeVisible();
    // A check for something hidden passes at once, even if the offer were still to come. The fixed
    // wait gives it time to appear wrongly after the reload.
    await page.waitForTimeout(2300);
    await expect(offer).toBeHidden();
  });

  test("the download page offers both ways, the release's first one first", async ({
    page,
    context,
  }) => {
    // Reading the clipboard back at the end needs this permission, which is granted before the
    // page opens.
    await context.grantPermissions(["clipboard-read", "clipboard-write"]);
    // Gives 64 characters, the length of a SHA-256 sum written in hex.
    const sha256 = "AB".repeat(32);
    // Has to be in place before the page is opened, or the first request would pass it by.
    await page.route("**/api/app-distribution", (route) =>
      route.fulfill({
        json: {
          ok: true,
          version: "1.4.0",
          version_code: 14,
          released_at: "2026-08-01",
          apk: { url: "/download/quillmere.apk", size_bytes: 5_809_134, sha256 },
          google_play_url: "https://play.example/quillmere",
          primary_channel: "google_play",
        },
      }),
    );
    await page.goto("/download/android");
    // The size is counted in units of 1024 × 1024 bytes: 5,809,134 / 1,048,576 is 5.54, shown as
    // 5.5. Counted in millions it would read 5.8.
    await expect(page.getByText("Version: 1.4.0 · 5.5 MB")).toBeVisible();
    // The order is part of the check: Google Play leads because primary_channel names it, though
    // the APK comes first in the answer.
    await expect(page.getByRole("main").getByRole("link")).toHaveText([
      "Open in Google Play",
      "Download the APK",
      "Back to the home page",
    ]);
    await page.getByRole("button", { name: "Copy" }).click();
    await expect(page.getByText("Checksum copied")).toBeVisible();
    expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(sha256);
  });
});
