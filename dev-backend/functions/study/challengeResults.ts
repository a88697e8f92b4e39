import { hasUnusedGift } from "../../commerce";
import { displayName } from "../../users";
import type { Context } from "../types";
import { attempts, type ChallengeAttempt, type ChallengeSet, findUser } from "./challengeRecords";
import { meaningsOf, type Question } from "./reinforcementQuestions";

export function person({ world }: Context, email: string | null) {
  const user = findUser(world, email);
  return user ? { display_name: displayName(user), short_code: user.invite_code } : null;
}

const isCorrect = ({ answers }: ChallengeAttempt, question: Question) =>
  answers.some(
    (answer) =>
      answer.question_id === question.question_id &&
      answer.selected_answer === question.correct_answer,
  );

export const scoreOf = (set: ChallengeSet, attempt: ChallengeAttempt) => ({
  correct_count: set.questions.filter((question) => isCorrect(attempt, question)).length,
  total_count: set.questions.length,
  duration_ms: attempt.answers.reduce((sum, { elapsed_ms }) => sum + elapsed_ms, 0),
});

export function creatorScore(context: Context, set: ChallengeSet) {
  const { set_token } = set;
  const baseline = attempts(context).find({ set_token, is_creator_baseline: true });
  return baseline ? scoreOf(set, baseline) : null;
}

function leaderboard(context: Context, set: ChallengeSet) {
  return attempts(context)
    .filter({ set_token: set.set_token, completed: true, counted: true })
    .filter(({ user_email }) => user_email !== null)
    .map((attempt) => ({ attempt, score: scoreOf(set, attempt) }))
    .toSorted(
      ({ score: a }, { score: b }) =>
        b.correct_count - a.correct_count || a.duration_ms - b.duration_ms,
    )
    .map(({ attempt, score }, index) => ({ attempt, score, rank: index + 1 }));
}

export function resultOf(context: Context, set: ChallengeSet, attempt: ChallengeAttempt) {
  const places = leaderboard(context, set);
  const user = findUser(context.world, attempt.user_email);
  return {
    set_token: set.set_token,
    my_invite_code: user?.invite_code ?? null,
    creator: person(context, set.creator_email),
    creator_score: creatorScore(context, set),
    ...scoreOf(set, attempt),
    rank: places.find((place) => place.attempt.id === attempt.id)?.rank ?? null,
    participant_count: places.length,
    counted: attempt.counted,
    questions: set.questions.map((question) => questionResult(context, question, attempt)),
    leaderboard: places.map(({ attempt: { user_email, is_creator_baseline }, score, rank }) => ({
      rank,
      ...person(context, user_email),
      is_creator_baseline,
      ...score,
    })),
    has_unactivated_registration_gift:
      user !== undefined && hasUnusedGift(context.world, user.email),
  };
}

function questionResult({ world }: Context, question: Question, attempt: ChallengeAttempt) {
  const { question_id, correct_answer, rendered_stem, word_id } = question;
  const record = world.records("WordV2").get(word_id);
  const given = attempt.answers.find((answer) => answer.question_id === question_id);
  const [first, ...others] = record ? meaningsOf(record) : [];
  const otherSense = others.find((sense) => sense.translation_zh === given?.selected_answer);
  return {
    question_id,
    correct: isCorrect(attempt, question),
    answered: given !== undefined,
    selected_answer: given?.selected_answer ?? "",
    correct_answer,
    rendered_stem,
    word_id,
    word: record && {
      word: record.word,
      phonetic: record.phonetic,
      pos: first?.part_of_speech,
      meaning_cn: first?.translation_zh,
    },
    sense_explanation: otherSense ? { pos: otherSense.part_of_speech } : null,
  };
}
