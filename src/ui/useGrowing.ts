import { useCallback, useState } from "react";

const STEP = 10;
/** Ahead of the reader's eyes. */
const AHEAD = "1500px";

/**
 * The first entries of a long list, and more as one scrolls there: hundreds at once would block the
 * page. `watchEnd` is the ref of an element that follows them.
 */
export function useGrowing<Item extends { id: string }>(items: readonly Item[]) {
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

  return { shown: items.slice(0, drawn), hasMore: drawn < items.length, watchEnd };
}
