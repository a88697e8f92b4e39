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
