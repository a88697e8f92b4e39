import type { ComponentProps, ReactNode } from "react";
import { cn } from "./cn";
import { Parts } from "./ErrorBoundary";
import { PageHeader } from "./PageHeader";

interface PageProps extends Partial<ComponentProps<typeof PageHeader>> {
  /** One task, a list to read, cards side by side, or tables and boards. */
  width?: keyof typeof WIDTHS;
  /**
   * Takes the height that the window has left, for a `BottomBar`: on phones, or on every screen.
   * "window" takes no more than that either: what is longer scrolls in a part of the page.
   */
  fills?: keyof typeof HEIGHTS;
  children: ReactNode;
}

const WIDTHS = { task: "max-w-2xl", list: "max-w-3xl", wide: "max-w-4xl", full: "max-w-none" };

// Less what the layout keeps free below the page and, on wide screens, its header.
const ON_PHONES = "max-md:min-h-[calc(100dvh-var(--foot)-1.5rem)]";
const HEIGHTS = {
  phone: ON_PHONES,
  always: `${ON_PHONES} md:min-h-[calc(100dvh-var(--foot)-6.5rem)]`,
  // Held sideways, a phone would leave no room between head and buttons.
  window:
    "flex h-[calc(100dvh-var(--foot)-1.5rem)] min-h-96 [@media(max-height:30rem)]:min-h-116 flex-col md:h-[calc(100dvh-var(--foot)-6.5rem)]",
};

/** A page inside the layout: its column and its title. No page sets a width of its own. */
export function Page({ width = "list", fills, title, children, ...header }: PageProps) {
  return (
    <div
      className={cn(
        "mx-auto w-full",
        title ? "pt-safe-5 md:pt-10" : "flex flex-col gap-4 pt-safe-4 md:gap-5 md:pt-6",
        fills && HEIGHTS[fills],
        WIDTHS[width],
      )}
    >
      {title && <PageHeader title={title} {...header} />}
      <Parts>{children}</Parts>
    </div>
  );
}
