// @vitest-environment node
import { expect, test } from "vitest";
import { createBackend } from "./app";

const backend = createBackend();

/** A visitor with cookies of his own, in a world of his own. */
function visitor(world: string) {
  let session = "";
  return async (method: string, path: string, body?: unknown) => {
    const response = await backend.fetch(
      new Request(`http://localhost${path}`, {
        method,
        headers: {
          Cookie: `dev-world=${world}; ${session}`,
          ...(body === undefined ? {} : { "Content-Type": "application/json" }),
        },
        body: body === undefined ? undefined : JSON.stringify(body),
      }),
    );
    session = response.headers.getSetCookie()[0]?.split(";")[0] ?? session;
    return { status: response.status, body: (await response.json()) as unknown };
  };
}

const learner = { email: "free@example.com", password: "free-pass" };

async function signedIn(world: string, account = learner) {
  const send = visitor(world);
  expect((await send("POST", "/api/auth/login", account)).status).toBe(200);
  return send;
}

const entity = (name: string, operation: string) => `/api/local/entities/${name}/${operation}`;
const invoke = (name: string) => `/api/local/functions/${name}/invoke`;

test("a session belongs to one world, and so does what it changes", async () => {
  const one = visitor("one");
  const two = visitor("two");
  expect(await one("GET", "/api/auth/me")).toMatchObject({ status: 401, body: { ok: false } });
  await one("POST", "/api/auth/login", learner);
  await one("PATCH", "/api/auth/me", { full_name: "New Name", role: "admin" });
  const me = await one("GET", "/api/auth/me");
  expect(me.body).toMatchObject({ user: { full_name: "New Name", role: "user" } });
  expect(JSON.stringify(me.body)).not.toContain(learner.password);

  expect((await two("GET", "/api/auth/me")).status).toBe(401);
  expect((await two("POST", "/api/auth/login", learner)).body).toMatchObject({
    user: { full_name: "林晓" },
  });
});

test("entities filter, sort and page, and show a learner only what is theirs", async () => {
  const send = await signedIn("entities");
  const words = await send("POST", entity("WordV2", "filter"), {
    filters: { word: { $in: ["light", "adapt", "bridge", "no-such-word"] } },
    orderBy: "-word",
    limit: 1,
    skip: 1,
  });
  expect(words.body).toMatchObject({ ok: true, result: [{ word: "bridge" }] });

  const others = { filters: { user_email: "paid@example.com" } };
  const progress = await send("POST", entity("UserWordProgress", "filter"), others);
  expect(progress.body).toEqual({ ok: true, result: [] });
  const foreign = await send("POST", entity("VocabularyList", "get"), { id: "wordbook_paid" });
  expect(foreign.status).toBe(404);
});

test.each([
  ["WordV2", "update", { id: "word_light", payload: { audio_script: "new" } }, 200],
  ["WordV2", "update", { id: "word_light", payload: { audio_script: "new", word: "x" } }, 403],
  ["WordV2", "deleteMany", { filters: {} }, 403],
  ["WordFeedback", "create", { payload: { description: "typo" } }, 200],
  ["User", "list", {}, 404],
])("a learner's %s.%s of %j answers %i", async (name, operation, body, status) => {
  const send = await signedIn("writes");
  expect((await send("POST", entity(name, operation), body)).status).toBe(status);
});

test("faults hit the next calls of one action, before or after it took effect", async () => {
  const send = await signedIn("faults");
  const name = "learningActivityService";
  const start = { payload: { action: "start", activity_type: "learn" } };
  const summary = { payload: { action: "getMyLearningActivitySummary" } };
  const body = { ok: false, error: "busy" };
  await send("POST", "/__dev/faults", { name: `${name}.start`, status: 503, body });
  await send("POST", "/__dev/faults", { name: `${name}.start`, applied: true });

  expect((await send("POST", invoke(name), summary)).status).toBe(200);
  expect(await send("POST", invoke(name), start)).toEqual({ status: 503, body });
  expect((await send("POST", invoke(name), start)).status).toBe(500);
  // Only the second call reached the service, so the third session has the second number.
  expect((await send("POST", invoke(name), start)).body).toMatchObject({
    result: { ok: true, data: { ok: true, session_id: "activity_1002" } },
  });
  const calls = await send("GET", `/__dev/calls?name=${name}.start`);
  expect(calls.body).toMatchObject([{ status: 503 }, { status: 500 }, { status: 200 }]);
});

test("a refusal is a failed reply, an inner failure a successful one", async () => {
  const send = visitor("refusals");
  const service = invoke("emailVerificationService");
  const verify = { payload: { action: "verify", token: "expired-sample" } };
  expect(await send("POST", service, verify)).toEqual({
    status: 400,
    body: { ok: false, error: "token_expired", code: "token_expired" },
  });
  expect(await send("POST", service, { payload: { action: "nonsense" } })).toEqual({
    status: 200,
    body: { ok: true, result: { ok: true, data: { ok: false, error: "unsupported_action" } } },
  });
  expect(await send("POST", invoke("toString"), {})).toMatchObject({ status: 404 });
});

test("the mailed link verifies the address of a new account, once", async () => {
  const send = visitor("mail");
  const account = { email: "New@Example.com", password: "long-enough", full_name: "" };
  expect((await send("POST", "/api/auth/register", account)).status).toBe(200);
  expect((await send("POST", "/api/auth/register", account)).status).toBe(409);

  const mails = (await send("GET", "/__dev/mail")).body as { to: string; link: string }[];
  expect(mails[0]).toMatchObject({ to: "new@example.com" });
  const token = new URL(mails[0]?.link ?? "", "http://localhost").searchParams.get("token");
  const verify = { payload: { action: "verify", token } };
  expect((await send("POST", invoke("emailVerificationService"), verify)).status).toBe(200);
  expect((await send("POST", invoke("emailVerificationService"), verify)).body).toMatchObject({
    code: "token_already_used",
  });
});
