import { withDeadline } from "@/api/deadline";
import { invokeFunction } from "@/api/localApi";
import { unwrapServiceReply } from "@/api/serviceReply";
import { write } from "@/api/write";
import { userWordProgressQueryKey } from "./userProgress";

const ACTIONS = { master: "markWordMasteredFromCard", unmaster: "unmarkWordMastered" };

interface MasteredWord {
  wordId: string;
  wordRef?: string | null | undefined;
  vocabularyId?: string | null | undefined;
}

/** Marks a word as mastered, outside of the learn queue, or takes that back. */
export const masteryWrite = (userEmail: string, { wordId, wordRef, vocabularyId }: MasteredWord) =>
  write(
    async (kind: keyof typeof ACTIONS) => {
      const action = ACTIONS[kind];
      const request = invokeFunction("learnQueueService", {
        action,
        user_email: userEmail,
        vocabulary_id: vocabularyId ?? undefined,
        word_ref: wordRef ?? undefined,
        word_id: wordId,
        request_id: `${kind}_${wordId}_${Date.now()}`,
      });
      const reply = await withDeadline(request);
      const { ok, error } = unwrapServiceReply<{ ok?: boolean; error?: string }>(reply);
      if (!ok) throw new Error(error || `${action} failed`);
    },
    () => [userWordProgressQueryKey(userEmail, wordId)],
  );
