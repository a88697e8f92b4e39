import { randomUUID } from "node:crypto";

export const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)];
export const ms = (value) => `${value.toFixed(0).padStart(4)} ms`;
export const tell = (times) => `${ms(median(times))}, at worst ${ms(Math.max(...times))}`;
export const print = (name, text) => console.log(`${name.padEnd(18)} ${text}`);

const PHONE = { width: 390, height: 844 };

/** A browser of its own with a fresh backend world, in which the sample account is signed in. */
export async function openContext({ browser, baseURL }, account, viewport = PHONE) {
  const context = await browser.newContext({ baseURL, viewport });
  await context.addCookies([{ name: "dev-world", value: randomUUID(), url: baseURL }]);
  const post = async (path, data) => (await context.request.post(path, { data })).json();
  await post("/api/auth/login", { email: `${account}@example.com`, password: `${account}-pass` });
  return { context, post };
}

/** Every page is measured on a processor slowed four times, as that of a cheap phone. */
export async function slowDown(page) {
  const session = await page.context().newCDPSession(page);
  await session.send("Emulation.setCPUThrottlingRate", { rate: 4 });
  return session;
}
