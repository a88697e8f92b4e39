import { useQueryClient } from "@tanstack/react-query";
import { useRef, useState } from "react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { deleteDiscussionMessage, wordDiscussionsQuery } from "../api/discussions";

/** What the discussion client fails with carries a text to show, or none. */
export const discussionErrorText = (error: unknown, fallback: string): string =>
  (error instanceof Error && error.message) || fallback;

export type DiscussionActions = ReturnType<typeof useDiscussionActions>;

export function useDiscussionActions(wordId: string) {
  const { t } = useI18n();
  const queryClient = useQueryClient();
  // Beside the state, which a second click within the same moment would not see yet.
  const inFlight = useRef(new Set<string>());
  const [retrying, setRetrying] = useState<ReadonlySet<string>>(new Set());
  const [isDeleting, setIsDeleting] = useState(false);

  const refresh = () =>
    queryClient.invalidateQueries({ queryKey: wordDiscussionsQuery(wordId).queryKey });

  const retry = async (key: string | null | undefined, call: () => Promise<unknown>) => {
    if (!key || inFlight.current.has(key)) return;
    const change = (apply: (keys: Set<string>) => void) => {
      apply(inFlight.current);
      setRetrying(new Set(inFlight.current));
    };
    change((keys) => keys.add(key));
    try {
      await call();
      await refresh();
    } catch (error) {
      toast.error(discussionErrorText(error, t("discussion.aiReplyFailed")));
    } finally {
      change((keys) => keys.delete(key));
    }
  };

  const remove = async (messageId: string) => {
    if (isDeleting) return;
    setIsDeleting(true);
    try {
      await deleteDiscussionMessage(messageId);
      await refresh();
    } catch (error) {
      toast.error(discussionErrorText(error, t("discussion.deleteFailed")));
    } finally {
      setIsDeleting(false);
    }
  };

  return { refresh, retry, retrying, remove, isDeleting };
}
