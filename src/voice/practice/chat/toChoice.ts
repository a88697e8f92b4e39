import type { ChatChoice, ChatOption } from "./chatTypes";

/** An option that knows what follows from it. */
export interface ChatOffer extends ChatOption {
  run: () => void;
}

export const toChoice = (offers: readonly ChatOffer[]): ChatChoice => ({
  options: offers,
  onSelect: ({ key }) => offers.find((offer) => offer.key === key)?.run(),
});
