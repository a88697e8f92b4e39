import { ms, print } from "../measure.mjs";
import { openConsole } from "./page.mjs";

const FILE_LINES = 300_000;

export async function benchFile(site) {
  const page = await openConsole(site);
  await page.goto("/admin/import");
  const chooser = page.getByLabel("选择 NDJSON 文件");
  await chooser.evaluate((input, count) => {
    const line = (_, index) =>
      JSON.stringify({
        word: `word${index}`,
        phonetic: "wɜːd",
        definition: "n. a unit of language that native speakers can identify\nv. put into words",
        translation: "n. 单词, 话语, 消息, 诺言, 命令\nvt. 为...措辞",
        tag: "zk gk",
        exchange: "s:words/d:worded/i:wording/p:worded/3:words",
        frq: index,
      });
    const transfer = new DataTransfer();
    // To make each line anew would take longer than to read them.
    const lines = `${Array.from({ length: 1000 }, line).join("\n")}\n`;
    transfer.items.add(new File(Array(count / 1000).fill(lines), "words.ndjson"));
    input.files = transfer.files;
    input.dispatchEvent(new Event("change", { bubbles: true }));
  }, FILE_LINES);
  // What is left of making the file is no part of reading it.
  await page.requestGC();

  await page.evaluate(() => window.watchFrames());
  await page.waitForTimeout(1000);
  const idle = await page.evaluate(() => window.longestFrame);
  await page.evaluate(() => (window.longestFrame = 0));
  const start = performance.now();
  await page.getByRole("button", { name: "开始导入" }).click();
  await page.getByRole("log").getByText("解析完成").waitFor();
  const time = performance.now() - start;
  const longest = await page.evaluate(() => window.longestFrame);
  await page.context().close();
  print(
    "dictionary file",
    `read in ${ms(time)}, longest frame ${ms(longest)} (at rest ${ms(idle)})`,
  );
}
