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

export const seedSupplyRequests = () => [
  supplyRequest("supply_1", "light", "pending"),
  supplyRequest("supply_2", "bridge", "in_progress"),
  supplyRequest("supply_3", "run", "resolved"),
];
