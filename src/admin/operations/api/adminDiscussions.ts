import { queryOptions } from "@tanstack/react-query";
import { write } from "@/api/write";
import {
  deleteDiscussionMessage,
  listDiscussionsForAdmin,
  restoreDiscussionMessage,
} from "@/words/api/discussions";

export const ADMIN_DISCUSSIONS_PAGE_SIZE = 50;

const LIST = "adminDiscussions";

export interface DiscussionFilters {
  status: string;
  type: string;
  search: string;
}

const chosen = <Value extends string>(value: string) =>
  value === "all" || value === "" ? undefined : (value as Value);

export const adminDiscussionsQuery = ({ status, type, search }: DiscussionFilters, page: number) =>
  queryOptions({
    queryKey: [LIST, status, type, search, page],
    queryFn: async () => {
      const { items, total } = await listDiscussionsForAdmin({
        status: chosen(status),
        type: chosen(type),
        search: chosen(search),
        limit: ADMIN_DISCUSSIONS_PAGE_SIZE,
        offset: page * ADMIN_DISCUSSIONS_PAGE_SIZE,
      });
      return { items: items ?? [], total: total ?? 0 };
    },
    retry: 1,
  });

const stale = () => [[LIST]];

export const discussionDeletionWrite = write(deleteDiscussionMessage, stale);
export const discussionRestorationWrite = write(restoreDiscussionMessage, stale);
