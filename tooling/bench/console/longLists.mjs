import { median, ms, print, tell } from "../measure.mjs";
import { answerCalls, many, openConsole, typeInto } from "./page.mjs";

const LOADS = 3;
const FEW_ROWS = 50;
const MANY_ROWS = 5000;

/** The same list with few rows and with many, turn by turn, and then keys in its filter. */
async function benchList(site, { name, path, first, answer, filter }) {
  const page = await openConsole(site);
  let rows = FEW_ROWS;
  await answer(page, () => rows);
  const open = async (count) => {
    rows = count;
    await page.goto(path, { waitUntil: "commit" });
    await page.evaluate((text) => window.watchText(text), first);
    return (await page.waitForFunction(() => window.readableAt)).jsonValue();
  };
  // The browser gets to know the page's files.
  await open(FEW_ROWS);
  const few = [];
  const lots = [];
  for (let load = 0; load < LOADS; load += 1) {
    few.push(await open(FEW_ROWS));
    lots.push(await open(MANY_ROWS));
  }
  const typed = await typeInto(page, await filter(page));
  await page.context().close();
  const ratio = (median(lots) / median(few)).toFixed(2);
  print(
    name,
    `${MANY_ROWS} rows readable after ${ms(median(lots))}, ${FEW_ROWS} after ${ms(median(few))} (${ratio} ×);` +
      ` a key in the filter ${tell(typed)}`,
  );
}

const now = "2026-01-01T00:00:00Z";
const LISTS = [
  {
    name: "members",
    path: "/admin/users",
    first: "member0@example.com",
    answer: (page, count) =>
      page.route("**/api/auth/admin/users", (route) => {
        const users = many(count(), (index) => ({
          user_email: `member${index}@example.com`,
          has_login: true,
          full_name: `Member ${index}`,
          role: "user",
          status: "active",
          membership_tier_code: "registered_member",
          created_at: now,
          updated_at: now,
        }));
        return route.fulfill({ json: { users } });
      }),
    // The list has no filter; a name is typed among its rows.
    filter: async (page) => {
      await page
        .getByRole("button", { name: /的姓名$/ })
        .first()
        .click();
      return page.getByRole("textbox", { name: "姓名" });
    },
  },
  {
    name: "outgoing mail",
    path: "/admin/email-outbox",
    first: "reader0@example.com",
    answer: (page, count) =>
      answerCalls(page, "adminEmailService", ({ action }) =>
        action === "listOutbox"
          ? {
              emails: many(count(), (index) => ({
                id: `mail-${index}`,
                email_type: "email_verification",
                rendered_subject: "Please confirm your address",
                recipient_email: `reader${index}@example.com`,
                status: "sent",
                attempt_count: 1,
                created_at: now,
              })),
            }
          : undefined,
      ),
    filter: (page) => page.getByRole("textbox", { name: "邮箱地址" }),
  },
];

export async function benchLists(site) {
  for (const list of LISTS) await benchList(site, list);
}
