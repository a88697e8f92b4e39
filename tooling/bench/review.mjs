import { randomUUID } from "node:crypto";

const WORDS = 200;
const SLOWDOWN = 4;

const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];

/** Runs in the page: keeps the time from each press to the frame that shows its effect. */
function watchPresses({ target, style }) {
  window.pressTimes = [];
  const textOf = () => {
    const shown = document.querySelector(target);
    const isReadable = shown && Number(getComputedStyle(shown.closest(style)).opacity) >= 0.5;
    return isReadable ? (shown.value ?? shown.textContent) : null;
  };
  const watch = ({ timeStamp }) => {
    const before = textOf();
    const look = () => {
      const now = textOf();
      if (now === null || now === before) {
        requestAnimationFrame(look);
        return;
      }
      // A message is handled after the frame has been painted.
      const { port1, port2 } = new MessageChannel();
      port1.addEventListener("message", () => {
        window.pressTimes.push(performance.now() - timeStamp);
        port1.close();
      });
      port1.start();
      port2.postMessage(null);
    };
    requestAnimationFrame(look);
  };
  window.addEventListener("keydown", watch, { capture: true });
}

/** Presses a key again and again, each time after the effect of the last one was seen. */
async function timePresses(page, key, presses, watched) {
  const session = await page.context().newCDPSession(page);
  await page.waitForTimeout(1000);
  await session.send("Emulation.setCPUThrottlingRate", { rate: SLOWDOWN });
  await page.evaluate(watchPresses, watched);
  for (let count = 1; count <= presses; count += 1) {
    await page.keyboard.press(key);
    await page.waitForFunction((wanted) => window.pressTimes.length >= wanted, count);
  }
  return page.evaluate(() => window.pressTimes);
}

/** Signs a learner in who has all these words due, in a backend world of their own. */
async function openReview(browser, baseURL) {
  const context = await browser.newContext({ baseURL, viewport: { width: 390, height: 844 } });
  await context.addCookies([{ name: "dev-world", value: randomUUID(), url: baseURL }]);
  const post = async (path, data) => (await context.request.post(path, { data })).json();
  await post("/api/auth/login", { email: "empty@example.com", password: "empty-pass" });

  const [sample] = await post("/__dev/records/WordV2", { filters: { word: "light" } });
  const { id: _id, ...fields } = sample;
  const words = await post("/__dev/records/WordV2", {
    create: Array.from({ length: WORDS }, (_, index) => ({
      ...fields,
      ref: `bench:${index}`,
      word: `word ${index}`,
    })),
  });
  await post("/__dev/records/UserWordProgress", {
    create: words.map(({ id, ref }) => ({
      user_email: "empty@example.com",
      word_id: id,
      word_ref: ref,
      status: "reviewing",
      interval_days: 3,
      due_date: "2020-01-01",
      last_reviewed_at: null,
    })),
  });
  const page = await context.newPage();
  await page.goto("/review");
  await page.getByRole("heading", { name: "word 0" }).waitFor();
  return page;
}

/**
 * From pressing a rating to the next word being readable, beside one empty React state change: a
 * letter typed into the only field of the bare page.
 */
export async function benchReview({ browser, baseURL, bareURL }) {
  const bare = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await bare.goto(bareURL);
  await bare.locator("input").focus();
  const empty = await timePresses(bare, "a", 50, { target: "input", style: "body" });
  await bare.context().close();

  const page = await openReview(browser, baseURL);
  const ratings = await timePresses(page, "4", WORDS - 1, {
    target: "[data-word-face]:not([inert]) h2",
    style: "[data-word-face]",
  });
  await page.context().close();

  const ms = (value) => `${value.toFixed(0).padStart(4)} ms`;
  const tenth = Math.floor(ratings.length / 10);
  console.log(
    `review             next word after ${ms(median(ratings))}, at worst ${ms(Math.max(...ratings))}` +
      ` (first tenth ${ms(median(ratings.slice(0, tenth)))}, last tenth ${ms(median(ratings.slice(-tenth)))})\n` +
      `empty state change painted after   ${ms(median(empty))}, at worst ${ms(Math.max(...empty))}`,
  );
}
