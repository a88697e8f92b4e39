/*
 * Runs the template generation for one word from the typed input to the saved questions. It finds
 * the word, reads its senses, possible distractors and the existing bank side by side, and passes
 * them to generateTemplateQuestions. The results are then validated, compared with the bank and
 * created one after another. What is not saved joins the skipped list with a reason, and each step
 * leaves a diagnostic note.
 */
import { entityClient, rawEntityClient } from "@/api/entities";
import { recordRequestDiagnostic } from "@/api/requestDiagnostics";
import { unhurriedWrite } from "@/api/write";
import { vocabularyWord, type WordV2 } from "@/words/api/records";
import { getWordsByIdsRaw } from "@/words/api/wordService";
import { listReinforcementQuestions, reinforcementQuestionsQuery } from "../api/bankQuestions";
import {
  isDuplicateBankQuestion,
  validateReinforcementQuestion,
  type QuestionInput,
} from "../model/bankQuestionRules";
import { createReinforcementQuestion } from "../model/bankQuestionWrites";
import { generateTemplateQuestions, type TemplateSkipEntry } from "./generateTemplateQuestions";
import type { DistractorSense, TemplateQuestionType } from "./templateDrafts";

/**
 * Limits the neighbours gathered, the rows read from each vocabulary, and the general lists of
 * words and senses.
 */
const POOL_SIZE = 500;
/** Fewer neighbours than this give poor wrong answers. */
const ENOUGH_NEIGHBOURS = 20;

const words = rawEntityClient<WordV2>("WordV2");
const senses = rawEntityClient<DistractorSense>("WordSense");
const vocabularyWords = entityClient("VocabularyWord", vocabularyWord);

async function findWordByTextOrId(typed: string): Promise<WordV2> {
  const text = typed.trim();
  if (!text) throw new Error("请输入 word 或 word_id");
  // Any failure of the lookup by id counts as "no such id", so the same text is then tried as a
  // word.
  const byId = await words.get(text).catch(() => null);
  if (byId) return byId;
  const [byText] = await words.filter({ word: text }, "word", 1);
  if (!byText) throw new Error(`未找到 WordV2：${text}`);
  return byText;
}

/** The other words of the vocabularies that the word stands in. */
async function collectVocabularyNeighbourWords({ id }: WordV2): Promise<WordV2[]> {
  const memberships = await vocabularyWords.filter({ word_id: id }, "-created_date", 5);
  const ids = new Set<string>();
  for (const { vocabulary_id } of memberships) {
    // Once the set is full the remaining vocabularies are passed over without a request.
    if (!vocabulary_id || ids.size >= POOL_SIZE) continue;
    // The next vocabulary is read only when this one is not enough.
    // oxlint-disable-next-line no-await-in-loop
    const rows = await vocabularyWords.filter({ vocabulary_id }, "-created_date", POOL_SIZE);
    for (const { word_id } of rows) {
      // The word itself stands in its own vocabularies and must not become its own distractor; the
      // set drops words that several vocabularies share.
      if (word_id && word_id !== id && ids.size < POOL_SIZE) ids.add(word_id);
    }
  }
  return getWordsByIdsRaw([...ids]);
}

export interface TemplateRunInput {
  wordOrId: string;
  examProfile: string;
  learnerLevel: string;
  questionTypes: readonly TemplateQuestionType[];
  maxQuestions: number;
}

export interface TemplateGenerationResult {
  saved: QuestionInput[];
  skipped: TemplateSkipEntry[];
}

async function generateAndSaveTemplateQuestions(
  input: TemplateRunInput,
): Promise<TemplateGenerationResult> {
  const note = (event: string, fields: { cacheKey?: string; triggeredBy?: string }) =>
    recordRequestDiagnostic({
      type: `reinforcementTemplate.${event}`,
      source: "generateAndSaveTemplateQuestions",
      ...fields,
    });

  note("generate", { cacheKey: input.wordOrId });
  const word = await findWordByTextOrId(input.wordOrId);
  // Nothing is written until all five reads are in, so a failed one ends the run with the bank
  // unchanged.
  const [ownSenses, neighbours, firstWords, firstSenses, bank] = await Promise.all([
    senses.filter({ word_id: word.id }, "sense_order", 50),
    collectVocabularyNeighbourWords(word),
    words.list("word", POOL_SIZE),
    senses.list("word", POOL_SIZE),
    listReinforcementQuestions(),
  ]);
  // Replaces rather than tops up: with 19 neighbours the general list is used alone, with 20 the
  // neighbours alone.
  const pool = neighbours.length >= ENOUGH_NEIGHBOURS ? neighbours : firstWords;
  // maxQuestions is applied in this call, before validation and the check for duplicates, so a run
  // may save fewer than that and no further type fills the gap.
  const { questions, skipped } = generateTemplateQuestions({
    ...input,
    word,
    senses: ownSenses,
    advancedContent: word.advanced_content,
    distractorWords: pool.filter(({ id }) => id !== word.id),
    distractorSenses: firstSenses.filter(({ word_id }) => word_id !== word.id),
  });

  const saved: QuestionInput[] = [];
  for (const generated of questions) {
    // From here on the validator's question is used, not the generated one, so the comparison and
    // the save see the same values.
    const { errors, question } = validateReinforcementQuestion(generated);
    const { question_type } = question;
    if (errors.length > 0) {
      skipped.push({ question_type, reason: "validation_failed", errors });
      note("skipped", { triggeredBy: "validation_failed" });
    } else if ([...bank, ...saved].some((row) => isDuplicateBankQuestion(row, question))) {
      // The bank was read once at the start, so the questions saved in this run are compared as
      // well.
      skipped.push({ question_type, reason: "duplicate" });
      note("duplicate", { cacheKey: word.id });
    } else {
      // In this order, and none after one that has failed.
      // oxlint-disable-next-line no-await-in-loop
      await createReinforcementQuestion(question);
      // Reached only after the creation succeeded. A failed one throws out of the run, and the
      // questions created before it stay in the bank.
      saved.push(question);
      note("saved", { cacheKey: word.id });
    }
  }
  return { saved, skipped };
}

export const templateGenerationWrite = unhurriedWrite(generateAndSaveTemplateQuestions, () => [
  reinforcementQuestionsQuery().queryKey,
]);
