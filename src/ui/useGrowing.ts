import { useCallback, useEffect, useState } from "react";
import { useLocation } from "react-router";

const STEP = 10;
/** Ahead of the reader's eyes. */
const AHEAD = "1500px";

/** What was drawn at each visit: who goes back finds the page as long as it was, and his place in it. */
const drawnAtVisit = new Map<string, ReadonlySet<string>>();

/**
 * The first entries of a long list, and more as one scrolls there: hundreds at once would block the
 * page. `watchEnd` is the ref of an element that follows them. `idOf` is the same function each time, and so
 * is `frameOf`, for a list that scrolls in a frame of its own: one sees ahead only from there.
 */
export function useGrowing<Item>(
  items: readonly Item[],
  idOf: (item: Item) => string,
  frameOf?: (end: Element) => Element | null,
) {
  const { key: visit } = useLocation();
  const [drawnIds, setDrawnIds] = useState(() => drawnAtVisit.get(visit) ?? new Set<string>());
  useEffect(() => {
    // A page may have several such lists.
    drawnAtVisit.set(visit, new Set([...(drawnAtVisit.get(visit) ?? []), ...drawnIds]));
  }, [visit, drawnIds]);
  // By their ids: someone may be writing in the last one while new ones come in above it. What a search
  // has found may lie far apart, though, and thousands between it were never drawn.
  const wasDrawn = (item: Item) => drawnIds.has(idOf(item));
  const last = items.findLastIndex(wasDrawn);
  const drawn = Math.max(STEP, Math.min(last + 1, 2 * items.filter(wasDrawn).length));

  const watchEnd = useCallback(
    (end: Element | null) => {
      if (!end) return undefined;
      const observer = new IntersectionObserver(
        // A busy page hears of several at once: that it was out of sight, and that it no longer is.
        (entries) => {
          if (!entries.some(({ isIntersecting }) => isIntersecting)) return;
          setDrawnIds(new Set(items.slice(0, drawn + STEP).map(idOf)));
        },
        { root: frameOf?.(end) ?? null, rootMargin: AHEAD },
      );
      observer.observe(end);
      return () => observer.disconnect();
    },
    [items, drawn, idOf, frameOf],
  );

  return { shown: items.slice(0, drawn), hasMore: drawn < items.length, watchEnd };
}
