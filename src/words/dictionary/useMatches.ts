import { useQuery } from "@tanstack/react-query";
import { dictionarySearchQuery } from "../api/dictionarySearch";

/** The matches of a text; those of the text before it stay until they are here. */
export const useMatches = (query: string, limit?: number) =>
  useQuery({
    ...dictionarySearchQuery(query, limit),
    // "Nothing found" belongs to its own text alone.
    placeholderData: (previous) => (previous?.results.length ? previous : undefined),
  });
