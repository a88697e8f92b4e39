import { randomInt } from "node:crypto";
import { number, text } from "../../readers";
import type { StoredRecord, UserRecord } from "../../records";
import { Refusal } from "../../refusal";
import type { Collection } from "../../store";
import { type World, worldState } from "../../world";
import type { Context, Payload } from "../types";
import { createQuestions, meaningsOf, type Question } from "./reinforcementQuestions";

/** The records of the entity "ChallengeSet". */
export interface ChallengeSet extends StoredRecord {
  set_token: string;
  creator_email: string;
  questions: Question[];
  revoked: boolean;
}

/** The records of "ChallengeShare": who sent the link decides whose invite code it carries. */
interface ChallengeShare extends StoredRecord {
  share_token: string;
  set_token: string;
  user_email: string;
  awarded: boolean;
}

interface ChallengeAnswer {
  question_id: string;
  selected_answer: string;
  elapsed_ms: number;
}

/** The records of "ChallengeAttempt". */
export interface ChallengeAttempt extends StoredRecord {
  set_token: string;
  /** Null while an anonymous result belongs to nobody. */
  user_email: string | null;
  answers: ChallengeAnswer[];
  completed: boolean;
  is_creator_baseline: boolean;
  /** False for a second score of the same learner. */
  counted: boolean;
  /** The invite code of the link that led here. */
  ref: string;
  anon_token: string | null;
  /** The token of the result e-mail; only its reader can register with it. */
  claim_token: string | null;
  claimed_email: string | null;
}

const isPrepared = worldState(() => ({ value: false }));

function records<T extends StoredRecord>(context: Context, entity: string) {
  const prepared = isPrepared(context.world);
  if (!prepared.value) {
    prepared.value = true;
    createSamples(context);
  }
  return context.world.records(entity) as unknown as Collection<T>;
}

export const sets = (context: Context) => records<ChallengeSet>(context, "ChallengeSet");
export const shares = (context: Context) => records<ChallengeShare>(context, "ChallengeShare");
export const attempts = (context: Context) =>
  records<ChallengeAttempt>(context, "ChallengeAttempt");

export function requireSet(context: Context, setToken: unknown): ChallengeSet {
  const found = sets(context).find({ set_token: text(setToken) });
  if (!found) throw new Refusal(404, { error: "challenge_set_not_found" });
  return found;
}

export function requireOpenSet(context: Context, setToken: unknown): ChallengeSet {
  const found = requireSet(context, setToken);
  if (found.revoked) throw new Refusal(410, { error: "challenge_set_revoked" });
  return found;
}

export const findUser = (world: World, email: string | null): UserRecord | undefined =>
  email === null ? undefined : world.records("User").find({ email });

const SHARE_ALPHABET = "0123456789abcdefghjkmnpqrstvwxyz";

export const newShareToken = (): string =>
  Array.from({ length: 8 }, () => SHARE_ALPHABET[randomInt(SHARE_ALPHABET.length)]).join("");

export const newAttempt = (setToken: string, given: Partial<ChallengeAttempt>) => ({
  set_token: setToken,
  user_email: null,
  answers: [],
  completed: false,
  is_creator_baseline: false,
  counted: true,
  ref: "",
  anon_token: null,
  claim_token: null,
  claimed_email: null,
  ...given,
});

export const publicQuestions = ({ questions }: ChallengeSet) =>
  questions.map(({ question_id, rendered_stem, options, option_display_config }) => ({
    question_id,
    rendered_stem,
    options,
    option_display_config,
  }));

/** A question that was answered before keeps its first answer. */
export function addAnswer(
  context: Context,
  attempt: ChallengeAttempt,
  payload: Payload,
  selected_answer: string,
): ChallengeAttempt {
  const question_id = text(payload.question_id);
  if (attempt.answers.some((answer) => answer.question_id === question_id)) return attempt;
  const answer = { question_id, selected_answer, elapsed_ms: number(payload.elapsed_ms) };
  const answers = [...attempt.answers, answer];
  return attempts(context).update(attempt.id, { answers }) ?? attempt;
}

/** Links that work in a fresh world: /c/<set token>, and /s<share token>. */
const SAMPLES = [
  { set_token: "sample", share_token: "readmere", size: 5, revoked: false },
  { set_token: "withdrawn", share_token: "vanyshed", size: 5, revoked: true },
  { set_token: "emptied", share_token: "emptyset", size: 0, revoked: false },
];

const SAMPLE_WORDS = ["resilient", "bridge", "light", "influence", "improve"];

/** How many of a sample's questions each player got right, and the seconds for each answer. */
const SAMPLE_PLAYERS: [email: string, correct: number, seconds: number][] = [
  ["paid@example.com", 4, 9.4],
  ["premium@example.com", 5, 12.2],
  ["admin@example.com", 3, 7],
  ["demo@example.com", 2, 6.1],
];

function createSamples(context: Context): void {
  const words = SAMPLE_WORDS.flatMap(
    (word) => context.world.records("WordV2").find({ word }) ?? [],
  );
  const questions = createQuestions(context, words, 0).slice(0, words.length);
  for (const { set_token, share_token, size, revoked } of SAMPLES) {
    const own = questions.slice(0, size).map((question) => withOtherSense(context, question));
    const [creator_email] = SAMPLE_PLAYERS[0] ?? [""];
    sets(context).create({ set_token, creator_email, questions: own, revoked });
    shares(context).create({ share_token, set_token, user_email: creator_email, awarded: true });
    for (const [user_email, correct, seconds] of SAMPLE_PLAYERS) {
      attempts(context).create(
        newAttempt(set_token, {
          user_email,
          completed: true,
          is_creator_baseline: user_email === creator_email,
          answers: own.map(({ question_id, correct_answer, options }, index) => ({
            question_id,
            selected_answer:
              index < correct
                ? correct_answer
                : (options.find((option) => option !== correct_answer) ?? ""),
            elapsed_ms: seconds * 1000,
          })),
        }),
      );
    }
  }
}

/** Another sense of the same word among the options shows why senses are learnt apart. */
function withOtherSense({ world }: Context, question: Question): Question {
  const word = world.records("WordV2").get(question.word_id);
  const other = word && meaningsOf(word)[1]?.translation_zh;
  const replaced = question.options.findLast((option) => option !== question.correct_answer);
  if (!other || question.semantic_kind !== "word_meaning_in_sentence_choice") return question;
  return {
    ...question,
    options: question.options.map((option) => (option === replaced ? other : option)),
  };
}
