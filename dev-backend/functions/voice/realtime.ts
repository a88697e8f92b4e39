import { randomUUID } from "node:crypto";
import { type Fields, fields, text } from "../../readers";
import { Refusal } from "../../refusal";
import { worldState } from "../../world";
import type { Context, Routes } from "../types";
import { openRoles, type VoiceRole } from "./roles";
import { bookVoicePoints } from "./wallet";

export interface LiveTalk {
  context: Context;
  run_token: string;
  role: VoiceRole;
  /** The language that is heard; empty in a talk without translation. */
  target: string;
}

const MODES = {
  free_conversation: { run: "/practice/realtime/run", ticket: "/realtime-ticket" },
  realtime_translation: {
    run: "/practice/realtime/translation/run",
    ticket: "/realtime-translation-ticket",
  },
};

/** By user and request id. */
const runs = worldState(() => new Map<string, LiveTalk>());

/** A ticket opens the live connection once. It also tells whose world it belongs to. */
const tickets = new Map<string, LiveTalk>();

export function takeTicket(ticket: string): LiveTalk | undefined {
  const talk = tickets.get(ticket);
  tickets.delete(ticket);
  return talk;
}

function issueRun(mode: string, body: Fields, context: Context) {
  const { email, membership_tier_code: tier } = context.requireUser();
  const wanted = text(body.role_profile_id);
  const role = openRoles(context.world).find(
    ({ id, mode_key }) => mode_key === mode && (!wanted || id === wanted),
  );
  if (!role) {
    throw new Refusal(404, { error: "No such role", code: "REALTIME_ROLE_PROFILE_NOT_FOUND" });
  }
  if (role.membership_requirement && tier === "registered_member") {
    throw new Refusal(403, { error: "Not for this membership", code: "REALTIME_NOT_ENTITLED" });
  }
  const key = `${email} ${text(body.request_id)}`;
  const run = runs(context.world).get(key) ?? {
    context,
    run_token: context.world.newId("live_run"),
    role,
    target: text(body.target_language),
  };
  bookVoicePoints(context, 1);
  runs(context.world).set(key, run);
  return { ok: true, run_token: run.run_token };
}

function issueTicket(body: Fields, { world, requireUser }: Context) {
  requireUser();
  const run = [...runs(world).values()].find(({ run_token }) => run_token === body.run_token);
  if (!run) throw new Refusal(404, { error: "No such run", code: "PRACTICE_RUN_NOT_FOUND" });
  const ticket = randomUUID();
  tickets.set(ticket, run);
  return { ok: true, ticket };
}

export const realtimeRoutes: Routes = (app) => {
  for (const [mode, paths] of Object.entries(MODES)) {
    app.post(`/api/local/voice${paths.run}`, async (c) =>
      c.json(issueRun(mode, fields(await c.req.json()), c.var.context)),
    );
    app.post(`/api/local/voice${paths.ticket}`, async (c) =>
      c.json(issueTicket(fields(await c.req.json()), c.var.context)),
    );
  }
};
