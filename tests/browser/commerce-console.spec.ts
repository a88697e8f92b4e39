import { expect, test } from "./support";

test.beforeEach(async ({ backend }) => {
  await backend.signIn("admin");
});

test("a product of the card processor is imported, listed and then offered to learners", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/stripe-products");
  const old = page.getByRole("row", { name: /旧版会员/ });
  await expect(old).toContainText("已停用");
  await expect(old.getByRole("button", { name: "下架" })).toBeDisabled();

  const id = page.getByLabel("Stripe Product ID");
  await id.fill("prod_missing");
  await id.press("Enter");
  await expect(page.getByText("Stripe 中没有商品 prod_missing")).toBeVisible();
  await expect(id).toHaveValue("prod_missing");
  await id.fill(" prod_premium_monthly ");
  await page.getByRole("button", { name: "添加商品" }).dblclick();
  const product = page.getByRole("row", { name: /高级版月付/ });
  await expect(product).toContainText("每 month");
  await product.getByRole("button", { name: "上架" }).click();
  await expect(product).toContainText("已上架");
  expect(await backend.calls("billing/admin/products")).toHaveLength(7);

  await backend.signIn("free");
  await page.goto("/upgrade");
  await expect(page.getByText("高级版月付")).toBeVisible();
});

test("what a top-up credits is a true amount of dollars", async ({ page, backend }) => {
  await page.goto("/admin/reseller-topups");
  const credit = page.getByLabel("到账金额：充值小包");
  const save = page.getByRole("row", { name: /充值小包/ }).getByRole("button", { name: "保存" });
  for (const typed of ["", "-1"]) {
    await credit.fill(typed);
    await save.click();
    await expect(page.getByText("到账金额必须是非负美元金额").last()).toBeVisible();
  }
  await credit.fill("21.995");
  await credit.press("Enter");
  await expect(page.getByText("当前到账 US$22.00")).toBeVisible();
  await expect(credit).toHaveValue("22.00");
  await expect(credit).toBeFocused();
  const changes = await backend.calls("adminResellerTopUpService.updateProduct");
  expect(changes.map(({ payload }) => payload.credit_cents)).toEqual([2200]);
});

test("a card product is created once, though its answer was lost and its price refused", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/store");
  await page.getByRole("button", { name: "新建商品" }).click();
  await page.getByLabel("商品编码（snake_case）").fill("spring_card");
  await page.getByLabel("商品名称", { exact: true }).fill("春季月卡");
  await page.getByLabel("积分价格").fill("十");
  const create = page.getByRole("button", { name: "创建", exact: true });
  const service = "adminEntitlementsService";
  await backend.fail({ name: `${service}.createProduct`, status: 500, applied: true });
  await create.click();
  await expect(page.getByText("Simulated failure")).toBeVisible();
  await create.click();
  await expect(page.getByText("积分价格必须是正整数")).toBeVisible();
  await page.getByLabel("积分价格").fill("1200");
  // What exists has no such limit, and must not pass for a card that has.
  await page.getByLabel("总库存（空=不限）").fill("5");
  await create.click();
  await expect(page.getByText("商品编码已存在")).toBeVisible();
  await page.getByLabel("总库存（空=不限）").fill("");
  await create.click();
  const row = page.getByRole("row", { name: /spring_card/ });
  await expect(row).toContainText("1,200 study");
  const created = await backend.calls(`${service}.createProduct`);
  expect(created.map(({ status }) => status)).toEqual([500, 409]);

  // A year cannot be bound to a card for a month.
  await row.getByRole("combobox").selectOption("premium_365");
  await expect(page.getByText("Stripe 商品时长与卡券类型不一致")).toBeVisible();
  expect(await backend.calls(`${service}.updateProduct`)).toHaveLength(0);
});

test("the gift for new members is not saved over before it has been read", async ({
  page,
  backend,
}) => {
  const service = "adminEntitlementsService";
  await backend.ask(service, {
    action: "updateRegistrationGiftSettings",
    enabled: true,
    product_code: "month_card",
  });
  await backend.fail({ name: `${service}.listRegistrationGiftSettings`, status: 400 });
  // A gift without a card costs its own cells and nothing else.
  const gifts = [{ id: "g", status: "pending", gifter_email: "aunt@example.com", asset_id: null }];
  await backend.fail({
    name: `${service}.listGifts`,
    status: 200,
    body: { ok: true, data: { gifts } },
  });
  await page.goto("/admin/store");
  await expect(page.getByRole("row", { name: /aunt@example.com/ })).toBeVisible();
  const save = page.getByRole("button", { name: "保存设置" });
  await expect(save).toBeDisabled();
  await page.getByRole("button", { name: "Retry" }).click();
  await expect(page.getByRole("button", { name: "已开启" })).toBeVisible();
  await expect(save).toBeEnabled();
});

test("a card is frozen only with a reason, and then freed", async ({ page, backend }) => {
  await page.goto("/admin/store");
  const card = page.getByRole("row", { name: /QM-FREE/ });
  const answers = ["", "多次退款"];
  page.on("dialog", (dialog) => void dialog.accept(answers.shift()));
  await card.getByRole("button", { name: "冻结" }).click();
  await card.getByRole("button", { name: "冻结" }).click();
  await expect(card).toContainText("frozen");
  const [freeze, ...more] = await backend.calls("adminEntitlementsService.freezeAsset");
  expect(freeze?.payload).toMatchObject({ reason: "多次退款" });
  expect(more).toEqual([]);
  await page.getByRole("combobox", { name: "卡券资产" }).selectOption("frozen");
  const frozen = page.getByRole("button", { name: "解冻" });
  await expect(frozen).toHaveCount(3);
  await frozen.first().dblclick({ delay: 100 });
  await expect(frozen).toHaveCount(2);
  await expect(page.getByText("操作完成")).toHaveCount(2);
});

test("of hundreds of cards each can be reached", async ({ page, backend }) => {
  const assets = Array.from({ length: 300 }, (_, index) => ({
    id: `c${index}`,
    code_prefix: index,
  }));
  await backend.fail({
    name: "adminEntitlementsService.listAssets",
    status: 200,
    body: { ok: true, data: { assets } },
  });
  await page.goto("/admin/store");
  await page.getByRole("cell", { name: "3", exact: true }).hover();
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    await expect(page.getByRole("cell", { name: "40", exact: true })).toBeVisible({ timeout: 50 });
  }).toPass({ intervals: [50] });
});

test("a reseller gets a level, a price, an end and money that is booked once", async ({
  page,
  backend,
}) => {
  await page.goto("/admin/resellers");
  await page.getByRole("button", { name: "设为代理" }).click();
  await page.getByLabel("用户邮箱").fill(" free@example.com ");
  await page.getByLabel("展示名称").fill("新书店");
  await page.getByRole("button", { name: "确认设为代理" }).click();
  const shop = page.getByRole("row", { name: /新书店/ });
  const confirm = page.getByRole("button", { name: "确认充值" });
  const fillIn = async () => {
    await shop.getByRole("button", { name: "充值" }).click();
    await page.getByLabel("充值金额（美元）").fill("25.5");
  };
  await fillIn();
  await confirm.click();
  await expect(page.getByText("充值需要备注（例如线下转账凭证号）")).toBeVisible();
  await page.getByLabel(/^备注（必填/).fill("T-1");
  // The money arrives, the answer does not.
  await backend.fail({ name: "adminResellerService.topUpBalance", status: 500, applied: true });
  await confirm.click();
  await expect(confirm).toBeEnabled();
  await page.keyboard.press("Escape");
  await fillIn();
  await page.getByLabel(/^备注（必填/).fill("T-1");
  await confirm.click();
  await expect(confirm).toBeHidden();
  await expect(shop).toContainText("US$25.50");

  // A colleague has sent money since the list was read.
  const more = { user_email: "free@example.com", amount_cents: 1000, note: "T-2" };
  await backend.ask("adminResellerService", { action: "topUpBalance", ...more });
  await shop.getByRole("button", { name: "充值" }).click();
  await expect(page.getByText("当前余额：US$35.50")).toBeVisible();
  await page.keyboard.press("Escape");

  const end = shop.getByLabel(/^有效期至/);
  await end.fill("2030-05-01");
  await end.blur();
  await expect(page.getByText("有效期至 2030-05-01")).toBeVisible();
  // A year that was not typed to its end.
  await end.fill("0203-05-01");
  await end.blur();
  await expect(end).toHaveValue("2030-05-01");
  await end.focus();
  await shop.getByRole("button", { name: "清除" }).click();
  await expect(page.getByText("已取消有效期限制")).toBeVisible();
  expect(
    (await backend.calls("adminResellerService.setExpiry")).map(
      ({ payload }) => payload.expires_at,
    ),
  ).toEqual(["2030-05-01", null]);
  // Passed through without an entry, the field follows what a colleague stores.
  await end.focus();
  await end.blur();
  const limit = { user_email: "free@example.com", expires_at: "2031-06-01" };
  await backend.ask("adminResellerService", { action: "setExpiry", ...limit });
  await shop.getByRole("button", { name: "流水" }).click();
  await page.keyboard.press("Escape");
  await expect(end).toHaveValue("2031-06-01");

  await page.getByRole("row", { name: /^gold/ }).getByRole("button", { name: "配置商品" }).click();
  const price = page.getByLabel("代理价：month_card");
  await price.fill("");
  const product = page.getByRole("row", { name: /month_card/ });
  await product.getByRole("button", { name: "保存" }).click();
  await expect(page.getByText("请输入代理价（美元）")).toBeVisible();
  await product.getByRole("switch").click();
  await product.getByRole("button", { name: "保存" }).click();
  await expect(page.getByText("已保存")).toBeVisible();
  const [change] = await backend.calls("adminResellerService.setLevelProduct");
  expect(change?.payload).toMatchObject({ is_purchasable: false, price_cents: null });
});

test("a payment provider keeps its secret until a new one is typed", async ({ page, backend }) => {
  await page.goto("/admin/payment-providers");
  await page.getByRole("button", { name: "编辑" }).click();
  await page.getByLabel("Replace Secret API Key").click();
  await page.getByRole("button", { name: "保存" }).click();
  await expect(page.getByText("Payment Provider 已保存")).toBeVisible();
  await expect(page.getByText("sk_test_••••4242")).toBeVisible();
  const [save] = await backend.calls("adminPaymentProviderService.updateProvider");
  expect(Object.keys(save?.payload ?? {})).not.toContain("replace_secret");

  await page.getByRole("button", { name: "Add webhook endpoint" }).click();
  const add = page.getByRole("button", { name: "保存 Webhook" });
  await expect(add).toBeDisabled();
  await page.getByLabel("Signing Secret").fill("whsec_new_9876");
  await add.click();
  await expect(page.getByText("••••9876")).toBeVisible();
});

test("an open editor does not take the default back from another provider", async ({
  page,
  backend,
}) => {
  const service = "adminPaymentProviderService";
  await backend.ask(service, { action: "createProvider", display_name: "Second" });
  await page.goto("/admin/payment-providers");
  await page.getByRole("button", { name: "编辑" }).first().click();
  await page.getByRole("button", { name: "设为默认" }).click();
  await expect(page.getByText("默认 Provider 已更新")).toBeVisible();
  const name = page.getByLabel("Display Name");
  await name.fill("Renamed");
  await backend.fail({ name: `${service}.updateProvider`, delayMs: 400 });
  await page.getByRole("button", { name: "保存" }).click();
  // The editor closes with what was sent.
  await expect(name).toBeDisabled();
  await expect(page.getByText("Payment Provider 已保存")).toBeVisible();
  const [save] = await backend.calls(`${service}.updateProvider`);
  expect(save?.payload).toMatchObject({ display_name: "Renamed", is_default: false });

  // Nor back from one that a colleague has chosen since the list was read.
  await backend.ask(service, { action: "setDefaultProvider", provider_id: "pay_test" });
  await page.getByRole("button", { name: "编辑" }).last().click();
  await expect(page.getByRole("checkbox", { name: "Default Provider" })).not.toBeChecked();
});
