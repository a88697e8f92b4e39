import { BOTH_MOODS, expect, test } from "./support";

const CODE = "QM-FREE-CARD-2026-ABCD-EFGH-JKMN-PQRS";

test(
  "a typed code becomes a membership that shows everywhere",
  { tag: BOTH_MOODS },
  async ({ page, backend }) => {
    await backend.signIn("free");
    await page.goto("/account");
    const open = page.getByRole("button", { name: "Use a code" });
    const typed = page.getByLabel("Activation code");
    const problem = page.getByRole("alert");
    const check = page.getByRole("button", { name: "Check code" });

    // What comes late for a dialog that was closed must not activate the next code.
    await backend.fail({ name: "storeService.previewRedeemByCode", delayMs: 700 });
    // As some press everything; the second half lands on the backdrop.
    await open.dblclick({ delay: 60 });
    await typed.fill(` ${CODE} `);
    await typed.press("Enter");
    await page.keyboard.press("Escape");
    await open.click();
    await expect(typed).toHaveValue("");
    await typed.fill("QM-MISTYPED");
    await expect
      .poll(async () => (await backend.calls("storeService.previewRedeemByCode"))[0]?.status)
      .toBe(200);
    await check.click();
    await expect(problem).toHaveText(/could not be activated/);
    await expect(typed).toBeFocused();

    for (const [body, text] of [
      [{ ok: false, code: "activation_code_email_mismatch" }, /belongs to another email address/],
      [{ ok: false, code: "too_many_attempts" }, /Too many attempts/],
      [{ ok: true, result: { preview: null } }, /could not be activated/],
    ] as const) {
      await backend.fail({
        name: "storeService.previewRedeemByCode",
        status: body.ok ? 200 : 409,
        body,
      });
      await check.click();
      await expect(problem).toHaveText(text);
    }

    await typed.fill(CODE);
    await expect(problem).toHaveCount(0);
    await typed.press("Enter");
    await expect(page.getByText("Duration: 30 days")).toBeVisible();
    const activate = page.getByRole("button", { name: "Activate now" });
    await expect(activate).toBeFocused();

    for (const [body, text] of [
      [{}, /It may have been done all the same/],
      [{ code: "activation_code_email_mismatch" }, /belongs to another email address/],
    ] as const) {
      await backend.fail({ name: "storeService.redeemByCode", status: 500, body });
      await activate.click();
      await expect(problem).toHaveText(text);
      await expect(typed).toBeFocused();
    }

    // A lower subscription goes on beside the card: the backend wants to hear that this is known.
    await backend.fail({
      name: "storeService.redeemByCode",
      status: 200,
      body: { ok: true, result: { requires_confirmation: true, asset_id: "card_code" } },
    });
    await activate.click();
    await expect(page.getByText(/renews automatically/)).toBeVisible();
    await expect(typed).toBeDisabled();
    await backend.records("CardAsset", { id: "card_code" }, { owner_email: "free@example.com" });
    await activate.click();

    await expect(page.getByText("Membership activated")).toBeVisible();
    await expect(page.getByText("Source: Membership card")).toBeVisible();
    await expect(page.getByRole("dialog")).toHaveCount(0);
    const [confirmed] = await backend.calls("storeService.redeemMembershipCard");
    expect(confirmed?.payload).toMatchObject({ asset_id: "card_code", confirmed: true });

    // One period that runs already says no more than the membership itself.
    await expect(page.getByText("Membership periods")).toHaveCount(0);
    const own = { user_email: "free@example.com" };
    await backend.records("MembershipPeriod", own, { starts_at: "2090-01-02T12:00:00.000Z" });
    await page.reload();
    await expect(page.getByText("Upcoming")).toBeVisible();
    await expect(page.getByText(/^1\/2\/2090 – /)).toBeVisible();
  },
);

test("what becomes of a membership while the application is open counts on every page", async ({
  page,
  backend,
}) => {
  const advanced = page.getByRole("tab", { name: "Advanced Learning" });
  const offer = page.getByRole("dialog");
  const end = page.getByText(/^Valid until/);
  const onAnotherDevice = async (path: string, data: Record<string, string>) => {
    await backend.signIn("admin");
    await page.request.post(`/api/auth/admin/users/free%40example.com/${path}`, { data });
    await backend.signIn("free");
  };
  const comeBackLater = async (minutes: number) => {
    await page.clock.setSystemTime(Date.now() + minutes * 60_000);
    await page.evaluate(() => window.dispatchEvent(new Event("visibilitychange")));
  };
  const paid = { tier_code: "paid_member" };

  await backend.signIn("free");
  await page.goto("/words/word_light");
  await expect(async () => {
    await advanced.click();
    await expect(offer).toBeVisible({ timeout: 1000 });
  }).toPass();
  await page.keyboard.press("Escape");

  await onAnotherDevice("membership", { ...paid, duration_type: "month" });
  await page.getByRole("button", { name: /^(Account|林晓)$/ }).click();
  await page.getByRole("menuitem", { name: "Account" }).click();
  const firstEnd = await end.innerText();
  await onAnotherDevice("membership", { ...paid, duration_type: "year" });
  await comeBackLater(2);
  await expect(end).not.toHaveText(firstEnd);

  await page.goBack();
  await expect(async () => {
    await advanced.click();
    await expect(advanced).toHaveAttribute("aria-selected", "true", { timeout: 1000 });
  }).toPass();
  await onAnotherDevice("membership/cancel", { reason: "refunded" });
  await comeBackLater(4);
  await expect(async () => {
    await page.getByRole("tab", { name: "Discussion" }).click();
    await expect(offer).toBeVisible({ timeout: 1000 });
  }).toPass();
});

test("name and visibility are saved, each for itself", async ({ page, backend }) => {
  await backend.signIn("empty");
  const ended = { has_stripe_customer: true, subscription_status: "canceled" };
  await backend.fail({ name: "billing/status", status: 200, body: ended });
  await page.goto("/account");
  await expect(page.getByText("Status: canceled")).toBeVisible();
  await expect(page.getByRole("link", { name: "Upgrade or renew" })).toBeVisible();

  await backend.fail({ name: "emailVerificationService.resend", status: 429 });
  const resend = page.getByRole("button", { name: "Resend verification email" });
  await resend.click();
  await expect(page.getByText(/sent a moment ago/)).toBeVisible();
  await resend.click();
  await expect(page.getByText(/check your inbox/)).toBeVisible();
  expect(await backend.mail()).toHaveLength(1);

  const name = page.getByRole("textbox", { name: "Name" });
  await page.getByRole("button", { name: "Not set" }).click();
  await name.fill("Lin Xiao");
  await backend.fail({ name: "auth/me", status: 500, body: {} });
  await page.getByRole("button", { name: "Save" }).click();
  await expect(page.getByText(/^No answer has come/)).toBeVisible();
  await page.getByRole("button", { name: "Save" }).click();
  await expect(page.getByText("Saved", { exact: true })).toBeVisible();
  await expect(page.getByRole("button", { name: "Lin Xiao" }).last()).toBeVisible();

  await page.getByLabel("Current password").fill("half-typed");
  // The switch shows what is stored, also when the answer got lost.
  await backend.fail({ name: "auth/me", status: 502, applied: true });
  await page.getByRole("switch", { name: "My full name is shown" }).click();
  const visibility = page.getByRole("switch", { name: "My name is partly hidden" });
  await expect(visibility).not.toBeChecked();

  // Nobody is signed out because the record could not be read again.
  await page.route("**/api/auth/me", (route) =>
    route.request().method() === "GET" ? route.abort() : route.fallback(),
  );
  // By keyboard, where a second press soon after the first is meant.
  await visibility.press("Space");
  await expect(visibility).toBeDisabled();
  await expect(visibility).toBeEnabled();
  await expect(page.getByLabel("Current password")).toHaveValue("half-typed");
});

test("a new password signs out and says why", async ({ page, backend }) => {
  await backend.signIn("free");
  await page.goto("/account");
  const submit = page.getByRole("button", { name: "Change password" });
  const problem = page.getByRole("alert");
  await page.getByLabel("Current password").fill("wrong-pass");
  await page.getByLabel("New password", { exact: true }).fill("another-pass");
  await page.getByLabel("Confirm new password").fill("another-past");
  await submit.click();
  await expect(problem).toHaveText("The two new passwords don't match.");
  expect(await backend.calls("auth/me/password")).toHaveLength(0);
  await page.getByLabel("Confirm new password").fill("another-pass");
  await submit.click();
  await expect(problem).toHaveText("当前密码不正确");
  await page.getByLabel("Current password").fill("free-pass");
  await backend.fail({ name: "auth/me/password", status: 502, body: {} });
  await submit.click();
  await expect(problem).toHaveText(/It may have been done all the same/);
  await submit.click();
  await expect(page).toHaveURL("/login");
  await expect(page.getByText("Password changed. Please sign in with the new one.")).toBeVisible();
});

test("every card stands for itself, in any language", async ({ page, backend }) => {
  await backend.signIn("premium");
  for (const name of ["emailVerificationService", "storeService", "growthService"]) {
    await backend.fail({ name, times: -1 });
  }
  await backend.fail({ name: "local/voice/memory/personas", times: 2 });
  await page.goto("/account");
  await page.getByRole("radio", { name: "繁體中文" }).click();
  await expect(page.getByRole("heading", { name: "帳戶" })).toBeVisible();
  await page.getByRole("radio", { name: "繁體中文" }).click();
  await expect(page.getByRole("radio", { name: "繁體中文" })).toBeChecked();
  await page.getByRole("radio", { name: "深色" }).click();
  await expect(page.locator("html")).toHaveClass(/dark/);

  await page.getByRole("button", { name: "隐私与数据" }).click();
  await expect(page.getByText("加载失败，稍后再试")).toBeVisible();
  await page.getByRole("button", { name: "重試" }).click();
  const mia = page.getByRole("listitem").filter({ hasText: "Mia" });
  await mia.getByRole("button").click();
  await expect(page.getByText("TA 将忘记你们的过去，不可恢复。")).toBeVisible();
  await page.getByRole("button", { name: "重新认识" }).first().click();
  await expect(page.getByText("好了，你们将重新认识。")).toBeVisible();
  await expect(mia).toHaveCount(0);
  await expect(page.getByRole("listitem").filter({ hasText: "Grace" })).toBeVisible();

  await backend.fail({ name: "billing/portal-session", status: 200, body: { url: "/terms" } });
  await page.getByRole("button", { name: "管理訂閱" }).click();
  await expect(page).toHaveURL("/terms");
});
