import { number, text } from "../../readers";
import type { UserRecord, VocabularyRecord } from "../../records";
import { membershipRequired, Refusal } from "../../refusal";
import { setVocabularyWords } from "../../vocabularyWords";
import type { World } from "../../world";
import { capabilityValue } from "../account/session";
import type { Context, FunctionTable, Payload } from "../types";
import { saveLearningState } from "./learnQueue";
import { wordbooksFunctions } from "./wordbooks";

export const vocabulariesFunctions: FunctionTable = {
  enrollVocabulary: (payload, context) => {
    if (text(payload.action) === "ensureDefaultPersonalVocabulary") {
      // The list of the wordbooks always holds the default one, and so makes it when it is missing.
      return wordbooksFunctions.wordbookService?.({ action: "listWritableWordbooks" }, context);
    }
    return enroll(payload, context);
  },
};

function enroll(payload: Payload, { world, requireUser }: Context) {
  const user = requireUser();
  const list = world.records("VocabularyList").get(text(payload.vocabulary_id));
  if (!list?.is_system) throw new Refusal(404, { error: "vocabulary_not_found" });
  if (!list.is_free && capabilityValue(world, user, "can_use_premium_vocabularies") !== true) {
    throw membershipRequired("premium_vocabulary");
  }

  const planned = plannedWords(world, user);
  const added = list.word_ids.filter((id) => !planned.has(id)).length;
  const copy = findCopy(world, user, list) ?? createCopy(world, user, list);
  setVocabularyWords(world, copy.id, list.word_ids);
  saveLearningState(world, user, copy.id, { generation: lastGeneration(world, user) + 1 });
  return {
    vocabulary_id: copy.id,
    vocabulary: world.records("VocabularyList").get(copy.id),
    added,
    skipped: list.word_ids.length - added,
  };
}

const ownLists = (world: World, user: UserRecord) =>
  world.records("VocabularyList").filter({ created_by: user.email });

const plannedWords = (world: World, user: UserRecord) =>
  new Set(ownLists(world, user).flatMap(({ word_ids }) => word_ids));

const findCopy = (world: World, user: UserRecord, { id }: VocabularyRecord) =>
  ownLists(world, user).find(({ source_row }) => source_row?.source_system_vocabulary_id === id);

const createCopy = (world: World, user: UserRecord, list: VocabularyRecord) =>
  world.records("VocabularyList").create({
    name: list.name,
    slug: "",
    description: list.description,
    is_system: false,
    is_custom: false,
    is_free: list.is_free,
    sort_order: list.sort_order,
    word_ids: [],
    cached_word_count: 0,
    created_by: user.email,
    source_row: { source_system_vocabulary_id: list.id },
    is_default_personal: false,
  });

const lastGeneration = (world: World, user: UserRecord) =>
  Math.max(
    0,
    ...world
      .records("UserVocabularyLearningState")
      .filter({ user_id: user.email })
      .map(({ generation }) => number(generation)),
  );
