import type { ChatOption } from "./chatTypes";

const CHAT_OPTION_SLOTS = 6;

/** Shares the options out to pages. The pinned ones are on every page, after the button that turns it. */
export function pageOptions(options: readonly ChatOption[], wantedPage: number) {
  const pinned = options.filter((option) => option.pinned);
  const rest = options.filter((option) => !option.pinned);
  if (options.length <= CHAT_OPTION_SLOTS) return { shown: rest, pinned, page: 0, pageCount: 1 };

  const pageSize = Math.max(1, CHAT_OPTION_SLOTS - pinned.length - 1);
  const pageCount = Math.max(1, Math.ceil(rest.length / pageSize));
  const page = Math.min(wantedPage, pageCount - 1);
  const shown = rest.slice(page * pageSize, (page + 1) * pageSize);
  return { shown, pinned, page, pageCount };
}
