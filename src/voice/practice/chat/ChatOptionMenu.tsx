/*
 * Shows a prompt, one page of option buttons and a footer. `pageOptions` decides what is on the
 * page; when there are several pages, a button that turns them stands between the shown options
 * and the pinned ones. A press on that button changes only the local page, while a press on
 * another option goes to `onSelect`.
 */
import { ChevronRight } from "lucide-react";
import { useState, type MouseEvent } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { ignoreDoublePress } from "@/ui/doublePress";
import type { ChatChoice, ChatOption } from "./chatTypes";
import { pageOptions } from "./pageOptions";
import { SystemChatBubble } from "./SystemChatBubble";

/**
 * Reserved among the option keys: a press on an option with this key would turn the page.
 */
const PAGER_KEY = "__page";
const ENTRANCE_STEP_MS = 45;

/** The answers that one can press, at most six at a time. */
export function ChatOptionMenu({ prompt, options, onSelect, footer }: ChatChoice) {
  const { t } = useI18n();
  const keys = options.map(({ key }) => key).join("|");
  const [place, setPlace] = useState({ keys, page: 0 });
  // The page belongs to one set of keys. Setting state during render makes React start over before
  // it paints, so another set begins at page 0 and the old page number does not flash up.
  if (place.keys !== keys) setPlace({ keys, page: 0 });
  if (options.length === 0) return null;

  // With 7 plain options and 1 pinned, a page has room for 6 - 1 - 1 = 4, so the first shows four
  // and the second three. The returned page is already clamped to those that exist.
  const { shown, pinned, page, pageCount } = pageOptions(options, place.page);
  const isLastPage = page === pageCount - 1;
  const pager = {
    key: PAGER_KEY,
    label: t(isLastPage ? "chat.options.firstPage" : "chat.options.nextPage", {
      page: page + 1,
      total: pageCount,
    }),
  };
  const buttons: ChatOption[] = [...shown, ...(pageCount > 1 ? [pager] : []), ...pinned];

  const choose = (option: ChatOption, event: MouseEvent<HTMLButtonElement>) => {
    if (option.key === PAGER_KEY) {
      setPlace({ keys, page: isLastPage ? 0 : page + 1 });
      return;
    }
    ignoreDoublePress(event);
    // The button leaves with the question; by keyboard one goes on from the transcript.
    event.currentTarget.closest<HTMLElement>("[role=log]")?.focus({ preventScroll: true });
    onSelect(option);
  };

  return (
    <>
      {prompt && <SystemChatBubble>{prompt}</SystemChatBubble>}
      {/* Read out one by one as they are reached, not all at once as they come. */}
      <div aria-live="off" className="flex flex-col gap-2">
        {buttons.map((option, position) => (
          <Button
            key={option.key}
            variant={option.isNext ? "default" : option.pinned ? "ghost" : "outline"}
            disabled={option.disabled}
            className="w-full animate-fade-in justify-between rounded-xl"
            style={{
              animationDelay: `${position * ENTRANCE_STEP_MS}ms`,
              animationFillMode: "backwards",
            }}
            onClick={(event) => choose(option, event)}
          >
            <span className="truncate">{option.label}</span>
            <ChevronRight aria-hidden className={cn(!option.isNext && "text-muted-foreground")} />
          </Button>
        ))}
      </div>
      {footer}
    </>
  );
}
