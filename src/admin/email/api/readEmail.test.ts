/*
 * Checks the readers of backend records with small made-up replies. The cases cover differing
 * field names, replies that leave fields out, counts that come as text or as 0, and the difference
 * between an empty text and a missing one.
 */
import { expect, test } from "vitest";
import {
  emailPlanStats,
  pickListField,
  readDeliveryLog,
  readOutboxEmail,
  readPlan,
  readRenderedEmail,
  readSavedTemplate,
  readTemplate,
} from "./readEmail";

test("records are found under the names that a backend gives them", () => {
  // The value is a list itself, so the names are not needed; the null entry is dropped.
  expect(pickListField([{ a: 1 }, null], ["items"])).toEqual([{ a: 1 }]);
  expect(pickListField({ plans: null, items: [{ a: 1 }] }, ["plans", "items"])).toHaveLength(1);
  expect(pickListField("none", ["plans"])).toEqual([]);

  const template = { internal_key: "welcome", name: "欢迎", html: "<b>", plain_text_body: "x" };
  expect(readTemplate(template)).toMatchObject({
    ref: { template_key: "welcome" },
    title: "欢迎",
    html_body: "<b>",
    text_body: "x",
    category: "transactional",
    enabled: true,
    version: "1",
  });
  expect(readSavedTemplate({ template }, {}).identity).toBe("welcome");
  expect(readPlan({ name: "Only a name" })).toMatchObject({ identity: "Only a name", ref: null });
  // The record has neither an id nor an event_type or status, so its key is an empty text followed
  // by the index 3.
  expect(readDeliveryLog({ type: "bounced", to: "a@x.com" }, 3)).toMatchObject({
    key: "-3",
    status: "bounced",
    recipient: "a@x.com",
  });
});

test("what a save's reply leaves out is as it was sent", () => {
  const sent = { template_key: "gift", subject: "A gift", html_body: "<p>", enabled: false };
  // The null html_body counts as left out, so the sent one survives, while the changed subject
  // wins.
  const reply = { template: { id: "t1", subject: "A gift!", html_body: null } };
  expect(readSavedTemplate(reply, sent)).toMatchObject({
    ref: { template_id: "t1" },
    subject: "A gift!",
    html_body: "<p>",
    enabled: false,
  });
  // An empty reply adds nothing, so the reference comes from the key that was sent.
  expect(readSavedTemplate({}, sent).ref).toEqual({ template_key: "gift" });
});

test("a count of 0 of the plan itself gives way to its statistics", () => {
  const plan = {
    sent_count: 0,
    failed_count: "12",
    queued_count: "abc",
    stats: { sent: 3, total: 9 },
  };
  // Recipients have no count of their own and take total, 9. The queued "abc" is no number and the
  // statistics hold none, hence 0. The 0 sent gives way to 3, and the text "12" becomes 12.
  expect(emailPlanStats(plan)).toEqual({ recipients: 9, queued: 0, sent: 3, failed: 12 });
});

test("a subject that was stored empty stays empty", () => {
  const mail = { id: "m", rendered_subject: "", subject: "Draft", email_type: "gift" };
  expect(readRenderedEmail({ email: mail })).toMatchObject({ subject: "", template: "gift" });
  expect(readOutboxEmail(mail)).toMatchObject({ subject: "", template: "gift", attempts: 0 });
  // With no record under email the reply itself is read, and nothing in it is filled.
  expect(readRenderedEmail({ email: null })).toBeNull();
});
