import { expect, test } from "./support";

test.beforeEach(async ({ backend }, { project }) => {
  test.skip(project.name === "phone", "Editors sit at a desk.");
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
  await id.fill(" prod_quarter ");
  await page.getByRole("button", { name: "添加商品" }).dblclick();
  const product = page.getByRole("row", { name: /季度会员/ });
  await expect(product).toContainText("每 month");
  await product.getByRole("button", { name: "上架" }).click();
  await expect(product).toContainText("已上架");
  expect(await backend.calls("billing/admin/products")).toHaveLength(7);

  await backend.signIn("free");
  await page.goto("/upgrade");
  await expect(page.getByText("季度会员")).toBeVisible();
});

test("what a top-up credits is a true amount of dollars", async ({ page, backend }) => {
  await page.goto("/admin/reseller-topups");
  const credit = page.getByLabel("到账金额：充值小包");
  const save = page.getByRole("button", { name: "保存" });
  for (const typed of ["", "-1"]) {
    await credit.fill(typed);
    await save.click();
    await expect(page.getByText("到账金额必须是非负美元金额").last()).toBeVisible();
  }
  await credit.fill("21.995");
  await save.click();
  await expect(page.getByText("当前到账 US$22.00")).toBeVisible();
  await expect(credit).toHaveValue("22.00");
  const changes = await backend.calls("adminResellerTopUpService.updateProduct");
  expect(changes.map(({ payload }) => payload.credit_cents)).toEqual([2200]);
});

test("a card product whose price is refused is not created twice", async ({ page, backend }) => {
  await page.goto("/admin/store");
  await page.getByRole("button", { name: "新建商品" }).click();
  await page.getByLabel("商品编码（snake_case）").fill("spring_card");
  await page.getByLabel("商品名称", { exact: true }).fill("春季月卡");
  await page.getByLabel("积分价格").fill("十");
  const create = page.getByRole("button", { name: "创建", exact: true });
  await create.click();
  await expect(page.getByText("积分价格必须是正整数")).toBeVisible();
  await page.getByLabel("积分价格").fill("1200");
  await create.click();
  const row = page.getByRole("row", { name: /spring_card/ });
  await expect(row).toContainText("1,200 general_points");
  expect(await backend.calls("adminEntitlementsService.createProduct")).toHaveLength(1);

  // A year cannot be bound to a card for a month.
  await row.getByRole("combobox").selectOption("premium_once_365");
  await expect(page.getByText("Stripe 商品时长与卡券类型不一致")).toBeVisible();
  expect(await backend.calls("adminEntitlementsService.updateProduct")).toHaveLength(0);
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
  await card.getByRole("button", { name: "解冻" }).click();
  await expect(card).toContainText("available");
});
