export const CHUNK_SIZE = 100;

/**
 * Works through a long list in pieces, one after the other: at once they would flood a weak connection
 * or be refused. Yields all that the pieces have brought.
 */
export async function inChunks<Item, Result>(
  items: readonly Item[],
  handle: (chunk: readonly Item[]) => Promise<readonly Result[] | void>,
): Promise<Result[]> {
  const results: Result[] = [];
  for (let start = 0; start < items.length; start += CHUNK_SIZE) {
    // oxlint-disable-next-line no-await-in-loop
    results.push(...((await handle(items.slice(start, start + CHUNK_SIZE))) ?? []));
  }
  return results;
}
