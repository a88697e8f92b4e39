import { text, texts } from "../../readers";
import type { UserRecord, VocabularyRecord } from "../../records";
import { membershipRequired, Refusal } from "../../refusal";
import { setVocabularyWords } from "../../vocabularyWords";
import { type World, worldState } from "../../world";
import { capabilityValue } from "../account/session";
import { byAction, type Context, type FunctionTable } from "../types";

/** How many words each learner added, by e-mail and day. */
const additions = worldState(() => new Map<string, number>());

export const wordbooksFunctions: FunctionTable = {
  wordbookService: byAction({
    listWritableWordbooks: (_payload, { world, requireUser }) => {
      const user = requireUser();
      const first = defaultWordbook(world, user);
      const others = ownWordbooks(world, user).filter(({ id }) => id !== first.id);
      return {
        wordbooks: [first, ...others].map(summary),
        capabilities: { can_create_custom_wordbooks: canCreate(world, user) },
      };
    },

    createWordbook: (payload, { world, requireUser }) => {
      const user = requireUser();
      if (!canCreate(world, user)) throw membershipRequired("create_custom_wordbook");
      const name = text(payload.name);
      if (!name) throw new Refusal(400, { error: "wordbook_name_required" });
      return { wordbook: summary(newWordbook(world, user, name, false)) };
    },

    addWordToWordbook: (payload, context) => {
      const { world, requireUser } = context;
      const user = requireUser();
      const id = text(payload.vocabulary_id);
      const wordbook = ownWordbooks(world, user).find((candidate) => candidate.id === id);
      if (!wordbook) {
        throw new Refusal(403, {
          error: "wordbook_not_writable",
          reason: "wordbook_not_writable",
          message: "这个单词本不可写入",
        });
      }
      const { added } = addWords(context, user, wordbook, [text(payload.word_id)]);
      return { already_exists: added.length === 0, quota: dailyUsage(context, user) };
    },

    addWordsToDefaultWordbook: (payload, context) => {
      const user = context.requireUser();
      const wordbook = defaultWordbook(context.world, user);
      const { added, present } = addWords(context, user, wordbook, texts(payload.word_ids));
      return { added_word_ids: added, already_existed_word_ids: present };
    },

    getDailyAddWordsUsage: (_payload, context) => dailyUsage(context, context.requireUser()),
  }),
};

/** All or none: a request that goes beyond today's quota adds nothing. */
function addWords(context: Context, user: UserRecord, wordbook: VocabularyRecord, ids: string[]) {
  const { world } = context;
  const unknown = ids.find((id) => !world.records("WordV2").get(id));
  if (unknown !== undefined) throw new Refusal(404, { error: "word_not_found" });

  const present = ids.filter((id) => wordbook.word_ids.includes(id));
  const added = ids.filter((id) => !present.includes(id));
  const usage = dailyUsage(context, user);
  if (usage.limited && added.length > usage.remaining) {
    throw new Refusal(403, {
      error: "daily_add_words_limit_reached",
      reason: "daily_add_words_limit_reached",
      feature: "daily_add_words_limit",
      ...usage,
    });
  }
  setVocabularyWords(world, wordbook.id, [...wordbook.word_ids, ...added]);
  additions(world).set(`${user.email} ${usage.usage_date}`, usage.used + added.length);
  return { added, present };
}

function dailyUsage({ world, today }: Context, user: UserRecord) {
  const usage_date = today();
  const used = additions(world).get(`${user.email} ${usage_date}`) ?? 0;
  const limit = capabilityValue(world, user, "daily_add_words_limit");
  return typeof limit === "number"
    ? { limited: true, limit, used, remaining: Math.max(0, limit - used), usage_date }
    : { limited: false, limit: 0, used, remaining: 0, usage_date };
}

const canCreate = (world: World, user: UserRecord) =>
  capabilityValue(world, user, "can_create_custom_wordbooks") === true;

const ownWordbooks = (world: World, user: UserRecord) =>
  world
    .records("VocabularyList")
    .filter(
      { created_by: user.email, is_custom: true, source_row: null },
      { orderBy: "created_date" },
    );

const defaultWordbook = (world: World, user: UserRecord) =>
  ownWordbooks(world, user).find((wordbook) => wordbook.is_default_personal) ??
  newWordbook(world, user, "我的单词本", true);

const newWordbook = (world: World, user: UserRecord, name: string, isDefault: boolean) =>
  world.records("VocabularyList").create({
    name,
    slug: "",
    description: "",
    is_system: false,
    is_custom: true,
    is_free: true,
    sort_order: 0,
    word_ids: [],
    cached_word_count: 0,
    created_by: user.email,
    source_row: null,
    is_default_personal: isDefault,
  });

const summary = ({ id, name, is_default_personal, cached_word_count }: VocabularyRecord) => ({
  id,
  name,
  is_default_personal,
  word_count: cached_word_count,
});
