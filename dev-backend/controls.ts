import { type Context as HonoContext, Hono } from "hono";
import { html } from "hono/html";
import { isNamed } from "./callWatch";
import { type Fields, fields, flag, isFields, number, text } from "./readers";
import type { Fault, World, Worlds } from "./world";

/** What tests do behind the application's back: faults, the call log, the mail, records. */
export function createControls(worlds: Worlds, worldKey: (c: HonoContext) => string) {
  const controls = new Hono();
  const world = (c: HonoContext) => worlds.get(worldKey(c));

  controls.post("/faults", async (c) => {
    world(c).faults.push(readFault(fields(await c.req.json())));
    return c.json({ ok: true });
  });
  controls.delete("/faults", (c) => {
    world(c).faults.length = 0;
    return c.json({ ok: true });
  });
  controls.get("/calls", (c) => {
    const name = c.req.query("name");
    return c.json(world(c).calls.filter((call) => !name || isNamed(call.name, name)));
  });
  controls.get("/mail", (c) => c.json(world(c).mails));
  controls.get("/mail.html", (c) => c.html(mailPage(world(c))));
  controls.post("/reset", (c) => {
    worlds.reset(worldKey(c));
    return c.json({ ok: true });
  });

  controls.post("/records/:entity", async (c) => {
    const { filters, changes, create } = fields(await c.req.json());
    const records = world(c).records(c.req.param("entity"));
    if (Array.isArray(create)) return c.json(create.map((row) => records.create(fields(row))));
    const found = records.filter(fields(filters));
    return c.json(isFields(changes) ? found.map((row) => records.update(row.id, changes)) : found);
  });
  return controls;
}

/** Without a delay, a status and a body, the calls fail with 500. */
function readFault(given: Fields): Fault {
  const { delayMs, status, body } = given;
  const fails = status !== undefined || body !== undefined || delayMs === undefined;
  return {
    name: text(given.name),
    times: number(given.times, 1),
    delayMs: number(delayMs),
    failure: fails
      ? { status: number(status, 500), body: body ?? { ok: false, error: "Simulated failure" } }
      : null,
    applied: flag(given.applied),
  };
}

const mailPage = (world: World) =>
  html`<!doctype html>
    <meta charset="utf-8" />
    <title>Sent mail</title>
    <style>
      body {
        max-width: 40rem;
        margin: 2rem auto;
        font: 1rem/1.6 system-ui;
      }
    </style>
    <h1>Sent mail</h1>
    ${world.mails.length === 0 ? html`<p>Nothing has been sent yet.</p>` : ""}
    ${world.mails.toReversed().map(
      (mail) =>
        html`<article>
          <h2>${mail.subject}</h2>
          <p>${mail.to} · ${mail.sent_at}</p>
          <p>${mail.text}</p>
          ${mail.link ? html`<p><a href="${mail.link}">${mail.link}</a></p>` : ""}
        </article>`,
    )}`;
