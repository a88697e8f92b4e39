import { useEffect, useState } from "react";
import { holdSnapshots } from "@/api/queryPersist";
import type { LearnQueueCard } from "@/study/api/learnQueue";
import { cardKey } from "./learnQueue";

/** As long as the card's transition takes. */
const EXCHANGE_MS = 300;

const prefersStillness = () => window.matchMedia("(prefers-reduced-motion: reduce)").matches;

/** Keeps the old card on the screen until it has left; only then the new one enters. */
export function useCardExchange(card: LearnQueueCard): {
  shown: LearnQueueCard;
  isLeaving: boolean;
} {
  const [held, setHeld] = useState(card);
  const isLeaving = cardKey(held) !== cardKey(card);

  useEffect(() => {
    if (!isLeaving) return undefined;
    holdSnapshots(2 * EXCHANGE_MS);
    const timer = setTimeout(() => setHeld(card), prefersStillness() ? 0 : EXCHANGE_MS);
    return () => clearTimeout(timer);
  }, [isLeaving, card]);

  return { shown: isLeaving ? held : card, isLeaving };
}
