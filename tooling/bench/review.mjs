import { median, ms, openContext, slowDown } from "./measure.mjs";

const WORDS = 200;
/** Pressed again within this time, a rating is taken for a double press. */
const DOUBLE_PRESS_MS = 300;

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

/** Slows the page down and yields a function that presses a key and waits until its effect was seen. */
async function watchPage(page, key, watched) {
  await slowDown(page);
  await page.evaluate(watchPresses, watched);
  let presses = 0;
  return async () => {
    presses += 1;
    await page.keyboard.press(key);
    const seen = await page.waitForFunction((count) => window.pressTimes[count - 1], presses);
    return seen.jsonValue();
  };
}

/** Signs a learner in who has all these words due, in a backend world of their own. */
async function openReview(site) {
  const { context, post } = await openContext(site, "empty");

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
 * letter typed into the only field of the bare page. They take turns, so that both meet the same
 * state of the machine.
 */
export async function benchReview({ browser, baseURL, bareURL }) {
  const bare = await browser.newPage({ viewport: { width: 390, height: 844 } });
  await bare.goto(bareURL);
  await bare.locator("input").focus();
  const type = await watchPage(bare, "a", { target: "input", style: "body" });
  const page = await openReview({ browser, baseURL });
  // The buttons stay from word to word, and so does the focus.
  await page.getByRole("button", { name: "轻松" }).focus();
  const rate = await watchPage(page, "Enter", {
    target: "[data-word-face]:not([inert]) h2",
    style: "[data-word-face]",
  });

  const changes = [];
  const ratings = [];
  for (let word = 1; word < WORDS; word += 1) {
    changes.push(await type());
    ratings.push(await rate());
    await page.waitForTimeout(DOUBLE_PRESS_MS);
  }
  await Promise.all([bare.context().close(), page.context().close()]);

  const tenth = Math.floor(ratings.length / 10);
  console.log(
    `review             next word after ${ms(median(ratings))}, at worst ${ms(Math.max(...ratings))}` +
      ` (first tenth ${ms(median(ratings.slice(0, tenth)))}, last tenth ${ms(median(ratings.slice(-tenth)))})\n` +
      `empty state change painted after   ${ms(median(changes))}, at worst ${ms(Math.max(...changes))}`,
  );
}
