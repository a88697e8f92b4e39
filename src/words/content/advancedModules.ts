import type { ComponentType } from "react";
import { isRecord } from "@/api/readLike";
import type { ModuleKey, ModuleLabel } from "../api/feedback";
import { asList } from "../api/wordDetails";
import { CuratedExamples } from "./CuratedExamples";
import { Antonyms, Collocations, Synonyms, WordFamily } from "./moduleWords";
import { SemanticEvolution } from "./SemanticEvolution";
import { hasWordFormation, WordFormation } from "./WordFormation";

interface AdvancedModule {
  key: ModuleKey;
  emoji: string;
  /** What reports about the module store, in every language. */
  label: ModuleLabel;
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
    label: "结构拆解",
    hasContent: hasWordFormation,
    Content: WordFormation,
  },
  {
    key: "word_family",
    emoji: "🔗",
    label: "词族关联",
    hasContent: hasEntries,
    Content: WordFamily,
  },
  {
    key: "collocations",
    emoji: "🔧",
    label: "搭配用法",
    hasContent: hasEntries,
    Content: Collocations,
  },
  {
    key: "synonyms",
    emoji: "🟢",
    label: "近义词辨析",
    hasContent: hasEntries,
    Content: Synonyms,
  },
  {
    key: "antonyms",
    emoji: "🔴",
    label: "反义词",
    hasContent: hasEntries,
    Content: Antonyms,
  },
  {
    key: "curated_examples",
    emoji: "📖",
    label: "精选例句",
    hasContent: hasEntries,
    Content: CuratedExamples,
  },
  {
    key: "semantic_evolution",
    emoji: "🌱",
    label: "词义演化",
    hasContent: isRecord,
    Content: SemanticEvolution,
  },
];
