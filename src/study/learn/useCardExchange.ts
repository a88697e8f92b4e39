import { useEffect, useState } from "react";
import { holdSnapshots } from "@/api/queryPersist";
import type { LearnQueueCard } from "@/study/api/learnQueue";
import { cardKey } from "./learnQueue";

/** As long as the card's transition takes. */
const EXCHANGE_MS = 300;
/** What is pressed sooner after a word came was not meant for it, but for the one before. */
const GLANCE_MS = 150;

const prefersStillness = () => window.matchMedia("(prefers-reduced-motion: reduce)").matches;

/** Keeps the old card on the screen until it has left; only then the new one enters. */
export function useCardExchange(card: LearnQueueCard): {
  shown: LearnQueueCard;
  isLeaving: boolean;
  /** The learner has had the time to see the new word. */
  isSeen: boolean;
} {
  const [held, setHeld] = useState(card);
  const [seenKey, setSeenKey] = useState("");
  const heldKey = cardKey(held);
  const isLeaving = heldKey !== cardKey(card);

  useEffect(() => {
    if (!isLeaving) return undefined;
    holdSnapshots(2 * EXCHANGE_MS);
    const timer = setTimeout(() => setHeld(card), prefersStillness() ? 0 : EXCHANGE_MS);
    return () => clearTimeout(timer);
  }, [isLeaving, card]);

  useEffect(() => {
    const timer = setTimeout(() => setSeenKey(heldKey), GLANCE_MS);
    return () => clearTimeout(timer);
  }, [heldKey]);

  return { shown: isLeaving ? held : card, isLeaving, isSeen: seenKey === cardKey(card) };
}
