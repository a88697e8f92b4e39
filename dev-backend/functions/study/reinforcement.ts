import { flag, list, number, text } from "../../readers";
import type { StoredRecord, UserRecord, WordRecord } from "../../records";
import { membershipRequired, Refusal } from "../../refusal";
import type { World } from "../../world";
import { capabilityValue } from "../account/session";
import type { Context, FunctionTable } from "../types";
import {
  bankQuestions,
  countAnswer,
  createQuestions,
  meaningsOf,
  type Question,
} from "./reinforcementQuestions";

/** The quiz rounds are the records of the entity "ReinforcementSession". */
interface Session extends StoredRecord {
  ref: string;
  user_email: string;
  /** The review round whose words are practised. */
  review_run_id: string;
  status: "active" | "completed";
  questions: Question[];
  answers: unknown[];
  result_summary: Record<string, number> | null;
}

const DAILY_QUESTIONS = 30;

export const reinforcementFunctions: FunctionTable = {
  getReviewQuestionBankPractice: (payload, context) => {
    const { world, requireUser } = context;
    const user = requireUser();
    const review_run_id = text(payload.reviewRunId);
    const maxQuestions = number(payload.maxQuestions, 15);
    const rounds = sessions(world, { user_email: user.email });
    const reviewed = reviewedWords(world, user, review_run_id);
    const words = reviewed.map(({ word }) => word);
    const supplied = words.filter((word) => meaningsOf(word).length > 0);
    const questions = [
      ...reviewed.flatMap(({ word, rating }) => bankQuestions(world, word, rating)),
      ...createQuestions(context, supplied, rounds.length),
    ].slice(0, maxQuestions);
    if (flag(payload.previewOnly)) {
      return {
        canStart: questions.length > 0,
        stats: {
          availableQuestionCount: questions.length,
          wordsNeedingSupply: words.length - supplied.length,
        },
      };
    }

    const usage = dailyUsage(context, user);
    const roundsLimit = capabilityValue(world, user, "daily_reinforcement_rounds_limit");
    if (usage.limited && usage.remaining === 0) throw limitReached("limit", usage);
    if (typeof roundsLimit === "number" && usage.rounds >= roundsLimit) {
      throw limitReached("rounds_limit", { limit: roundsLimit, used: usage.rounds });
    }
    if (questions.length === 0) return { ok: false, error: "no_questions_available" };
    const ref = world.newId("quiz");
    world.records("ReinforcementSession").create({
      ref,
      user_email: user.email,
      review_run_id,
      status: "active",
      questions: usage.limited ? questions.slice(0, usage.remaining) : questions,
      answers: [],
      result_summary: null,
    });
    return { ref };
  },

  getDailyReinforcementUsage: (_payload, context) => dailyUsage(context, context.requireUser()),

  getReinforcementSessionByRef: (payload, { world, requireUser }) => {
    const user_email = requireUser().email;
    const [session] = sessions(world, { ref: text(payload.ref), user_email });
    if (!session) return { ok: false, error: "session_not_found" };
    const { id, status, result_summary, questions, review_run_id } = session;
    return { session_id: id, status, result_summary, questions, review_run_id };
  },

  submitReviewReinforcementResult: (payload, { world, requireUser }) => {
    const user_email = requireUser().email;
    const [session] = sessions(world, { id: text(payload.sessionId), user_email });
    if (!session) throw new Refusal(404, { error: "session_not_found" });
    if (session.status === "completed") {
      throw new Refusal(409, {
        error: "session_already_completed",
        message: "This practice round has been handed in before.",
      });
    }
    const answers = list(payload.answers) as { question_id: string; selected_answer: unknown }[];
    const graded = session.questions.map(({ question_id, correct_answer }) => {
      const given = answers.find((answer) => answer.question_id === question_id)?.selected_answer;
      const grade = { skipped: !given, correct: given === correct_answer };
      countAnswer(world, question_id, grade.skipped, grade.correct);
      return grade;
    });
    const total_count = graded.length;
    const correct_count = graded.filter(({ correct }) => correct).length;
    const skipped_count = graded.filter(({ skipped }) => skipped).length;
    const wrong_count = total_count - correct_count - skipped_count;
    const result_summary = { total_count, correct_count, wrong_count, skipped_count };
    world
      .records("ReinforcementSession")
      .update(session.id, { status: "completed", answers, result_summary });
    return { result_summary };
  },

  explainReviewQuestion: (payload, { world, requireUser, locale }) => {
    if (capabilityValue(world, requireUser(), "can_view_ai_explanation") !== true) {
      throw membershipRequired("can_view_ai_explanation");
    }
    const [answer, selected] = [text(payload.correct_answer), text(payload.selected_answer)];
    const lines =
      locale === "en"
        ? [
            `**${answer}** is the right answer.`,
            `Your answer: ${selected}`,
            "Say it in a sentence.",
          ]
        : [`正确答案是 **${answer}**。`, `你的回答：${selected}`, "试着用它造一个句子，记得更牢。"];
    return { content: `${lines[0]}\n\n- ${lines[1]}\n- ${lines[2]}` };
  },
};

const sessions = (world: World, filters: Partial<Session>) =>
  world.records("ReinforcementSession").filter(filters) as Session[];

const limitReached = (limit: "limit" | "rounds_limit", extra: Record<string, unknown>) =>
  new Refusal(403, {
    error: `daily_reinforcement_${limit}_reached`,
    reason: `daily_reinforcement_${limit}_reached`,
    feature: `daily_reinforcement_${limit}`,
    ...extra,
  });

/** A question counts from the moment it is handed out. */
function dailyUsage({ world, today }: Context, user: UserRecord) {
  const midnight = new Date(`${today()}T00:00:00`).toISOString();
  const rounds = sessions(world, { user_email: user.email }).filter(
    ({ created_date }) => created_date >= midnight,
  );
  const used = rounds.reduce((sum, { questions }) => sum + questions.length, 0);
  return {
    limited: user.membership_tier_code === "registered_member",
    limit: DAILY_QUESTIONS,
    used,
    remaining: Math.max(0, DAILY_QUESTIONS - used),
    rounds: rounds.length,
  };
}

interface ReviewedWord {
  word: WordRecord;
  rating: number;
}

/** The weakest first. */
const reviewedWords = (world: World, user: UserRecord, review_run_id: string): ReviewedWord[] =>
  world
    .records("ReviewResult")
    .filter({ user_email: user.email, review_run_id }, { orderBy: "rating" })
    .flatMap(({ word_id, rating }) => {
      const word = world.records("WordV2").get(text(word_id));
      return word ? { word, rating: number(rating) } : [];
    });
