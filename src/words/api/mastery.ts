import { withDeadline } from "@/api/deadline";
import { invokeFunction } from "@/api/localApi";
import { unwrapServiceReply } from "@/api/serviceReply";
import { write } from "@/api/write";
import { userWordProgressQuery } from "./userProgress";

const ACTIONS = { master: "markWordMasteredFromCard", unmaster: "unmarkWordMastered" };

interface MasteredWord {
  wordId: string;
  wordRef?: string | null | undefined;
  vocabularyId?: string | null | undefined;
}

/** Marks a word as mastered, outside of the learn queue, or takes that back. */
export function masteryWrite(userEmail: string, { wordId, wordRef, vocabularyId }: MasteredWord) {
  const progress = userWordProgressQuery(userEmail, wordId);
  return write(
    async (kind: keyof typeof ACTIONS, client) => {
      const action = ACTIONS[kind];
      const request = invokeFunction("learnQueueService", {
        action,
        user_email: userEmail,
        vocabulary_id: vocabularyId ?? undefined,
        word_ref: wordRef ?? undefined,
        word_id: wordId,
        request_id: `${kind}_${wordId}_${Date.now()}`,
      });
      try {
        const reply = await withDeadline(request);
        const { ok, error } = unwrapServiceReply<{ ok?: boolean; error?: string }>(reply);
        if (!ok) throw new Error(error || `${action} failed`);
      } catch (error) {
        // Perhaps only the answer was lost. Pressed again, the button would undo what has worked.
        const reading = client.fetchQuery({ ...progress, staleTime: 0, retry: false });
        const now = await withDeadline(reading, 10_000).catch(() => undefined);
        if (now === undefined || (now?.status === "mastered") !== (kind === "master")) throw error;
      }
    },
    () => [progress.queryKey],
  );
}
