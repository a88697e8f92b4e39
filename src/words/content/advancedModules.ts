import type { ComponentType } from "react";
import type { MessageKey } from "@/i18n/translate";
import { asList } from "../api/wordDetails";
import { CuratedExamples } from "./CuratedExamples";
import { Antonyms, Collocations, Synonyms, WordFamily } from "./moduleWords";
import { hasSemanticEvolution, SemanticEvolution } from "./SemanticEvolution";
import { hasWordFormation, WordFormation } from "./WordFormation";

interface AdvancedModule {
  key: string;
  emoji: string;
  titleKey: MessageKey;
  /** What reports about the module store, in every language. */
  label: string;
  /** An empty module is left out. */
  hasContent: (value: unknown) => boolean;
  /** Gets the module as the AI wrote it: any shape is possible. */
  Content: ComponentType<{ value: unknown; wordId: string; canUseAdvancedAudio: boolean }>;
}

const hasEntries = (value: unknown) => asList(value).length > 0;

export const ADVANCED_MODULES: readonly AdvancedModule[] = [
  {
    key: "structure",
    emoji: "🔬",
    titleKey: "wordDetail.moduleNames.structure",
    label: "结构拆解",
    hasContent: hasWordFormation,
    Content: WordFormation,
  },
  {
    key: "word_family",
    emoji: "🔗",
    titleKey: "wordDetail.moduleNames.wordFamily",
    label: "词族关联",
    hasContent: hasEntries,
    Content: WordFamily,
  },
  {
    key: "collocations",
    emoji: "🔧",
    titleKey: "wordDetail.moduleNames.collocations",
    label: "搭配用法",
    hasContent: hasEntries,
    Content: Collocations,
  },
  {
    key: "synonyms",
    emoji: "🟢",
    titleKey: "wordDetail.moduleNames.synonyms",
    label: "近义词辨析",
    hasContent: hasEntries,
    Content: Synonyms,
  },
  {
    key: "antonyms",
    emoji: "🔴",
    titleKey: "wordDetail.moduleNames.antonyms",
    label: "反义词",
    hasContent: hasEntries,
    Content: Antonyms,
  },
  {
    key: "curated_examples",
    emoji: "📖",
    titleKey: "wordDetail.moduleNames.curatedExamples",
    label: "精选例句",
    hasContent: hasEntries,
    Content: CuratedExamples,
  },
  {
    key: "semantic_evolution",
    emoji: "🌱",
    titleKey: "wordDetail.moduleNames.semanticEvolution",
    label: "词义演化",
    hasContent: hasSemanticEvolution,
    Content: SemanticEvolution,
  },
];
