import { queryClient } from "@/api/queryClient";
import { stripAdvancedContent, wordQuery } from "@/words/api/wordService";
import type { ReviewItem } from "./reviewItem";

const whenIdle = () =>
  new Promise<void>((resolve) => {
    if ("requestIdleCallback" in window) window.requestIdleCallback(() => resolve());
    else setTimeout(resolve, 50);
  });

/**
 * Lets the page of each word open without a request. One at a time while nothing else goes on: each
 * write has the cache look through all its words for the stored snapshot.
 */
export async function seedWordCache(items: readonly ReviewItem[]): Promise<void> {
  for (const { word } of items) {
    // oxlint-disable-next-line no-await-in-loop
    await whenIdle();
    const { queryKey } = wordQuery(word.id);
    // What is there already may be a fuller record than a review card.
    if (word.id && queryClient.getQueryData(queryKey) === undefined) {
      queryClient.setQueryData(queryKey, stripAdvancedContent(word));
    }
  }
}
