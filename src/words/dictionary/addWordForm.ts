import type { WordV2 } from "../api/records";
import type { DIFFICULTY_LEVELS } from "../kit/DifficultyBadge";

export const ADD_WORD_PARTS_OF_SPEECH = [
  "noun",
  "verb",
  "adjective",
  "adverb",
  "preposition",
  "conjunction",
  "pronoun",
  "interjection",
] as const;

const newMeaning = (usage_percent: number) => ({
  part_of_speech: "noun" as (typeof ADD_WORD_PARTS_OF_SPEECH)[number],
  definition_en: "",
  definition_zh: "",
  usage_percent,
  examples: [{ example_en: "", example_zh: "" }],
});

export type AddWordMeaning = ReturnType<typeof newMeaning>;

/** The form is the record that it creates. */
export const EMPTY_ADD_WORD_FORM = {
  word: "",
  phonetic: "",
  difficulty: "intermediate" as (typeof DIFFICULTY_LEVELS)[number],
  meanings: [newMeaning(100)],
  tags: [] as string[],
} satisfies Partial<WordV2>;

export type AddWordForm = typeof EMPTY_ADD_WORD_FORM;

export const withNewMeaning = (form: AddWordForm): AddWordForm => ({
  ...form,
  meanings: [...form.meanings, newMeaning(0)],
});

export const withoutMeaning = (form: AddWordForm, index: number): AddWordForm => ({
  ...form,
  meanings: form.meanings.filter((_meaning, place) => place !== index),
});

export const withChangedMeaning = (
  form: AddWordForm,
  index: number,
  changes: Partial<AddWordMeaning>,
): AddWordForm => ({
  ...form,
  meanings: form.meanings.map((meaning, place) =>
    place === index ? { ...meaning, ...changes } : meaning,
  ),
});
