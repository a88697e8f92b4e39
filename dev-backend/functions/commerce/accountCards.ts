/*
 * Lists the personas that a signed-in user has talked to and lets the user clear one. The list is
 * fixed and the same for everyone except one address, which gets none. Clearing only records a
 * pair of e-mail and persona in the world's state, and listing leaves recorded pairs out.
 */
import { fields, text } from "../../readers";
import { worldState } from "../../world";
import type { FunctionTable, Routes } from "../types";

export const accountCardsFunctions: FunctionTable = {};

/** The roles whom every account but the new one has talked to. */
const PERSONAS = [
  {
    persona_key: "cafe_barista",
    display_names: ["米娅", "咖啡师米娅"],
    session_count: 6,
    last_session_at: "2026-07-02T09:30:00.000Z",
  },
  {
    persona_key: "interviewer",
    display_names: ["Daniel"],
    session_count: 1,
    last_session_at: null,
  },
];
const NEWCOMER = "empty@example.com";

/** "<e-mail> <persona>" for each conversation that was forgotten. */
const forgotten = worldState(() => new Set<string>());

export const accountCardsRoutes: Routes = (app) => {
  app.get("/api/local/voice/memory/personas", (c) => {
    const { world, requireUser } = c.var.context;
    const { email } = requireUser();
    const personas = PERSONAS.filter(
      ({ persona_key }) => email !== NEWCOMER && !forgotten(world).has(`${email} ${persona_key}`),
    );
    return c.json({ ok: true, personas });
  });

  app.post("/api/local/voice/memory/clear", async (c) => {
    const { world, requireUser } = c.var.context;
    const { persona_key } = fields(await c.req.json());
    // The e-mail is part of the entry, so clearing affects this user alone; a repeated clear
    // changes nothing in the set.
    forgotten(world).add(`${requireUser().email} ${text(persona_key)}`);
    return c.json({ ok: true });
  });
};
