import { entityClient } from "@/api/entities";
import { write } from "@/api/write";
import type { MessageKey } from "@/i18n/translate";
import type { WordFeedback } from "./records";

/** The parts of a word's content that can be edited, by the key under which they are stored. */
export const MODULE_KEY_LABELS = {
  senses: "wordDetail.moduleNames.coreMeanings",
  structure: "wordDetail.moduleNames.structure",
  word_family: "wordDetail.moduleNames.wordFamily",
  collocations: "wordDetail.moduleNames.collocations",
  synonyms: "wordDetail.moduleNames.synonyms",
  antonyms: "wordDetail.moduleNames.antonyms",
  curated_examples: "wordDetail.moduleNames.curatedExamples",
  semantic_evolution: "wordDetail.moduleNames.semanticEvolution",
} as const satisfies Record<string, MessageKey>;

export type ModuleKey = keyof typeof MODULE_KEY_LABELS;

export const isModuleKey = (value: unknown): value is ModuleKey =>
  typeof value === "string" && Object.hasOwn(MODULE_KEY_LABELS, value);

/** The labels that reports store, in every language of the screen. */
export const MODULE_ZH_LABELS = {
  单词卡: "wordDetail.moduleNames.wordCard",
  核心含义: "wordDetail.moduleNames.coreMeanings",
  进阶学习: "wordDetail.moduleNames.advancedLearning",
  讨论区: "wordDetail.moduleNames.discussion",
  结构拆解: "wordDetail.moduleNames.structure",
  词族关联: "wordDetail.moduleNames.wordFamily",
  搭配用法: "wordDetail.moduleNames.collocations",
  近义词辨析: "wordDetail.moduleNames.synonyms",
  反义词: "wordDetail.moduleNames.antonyms",
  精选例句: "wordDetail.moduleNames.curatedExamples",
  词义演化: "wordDetail.moduleNames.semanticEvolution",
  语音讲解: "wordDetail.moduleNames.audioExplanation",
} as const satisfies Record<string, MessageKey>;

export type ModuleLabel = keyof typeof MODULE_ZH_LABELS;

const namesByZhLabel = new Map<string, MessageKey>(Object.entries(MODULE_ZH_LABELS));

/** The module that a report's label stands for; null for a block that cannot be edited. */
export function moduleKeyFromZhLabel(label: string | null | undefined): ModuleKey | null {
  const name = namesByZhLabel.get(label ?? "");
  return (
    Object.keys(MODULE_KEY_LABELS).find(
      (key): key is ModuleKey => isModuleKey(key) && MODULE_KEY_LABELS[key] === name,
    ) ?? null
  );
}

interface ModuleName {
  moduleKey?: string | null;
  moduleZhLabel?: string | null;
}

/** An unknown module is its own name. */
export function getFeedbackModuleLabel(
  { moduleKey, moduleZhLabel }: ModuleName,
  t: (key: MessageKey) => string,
): string {
  const name = isModuleKey(moduleKey)
    ? MODULE_KEY_LABELS[moduleKey]
    : namesByZhLabel.get(moduleZhLabel ?? "");
  return name ? t(name) : moduleZhLabel || moduleKey || "";
}

/** What a report is about when it is not a word. */
export interface FeedbackTarget {
  type: string;
  ref: string;
  label?: string | null;
}

export interface FeedbackReport {
  wordId: string;
  wordText: string;
  /** The Chinese label of the reported block. */
  module: string;
  target?: FeedbackTarget | null | undefined;
  userEmail: string | null | undefined;
  description: string;
}

/** Null when there is nothing to report. */
export function buildWordFeedbackPayload(report: FeedbackReport): WordFeedback | null {
  const { wordId, wordText, module, target, userEmail } = report;
  const description = report.description.trim();
  if (!description) return null;
  return {
    ...(target
      ? { target_type: target.type, target_ref: target.ref, target_label: target.label ?? null }
      : { word_id: wordId, word_text: wordText }),
    module,
    feedback_type: module,
    description,
    content: description,
    user_email: userEmail ?? "",
    status: "pending",
  };
}

async function sendWordFeedback(report: FeedbackReport): Promise<void> {
  const payload = buildWordFeedbackPayload(report);
  if (payload) await entityClient<WordFeedback>("WordFeedback").create(payload);
}

export const wordFeedbackWrite = write(sendWordFeedback);
