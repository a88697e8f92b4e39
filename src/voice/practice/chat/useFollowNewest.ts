import { useCallback, useEffect, useLayoutEffect, useRef, useState } from "react";

const CHAT_FOLLOW_THRESHOLD_PX = 96;
const CURRENT_MARGIN_PX = 12;

const prefersStillness = () => matchMedia("(prefers-reduced-motion: reduce)").matches;

/** As long as there is nothing to scroll, new posts push the others up; they must not jump. */
function slide(posts: HTMLElement, distance: number): void {
  if (distance === 0 || prefersStillness()) return;
  const from = { transform: `translateY(${distance}px)` };
  posts.animate([from, { transform: "none" }], { duration: 240, easing: "ease-out" });
}

/** Not by the area's style: what takes the focus has to be in sight at once. */
function glide(area: HTMLElement, top: number): void {
  area.scrollTo({ top, behavior: prefersStillness() ? "instant" : "smooth" });
}

/** Not by what is seen: the posts may be on their way up. */
function placeIn(area: HTMLElement, part: HTMLElement): number {
  let top = 0;
  for (
    let place: HTMLElement | null = part;
    place && place !== area;
    place = place.offsetParent as HTMLElement | null
  ) {
    top += place.offsetTop;
  }
  return top;
}

/**
 * Where the area comes to rest: at its end, or where the part begins that its page marks as
 * `data-current`, should that not fit with all that follows it. What is marked as `data-notice` is in
 * sight all the same.
 */
function restingTop(area: HTMLElement): number {
  const end = area.scrollHeight - area.clientHeight;
  const current = area.querySelector<HTMLElement>("[data-current]");
  if (!current) return end;
  const notice = area.querySelector<HTMLElement>("[data-notice]");
  const noticeEnd = notice ? placeIn(area, notice) + notice.offsetHeight + CURRENT_MARGIN_PX : 0;
  const top = Math.max(placeIn(area, current) - CURRENT_MARGIN_PX, noticeEnd - area.clientHeight);
  return Math.min(end, top);
}

/**
 * Keeps the newest content of a scrolled area in sight until the reader scrolls up. `contentSignal`
 * changes with each new post; `followEpoch` when the reader has done something and wants to see it.
 */
export function useFollowNewest(contentSignal: unknown, followEpoch?: number) {
  const area = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const following = useRef(true);
  /** Something was unfolded to be read, or is being filled in, and must not run away from the eyes. */
  const unfolded = useRef(false);
  const last = useRef({ top: 0, height: 0 });
  /** The epoch in which the reader has scrolled up; the next one ends that. */
  const [behindIn, setBehindIn] = useState<number | null>(null);
  const epoch = followEpoch ?? 0;

  const follow = useCallback(() => {
    following.current = true;
    unfolded.current = false;
    if (area.current) glide(area.current, restingTop(area.current));
  }, []);

  /** What comes by itself lies below: nobody is taken back up to it from where he reads by then. */
  const keepUp = useCallback(() => {
    requestAnimationFrame(() => {
      if (!area.current || !following.current || unfolded.current) return;
      const top = restingTop(area.current);
      if (top > area.current.scrollTop) glide(area.current, top);
    });
  }, []);

  // What is there from the beginning, as after a talk, does not rush past the eyes.
  useLayoutEffect(() => {
    if (area.current) area.current.scrollTop = restingTop(area.current);
  }, []);

  useEffect(() => {
    unfolded.current = false;
    keepUp();
  }, [contentSignal, keepUp]);

  useEffect(() => {
    if (followEpoch !== undefined) follow();
  }, [followEpoch, follow]);

  // What grows without a new post: an answer's buttons, a picture of a sound, a longer input below.
  useEffect(() => {
    const posts = content.current;
    if (!area.current || !posts) return undefined;
    let top = posts.offsetTop;
    const sizes = new ResizeObserver(() => {
      slide(posts, top - posts.offsetTop);
      top = posts.offsetTop;
      keepUp();
    });
    sizes.observe(area.current);
    sizes.observe(posts);
    return () => sizes.disconnect();
  }, [keepUp]);

  const onScroll = () => {
    if (!area.current || !content.current) return;
    const { scrollTop: top } = area.current;
    // Not the area's own: a post that is still moving into its place would seem to make it shorter.
    const { offsetHeight: height } = content.current;
    const before = last.current;
    last.current = { top, height };
    // The way down to new content, or content that has become shorter, is no wish to read above.
    const isReadersWish = top < before.top && height >= before.height;
    const above = restingTop(area.current) - top;
    if (above <= CHAT_FOLLOW_THRESHOLD_PX) following.current = true;
    else if (isReadersWish) following.current = false;
    const next = following.current ? null : epoch;
    // React renders once more also for a state that stays, and an area scrolls often.
    if (next !== behindIn) setBehindIn(next);
  };

  /** Nothing moves on under a finger. */
  const onPointerDownCapture = () => {
    const { current } = area;
    current?.scrollTo({ top: current.scrollTop, behavior: "instant" });
  };

  const onClick = ({ target }: { target: EventTarget }) => {
    if (target instanceof Element && target.closest("[aria-expanded], form"))
      unfolded.current = true;
  };

  const catchUp = () => {
    follow();
    setBehindIn(null);
  };

  return {
    area,
    content,
    isBehind: behindIn === epoch,
    catchUp,
    onScroll,
    onPointerDownCapture,
    onClick,
  };
}
