/*
 * Supplies sample rows for the editors' side: feedback, requests for more questions, an import run
 * and voice samples. The two feedback rows differ in shape: one points to a word by `word_id`, the
 * other to a passage by `target_type` and `target_ref`, so a reader cannot count on either set of
 * fields.
 */
import { seedDates } from "./words";

/** What waits for the editors: learners' reports, and words without enough questions. */
export const seedFeedback = () => [
  {
    ...seedDates,
    id: "feedback_1",
    user_email: "paid@example.com",
    word_id: "word_light",
    word_text: "light",
    module: "核心含义",
    description: "“轻的”这个义项的例句好像放错了。",
    status: "pending",
  },
  {
    ...seedDates,
    id: "feedback_2",
    user_email: "free@example.com",
    target_type: "custom_passage",
    target_ref: "passage_7",
    target_label: "在咖啡馆点单",
    module: "篇章",
    description: "第二句读起来不自然。",
    status: "pending",
  },
];

/**
 * The three question counts are fixed and belong together: 3 needed less 1 available leaves 2
 * missing. Change them as a group.
 */
const supplyRequest = (id: string, word_text: string, status: string) => ({
  ...seedDates,
  id,
  word_id: `word_${word_text}`,
  word_text,
  reason: "insufficient_questions",
  available_question_count: 1,
  needed_question_count: 3,
  missing_question_count: 2,
  request_count: 4,
  final_rating: 2,
  last_requested_at: "2026-07-02T09:00:00.000Z",
  status,
});

/**
 * One request for each status, so that every stage from waiting to done has a row.
 */
export const seedSupplyRequests = () => [
  supplyRequest("supply_1", "light", "pending"),
  supplyRequest("supply_2", "bridge", "in_progress"),
  supplyRequest("supply_3", "run", "resolved"),
];

/** Senses that an editor has brought in. */
export const seedImportRuns = () => [
  {
    ...seedDates,
    id: "importrun_1",
    import_run_id: "run_260105",
    status: "completed",
    import_mode: "replace",
    vocabulary_name: "日常核心词",
    batch_start_index: 1,
    batch_end_index: 20,
    pos_filter: "all",
    started_at: seedDates.created_date,
    finished_at: "2026-01-05T08:02:30.000Z",
    elapsed_ms: 150_000,
    imported_count: 41,
    skipped_count: 2,
    failed_count: 0,
  },
];

/** Lines by which voices are compared. */
export const labSamples = [
  "Good evening.",
  "Are you ready to order?",
  "I'm so sorry about that.",
].map((text) => ({
  scene_label: "餐馆",
  role_label: "服务员",
  text,
  delivery_intent: "warm_greeting",
  emotion: "friendly",
}));

/**
 * Adds dates and an id to the plain `labSamples`. Ids count from 1 by position, so index 0 becomes
 * `labsample_1`, and reordering the lines moves the ids to other texts.
 */
export const seedLabSamples = () =>
  labSamples.map((sample, index) => ({ ...seedDates, ...sample, id: `labsample_${index + 1}` }));
