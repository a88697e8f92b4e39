import { ms, print, tell } from "../measure.mjs";
import { answerAboutBatches, BATCH_ITEMS } from "./batches.mjs";
import { answerCalls, many, openConsole, typeInto } from "./page.mjs";

const PASTES = 5;

/** As an editor does it; filled in by the test driver, so many lines would take minutes. */
async function pasteInto(page, field, lines) {
  await page.evaluate((text) => navigator.clipboard.writeText(text), lines.join("\n"));
  await field.focus();
  await page.keyboard.press("Control+a");
  await page.keyboard.press("Control+v");
}

export async function benchSensePaste(site) {
  const page = await openConsole(site);
  await page.goto("/admin/batch-import");
  for (const choice of ["批次方案", "批次号"]) {
    const list = page.getByLabel(choice, { exact: true });
    await list.getByRole("option").nth(1).waitFor({ state: "attached" });
    await list.selectOption({ index: 1 });
  }
  await page.getByText("已读取第 1 批").waitFor();
  await page.getByRole("button", { name: /生成 Prompt/ }).click();
  await page.getByRole("button", { name: "去粘贴 AI 输出" }).click();

  const field = page.getByRole("textbox", { name: "粘贴 AI 输出结果" });
  const empty = await typeInto(page, field);
  const total = await page.getByText("总行数", { exact: true }).locator("..").elementHandle();
  const judged = [];
  for (let paste = 1; paste <= PASTES; paste += 1) {
    const lines = many(BATCH_ITEMS + paste, (index) => {
      const code = String((index % 20) + 1).padStart(3, "0");
      return `${code}|n|新的义项|a sense with the number ${paste * BATCH_ITEMS + index}|1`;
    });
    await total.evaluate((element) => window.watchChange(element, "input"));
    await pasteInto(page, field, lines);
    judged.push(await page.evaluate(() => window.changeTime));
  }
  const typed = await typeInto(page, field);
  await page.context().close();
  print("pasted senses", `judged after ${tell(judged)}`);
  print("", `a letter after ${tell(typed)} (in an empty field ${tell(empty)})`);
}

export async function benchQuestionPaste(site) {
  const page = await openConsole(site);
  await answerCalls(page, "questionBatchService", ({ action, ...payload }) =>
    (answerAboutBatches[action] ?? (() => ({ rows: [] })))(payload),
  );
  await page.goto("/admin/question-batch-import");
  const field = page.getByRole("textbox", { name: "AI 生成结果" });
  const empty = await typeInto(page, field);
  const lines = many(BATCH_ITEMS, (index) => `${index}|正确答案${index}|甲;;乙;;丙`);
  await pasteInto(page, field, ["BATCH|qb_0", ...lines]);
  const typed = await typeInto(page, field);

  // From what the backend tells of the batch to the rows on their way to its queue.
  await page.evaluate(() => {
    const send = window.fetch;
    let replied = 0;
    window.judgingTime = new Promise((resolve) => {
      window.fetch = async (...request) => {
        const now = performance.now();
        if (request[1]?.body?.includes("bulkCreateQuestionImportQueue")) resolve(now - replied);
        const reply = await send(...request);
        replied = performance.now();
        return reply;
      };
    });
  });
  await page.getByRole("button", { name: "解析并加入队列" }).click();
  const judged = await page.evaluate(() => window.judgingTime);
  await page.context().close();
  print("pasted questions", `judged after ${ms(judged)}`);
  print("", `a letter after ${tell(typed)} (in an empty field ${tell(empty)})`);
}
