import { callService } from "@/api/serviceReply";
import type { WordSense, WordV2 } from "@/words/api/records";
import { withReviewDeadline } from "./reviewDeadline";

interface MissedSensesReply {
  created: number;
  updated: number;
}

/** Notes the senses of a word that the learner does not master yet. */
export async function saveMissedSensesForWord(marked: {
  email: string;
  word: WordV2;
  senses: readonly WordSense[];
  selectedSenseIds: readonly string[];
}): Promise<Partial<MissedSensesReply>> {
  const selectedSenseIds = [...new Set(marked.selectedSenseIds.filter(Boolean))];
  if (!marked.email || !marked.word.id || selectedSenseIds.length === 0) {
    return { created: 0, updated: 0 };
  }
  return withReviewDeadline(
    callService<MissedSensesReply>("reviewProgressService", {
      action: "saveMissedWordSenses",
      email: marked.email,
      word: marked.word,
      senses: marked.senses,
      selectedSenseIds,
    }),
  );
}
