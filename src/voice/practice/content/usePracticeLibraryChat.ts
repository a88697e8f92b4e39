/*
 * Offers the learner's saved projects as chat options, newest first, with a way back at the end.
 * The query runs while active is true, and no choice is returned otherwise. One onSelect handles
 * every option by its key: a project is opened, a retry refetches the library, and anything else
 * leaves.
 */
import { useQuery } from "@tanstack/react-query";
import { useI18n } from "@/i18n/I18nProvider";
import { readableMessage } from "@/session/readableMessage";
import { customContentLibraryQuery, type LibraryItem } from "../api/customContent";
import type { ChatChoice, PostMessage } from "../chat/chatTypes";
import { withChoiceEcho } from "../chat/withChoiceEcho";
import { libraryItemTitle, newestOfEachProject } from "./libraryItems";

/**
 * These keys share one list with the project ids, so they must differ from every id.
 */
const BACK_KEY = "__back";
const RETRY_KEY = "__retry";

interface PracticeLibraryChat {
  active: boolean;
  post: PostMessage;
  onOpen: (item: LibraryItem) => void;
  onLeave: () => void;
}

/** The choice among the learner's own material. */
export function usePracticeLibraryChat({ active, post, onOpen, onLeave }: PracticeLibraryChat) {
  const { t } = useI18n();
  const library = useQuery({ ...customContentLibraryQuery(), enabled: active });
  const projects = newestOfEachProject(library.data ?? []);

  // A failed refetch with older data at hand does not count as lost: the known projects stay on
  // offer without a retry.
  const isLost = library.isError && !library.data;

  const prompt = () => {
    // The prompt speaks for an empty list: loading, nothing saved yet, or the reason for the
    // failure.
    if (projects.length > 0) return undefined;
    if (library.isPending) return t("chat.library.loading");
    return library.data
      ? t("chat.library.empty")
      : readableMessage(library.error, t("chat.library.error"));
  };
  const choice: ChatChoice = {
    prompt: prompt(),
    options: [
      ...projects.map((item) => ({
        key: item.project_id,
        label: libraryItemTitle(item) || t("chat.library.untitled"),
      })),
      ...(isLost ? [{ key: RETRY_KEY, label: t("chat.custom.retry") }] : []),
      { key: BACK_KEY, label: t("chat.lookAround"), pinned: true },
    ],
    onSelect: ({ key }) => {
      const item = projects.find(({ project_id }) => project_id === key);
      if (item) onOpen(item);
      else if (key === RETRY_KEY) void library.refetch();
      else onLeave();
    },
  };
  return { choice: active ? withChoiceEcho(choice, post) : null };
}
