import { isAdministrator } from "../../context";
import { dayFromNow } from "../../days";
import { number, text } from "../../readers";
import type { UserRecord } from "../../records";
import { membershipRequired, Refusal } from "../../refusal";
import { displayName } from "../../users";
import type { World } from "../../world";
import { capabilityValue } from "../account/session";
import { discussionQuota } from "../admin/aiTasks";
import { byAction, type Context, type FunctionTable } from "../types";
import { type Message, messagesOf, newMessage, newRequest, TIMED_OUT } from "./discussionMessages";

/** A question with this word in it is answered only at the second try. */
const SLOW_WORD = "timeout";

export const discussionsFunctions: FunctionTable = {
  wordDiscussionService: byAction({
    list(payload, context) {
      const user = context.requireUser();
      const messages = messagesOf(context.world);
      deliverAnswers(context);
      const active = messages.filter(
        { word_id: text(payload.word_id), status: "active" },
        { orderBy: "created_date" },
      );
      const show = (message: Message) => publicMessage(message, user, context.world);
      return {
        canPost: mayPost(user, context.world),
        threads: active
          .filter(({ thread_id }) => thread_id === null)
          .toReversed()
          .map((root) => ({
            ...show(root),
            replies: active.filter(({ thread_id }) => thread_id === root.id).map(show),
          })),
      };
    },

    post(payload, context) {
      const word = context.world.records("WordV2").get(text(payload.word_id));
      if (!word) throw new Refusal(404, { error: "word_not_found" });
      return submit(context, payload, { word_id: word.id, asksAi: true });
    },

    reply: (payload, context) => {
      const { id, word_id } = requireThread(context, payload.parent_id);
      return submit(context, payload, { word_id, thread_id: id });
    },

    requestAiReply(payload, context) {
      const thread = requireThread(context, payload.thread_id);
      if (payload.mode === "auto") return askAgain(context, thread);
      const question = { content: payload.question, request_id: payload.request_id };
      const { message } = submit(context, question, {
        word_id: thread.word_id,
        thread_id: thread.id,
        asksAi: true,
      });
      return { userMessage: message };
    },

    retryAiReply(payload, context) {
      const { id } = requireThread(context, payload.thread_id);
      const request_id = text(payload.request_id);
      return askAgain(context, messagesOf(context.world).find({ thread_id: id, request_id }));
    },

    delete(payload, context) {
      const user = context.requireUser();
      const message = requireMessage(context, payload.message_id);
      if (!mayDelete(message, user)) throw new Refusal(403, { error: "not_your_message" });
      const deletion = {
        status: "deleted" as const,
        deleted_by: user.email,
        deleted_at: context.now().toISOString(),
      };
      const messages = messagesOf(context.world);
      const own = message.user_email === user.email;
      messages.update(message.id, { ...deletion, deletion_type: own ? "self" : "admin" });
      for (const { id } of messages.filter({ thread_id: message.id, status: "active" })) {
        messages.update(id, { ...deletion, deletion_type: "parent" });
      }
      return {};
    },

    restore(payload, context) {
      context.requireAdmin();
      const messages = messagesOf(context.world);
      const message = requireMessage(context, payload.message_id);
      const thread = messages.get(message.thread_id ?? "");
      if (thread?.status === "deleted") {
        throw new Refusal(409, { error: "topic_deleted", message: "请先恢复所属主题。" });
      }
      const gone = messages.filter({ thread_id: message.id, deletion_type: "parent" });
      for (const { id } of [message, ...gone]) {
        const restored = { status: "active", deletion_type: null } as const;
        messages.update(id, { ...restored, deleted_by: null, deleted_at: null });
      }
      return {};
    },

    listForAdmin(payload, context) {
      context.requireAdmin();
      const search = text(payload.search).toLowerCase();
      const items = messagesOf(context.world)
        .filter({}, { orderBy: "-created_date" })
        .map((message) => adminMessage(message, context.world))
        .filter(
          ({ status, type, word, author_name, author_email, content }) =>
            status === (payload.status ?? status) &&
            type === (payload.type ?? type) &&
            [word, author_name, author_email, content].join("\n").toLowerCase().includes(search),
        );
      const offset = number(payload.offset);
      return {
        items: items.slice(offset, offset + number(payload.limit, 50)),
        total: items.length,
      };
    },
  }),
};

const mayPost = (user: UserRecord, world: World) =>
  isAdministrator(user) || capabilityValue(world, user, "can_access_discussion") === true;

const mayDelete = (message: Message, user: UserRecord) =>
  isAdministrator(user) || message.user_email === user.email;

const answerAbout = (word: string) =>
  `好问题！记 **${word}** 时，先抓住它最核心的意思，再看它和哪些词一起出现：\n\n` +
  "1. 把例句读出声；\n2. 换一个自己的场景，再造一句。";

function publicMessage(message: Message, user: UserRecord, world: World) {
  const author = world.records("User").find({ email: message.user_email });
  const { id, content, created_date, request_id, ai_request } = message;
  return {
    id,
    is_ai: !message.user_email,
    display_name: author ? displayName(author) : "",
    short_code: author?.invite_code ?? "",
    created_at: created_date,
    content,
    can_delete: mayDelete(message, user),
    request_id,
    ai_request,
  };
}

function adminMessage(message: Message, world: World) {
  const author = world.records("User").find({ email: message.user_email });
  const thread = messagesOf(world).get(message.thread_id ?? "");
  return {
    ...message,
    type: message.thread_id ? "reply" : "root",
    word: world.records("WordV2").get(message.word_id)?.word ?? "",
    parent_content: thread?.content ?? null,
    author_name: author?.full_name ?? "AI",
    author_email: message.user_email,
    created_at: message.created_date,
  };
}

function requireMessage({ world }: Context, id: unknown): Message {
  const message = messagesOf(world).get(text(id));
  if (!message) throw new Refusal(404, { error: "message_not_found" });
  return message;
}

function requireThread(context: Context, id: unknown): Message {
  const thread = requireMessage(context, id);
  if (thread.thread_id !== null || thread.status === "deleted") {
    throw new Refusal(404, { error: "thread_not_found" });
  }
  return thread;
}

/** Stores a learner's message, once for each request id. */
function submit(
  { world, requireUser }: Context,
  given: { content?: unknown; request_id?: unknown },
  place: { word_id: string; thread_id?: string; asksAi?: boolean },
) {
  const user = requireUser();
  if (!mayPost(user, world)) throw membershipRequired("discussion");
  const content = text(given.content);
  const request_id = text(given.request_id);
  if (!content || !request_id) throw new Refusal(400, { error: "content_required" });

  const messages = messagesOf(world);
  const sent = messages.find({ user_email: user.email, request_id });
  if (sent) return { message: sent };
  const { asksAi, ...fields } = place;
  const message = messages.create(
    newMessage({ ...fields, user_email: user.email, content, request_id }),
  );
  if (!asksAi) return { message };
  const ai_request = {
    ...newRequest(place.thread_id ? request_id : `auto:${message.id}`),
    ...(hasQuota(world, user)
      ? {}
      : { status: "failed" as const, failure_code: "quota_exhausted" }),
  };
  return { message: messages.update(message.id, { ai_request }) };
}

function hasQuota(world: World, { email, membership_tier_code }: UserRecord): boolean {
  const { tiers } = discussionQuota(world);
  const midnight = new Date(`${dayFromNow()}T00:00:00`).toISOString();
  const asked = messagesOf(world)
    .filter({ user_email: email })
    .filter(({ ai_request, created_date }) => ai_request && created_date >= midnight);
  const limit = tiers.find(({ tier_code }) => tier_code === membership_tier_code)?.daily_limit ?? 0;
  return asked.length < limit;
}

function askAgain({ world, requireUser }: Context, question: Message | undefined) {
  if (!mayPost(requireUser(), world)) throw membershipRequired("discussion");
  const request = question?.ai_request;
  if (!question || request?.status !== "failed") {
    throw new Refusal(409, { error: "generation_conflict" });
  }
  const ai_request = { ...newRequest(request.request_id), tries: request.tries + 1 };
  messagesOf(world).update(question.id, { ai_request });
  return {};
}

/** Writes the answers, or the failures, whose time has come. */
function deliverAnswers({ world, now }: Context): void {
  const messages = messagesOf(world);
  for (const question of messages.filter()) {
    const request = question.ai_request;
    if (request?.status !== "pending" || request.ready_at > now().getTime()) continue;
    const fails = request.tries === 1 && question.content.includes(SLOW_WORD);
    messages.update(question.id, {
      ai_request: { ...request, ...(fails ? TIMED_OUT : { status: "succeeded" }) },
    });
    if (fails) continue;
    const { word_id, thread_id, id } = question;
    const word = world.records("WordV2").get(word_id)?.word ?? "";
    messages.create(
      newMessage({ word_id, thread_id: thread_id ?? id, content: answerAbout(word) }),
    );
  }
}
