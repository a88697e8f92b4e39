import { useCallback, useState, type ReactNode } from "react";

const STEP = 10;
/** Ahead of the reader's eyes. */
const AHEAD = "1500px";

interface GrowingListProps<Item> {
  items: readonly Item[];
  className?: string;
  itemClassName?: string;
  children: (item: Item) => ReactNode;
}

/** Draws the first entries, and more as one scrolls there: hundreds at once would block the page. */
export function GrowingList<Item extends { id: string }>(props: GrowingListProps<Item>) {
  const { items, className, itemClassName, children } = props;
  const [drawnIds, setDrawnIds] = useState<ReadonlySet<string>>(() => new Set());
  // By their ids: someone may be writing in the last one while new ones come in above it.
  const drawn = Math.max(STEP, items.findLastIndex(({ id }) => drawnIds.has(id)) + 1);

  const watchEnd = useCallback(
    (end: Element | null) => {
      if (!end) return undefined;
      const observer = new IntersectionObserver(
        ([entry]) => {
          if (entry?.isIntersecting)
            setDrawnIds(new Set(items.slice(0, drawn + STEP).map(({ id }) => id)));
        },
        { rootMargin: AHEAD },
      );
      observer.observe(end);
      return () => observer.disconnect();
    },
    [items, drawn],
  );

  return (
    <ul className={className}>
      {items.slice(0, drawn).map((item) => (
        <li key={item.id} className={itemClassName}>
          {children(item)}
        </li>
      ))}
      {drawn < items.length && <li ref={watchEnd} aria-hidden className="h-px" />}
    </ul>
  );
}
