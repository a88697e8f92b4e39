/*
 * Supplies sample rows for the question bank, one for each of three editorial states. Each row
 * starts from the shared defaults in `question` and lays its own fields over them. Code that reads
 * these rows has to cope with both shapes of `options`, `applicable_review_ratings` and the
 * levels, since the rows mix them.
 */
import { seedDates } from "./words";

/**
 * The word's id is derived from its text, so "light" refers to `word_light`. `fields` is spread
 * last and can replace any default, as `bank_2` does with its counts: 9 correct out of 12 uses
 * make a rate of 75. Its loose type means that a misspelt field name goes unnoticed.
 */
const question = (id: string, word: string, fields: Record<string, unknown>) => ({
  ...seedDates,
  id,
  question_uid: id,
  word_id: `word_${word}`,
  word_text: word,
  exam_profile: "general",
  learner_level: "intermediate",
  difficulty_level: 1,
  source_type: "manual",
  source_module: "manual",
  generated_by: "admin",
  usage_count: 0,
  correct_count: 0,
  wrong_count: 0,
  correct_rate: 0,
  ...fields,
});

/** What editors are working on. None of them reaches a learner yet. */
export const seedBankQuestions = () => [
  question("bank_1", "light", {
    question_type: "collocation_choice",
    skill_type: "collocation",
    prompt: "“开灯”用英语怎么说？",
    options: ["switch on the light", "open the light", "start the light"],
    correct_answer: "switch on the light",
    explanation: "灯用 switch on 或 turn on，不用 open。",
    applicable_review_ratings: [2, 3],
    quality_status: "draft",
  }),
  // Older rows hold lists as text, and levels as words.
  question("bank_2", "bridge", {
    question_type: "en_to_cn",
    skill_type: "meaning",
    prompt: "bridge 最常见的中文含义是？",
    options: "桥|河岸|隧道|街道",
    correct_answer: "桥",
    explanation: "bridge 的常见中文含义是：桥",
    applicable_review_ratings: "1,2",
    difficulty_level: "easy",
    learner_level: "beginner",
    source_type: "ai_generated",
    ai_provider: "openai",
    quality_status: "needs_review",
    usage_count: 12,
    correct_count: 9,
    wrong_count: 3,
    correct_rate: 75,
  }),
  question("bank_3", "run", {
    question_type: "context_meaning",
    skill_type: "context",
    prompt: "She runs a small bakery. 这里的 run 是什么意思？",
    options: ["经营", "跑步", "流动"],
    correct_answer: "经营",
    explanation: "run 后面接店铺或公司时，意思是“经营”。",
    applicable_review_ratings: [3, 4],
    learner_level: "college",
    quality_status: "rejected",
  }),
];
