/*
 * Checks the admin pages for point types, reward rules, shop and operating settings, referrals and
 * single users' balances, signed in as an administrator. Inputs are typed with stray spaces, wrong
 * formats or double clicks, and the tests compare what the page shows with what was sent to the
 * backend. The lists of recorded payloads are compared whole, so they also prove that refused
 * inputs were never sent and that nothing was booked twice.
 */
import { BOTH_MOODS, expect, test } from "./support";

test.beforeEach(async ({ backend }) => {
  await backend.signIn("admin");
});

test("a cell saves its one field when it is left, and takes back what cannot be saved", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/point-types");
  const limit = page.getByLabel("每日上限：study");
  await limit.fill(" 50 ");
  await limit.press("Enter");
  await expect(limit).toHaveValue("50");
  // JavaScript's Number() would read this as 16, so a plain conversion is not enough to refuse it.
  await limit.fill("0x10");
  await limit.blur();
  await expect(page.getByText("请输入数字，或留空")).toBeVisible();
  await expect(limit).toHaveValue("50");
  await limit.fill("");
  await limit.blur();
  // Waits until the cell can be used again after its save, so that the failure registered next is
  // met by the change of the name and not by this one.
  await expect(limit).toBeEnabled();

  await backend.fail({
    name: "adminPointsService.updatePointType",
    status: 400,
    body: { ok: false, error: "invalid", message: "名称不能为空" },
  });
  const name = page.getByLabel("名称：study");
  // An input method's own Enter only takes the proposed characters.
  await name.fill("xuexi");
  // An ordinary Enter saves the cell, as with the limit above. This one must leave the focus where
  // it is.
  await name.dispatchEvent("keydown", { key: "Enter", isComposing: true });
  await expect(name).toBeFocused();
  await name.fill("");
  await name.blur();
  await expect(page.getByText("名称不能为空")).toBeVisible();
  // The refused name is replaced by the stored one.
  await expect(name).toHaveValue("学习积分");

  const saved = await backend.calls("adminPointsService.updatePointType");
  // Only the one changed field goes out with the type's code; action is taken off before
  // comparing. An emptied cell is sent as null. Neither "0x10" nor "xuexi" appears, since the
  // first was refused on the page and the second never left its cell.
  expect(saved.map(({ payload: { action: _action, ...change } }) => change)).toEqual([
    { type_code: "study", daily_earn_limit: 50 },
    { type_code: "study", daily_earn_limit: null },
    { type_code: "study", type_name: null },
  ]);
});

test("a new rule never gets “no limit” out of a typing mistake", async ({ page, backend }) => {
  await page.goto("/admin/point-rules");
  await page.getByRole("button", { name: "新建规则" }).click();
  await page.getByLabel("规则编码").fill("spring");
  await page.getByLabel("积分类型").selectOption("event");
  await page.getByLabel("奖励数量").fill(" 12.5 ");
  // Not a number as a whole. Treating it as empty would send null, which means no limit, and so
  // the form has to stop instead.
  await page.getByLabel("单日次数上限").fill("3次");
  const create = page.getByRole("button", { name: "创建", exact: true });
  await create.click();
  await expect(page.getByText("请输入数字", { exact: true })).toBeVisible();
  await page.getByLabel("单日次数上限").fill("3");
  await create.dblclick();
  await expect(page.getByText("奖励规则已创建")).toBeVisible();
  await expect(page.getByRole("row", { name: /spring/ })).toBeVisible();
  const [created, ...others] = await backend.calls("adminPointsService.createRewardRule");
  // The double click has created one rule, and the attempt with the mistyped limit was not sent.
  expect(others).toEqual([]);
  // The amount travels as trimmed text, the limit as a number, and the field left empty as null.
  expect(created?.payload).toMatchObject({
    amount: "12.5",
    daily_limit: 3,
    observation_days: null,
  });
});

const both = { tag: BOTH_MOODS };

test("switches, settings and referrals show what the backend then says", both, async ({ page }) => {
  await page.goto("/admin/points");
  await page.getByRole("button", { name: /积分商城/ }).click();
  await expect(page.getByText("积分商城（Phase 4）：已停用")).toBeVisible();
  await page.getByRole("button", { name: "余额对账" }).click();
  await expect(page.getByRole("alert")).toContainText("free@example.com / study：可用 缓存 10");

  await page.goto("/admin/ops-settings");
  const hours = page.getByLabel("领取链接有效期（小时）");
  // Zero is a number but not a positive one, so it is refused and the 72 comes back.
  await hours.fill("0");
  await hours.blur();
  await expect(page.getByText("请输入正数")).toBeVisible();
  await expect(hours).toHaveValue("72");
  await hours.fill("48");
  await hours.blur();
  await expect(page.getByRole("row", { name: /领取链接/ })).toContainText("已修改");

  await page.goto("/admin/growth");
  const referral = page.getByRole("row", { name: /friend1/ });
  // Registered before the click, because the browser's prompt holds up the page until it is
  // answered, and Playwright dismisses a dialog that nobody listens for.
  page.once("dialog", (dialog) => void dialog.accept("  同一设备 "));
  await referral.getByRole("button", { name: "拒绝" }).click();
  await expect(referral).toContainText("rejected");
  // A referral that has been decided offers no further action.
  await expect(referral.getByRole("button")).toBeHidden();
});

test("points given and taken show all over the page", both, async ({ page, backend }) => {
  await page.goto("/admin/user-points");
  await page.getByLabel("用户邮箱").fill("  Free@Example.com ");
  await page.getByLabel("用户邮箱").press("Enter");
  const balance = page.getByRole("listitem").filter({ hasText: "学习积分（study）" });
  await expect(balance).toContainText("0");
  const book = page.getByRole("button", { name: "入账" });
  await page.getByLabel("积分类型").selectOption("study");
  await page.getByLabel("数量").fill("250");
  // An amount alone is not enough; the reason is required before anything can be booked.
  await expect(book).toBeDisabled();
  await page.getByLabel("原因（必填）").fill("补发活动奖励");
  await book.dblclick();
  // 250 and not 500: the second click has not booked again.
  await expect(balance).toContainText("250");
  await page.getByLabel("方向").selectOption("debit");
  await page.getByLabel("数量").fill("50");
  await page.getByLabel("原因（必填）").fill("多发了");
  await book.click();
  // 250 less the 50 just taken.
  await expect(balance).toContainText("200");
  await expect(
    page.getByRole("row", { name: /扣除.*50.*多发了.*admin@example.com/ }),
  ).toBeVisible();
  const sent = await backend.calls("adminPointsService.adjustUserPoints");
  // The address is sent trimmed and in lower case. The amount is positive for the deduction too,
  // so the sign is not what tells the two bookings apart.
  expect(sent.map(({ payload }) => [payload.user_email, payload.amount])).toEqual([
    ["free@example.com", "250"],
    ["free@example.com", "50"],
  ]);

  // Opens the usage step by step, from the total to a group of two entries and then to the entries
  // themselves.
  await page.getByRole("button", { name: /消耗 12 点/ }).click();
  await page.getByRole("button", { name: /09:30:00 UTC/ }).click();
  await expect(page.getByText("共 2 笔")).toBeVisible();
  await page.getByRole("row", { name: /共 2 笔/ }).click();
  await expect(page.getByText("tts_synthesis")).toHaveCount(2);
});

test("points on their way to one user are not booked again for the next", async ({
  page,
  backend,
}) => {
  // Keeps the first booking on its way while the next user is looked up.
  await backend.fail({ name: "adminPointsService.adjustUserPoints", delayMs: 1500 });
  await page.goto("/admin/user-points");
  const user = page.getByLabel("用户邮箱");
  await user.fill("free@example.com");
  await user.press("Enter");
  await page.getByLabel("积分类型").selectOption("study");
  await page.getByLabel("数量").fill("250");
  await page.getByLabel("原因（必填）").fill("补发活动奖励");
  const book = page.getByRole("button", { name: "入账" });
  await book.click();
  await user.fill("paid@example.com");
  await user.press("Enter");
  await expect(page.getByText("余额（实时按批次计算）")).toBeVisible();
  // The form still belongs to the booking under way, although another user is already shown.
  await expect(book).toBeDisabled();
  await expect(page.getByText("调整已入账")).toBeVisible();
  // Cleared once the booking is through, so the 250 cannot be sent to the second user by another
  // click.
  await expect(page.getByLabel("数量")).toHaveValue("");

  // Typed, but not looked up.
  await user.fill("Premium@example.com");
  await page.getByLabel("数量").fill("9");
  await page.getByLabel("原因（必填）").fill("补发活动奖励");
  // The address in the box differs from the user last looked up, so the page asks for the lookup
  // first and books nothing.
  await book.click();
  await expect(page.getByText("请先查询 premium@example.com")).toBeVisible();
  await user.press("Enter");
  await expect(page.getByText("premium@example.com", { exact: true })).toBeVisible();
  await book.click();
  await expect(page.getByRole("row", { name: /增加.*9.*补发活动奖励/ })).toBeVisible();
  const sent = await backend.calls("adminPointsService.adjustUserPoints");
  expect(sent.map(({ payload }) => payload.user_email)).toEqual([
    "free@example.com",
    "premium@example.com",
  ]);
});
