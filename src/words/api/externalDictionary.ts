import { queryOptions } from "@tanstack/react-query";
import { invokeFunction } from "@/api/localApi";
import { recordRequestDiagnostic } from "@/api/requestDiagnostics";

export interface WordsApiReply {
  provider: string;
  word: string;
  /** "success", "not_found", "unconfigured"; anything else means unavailable. */
  status: string;
  /** The entry as the outside service publishes it. */
  data: unknown;
  cached?: boolean | null;
}

async function fetchWordsApiEntry(word: string): Promise<WordsApiReply> {
  const text = word.trim();
  if (!text) return { provider: "wordsapi", word: "", status: "not_found", data: null };
  recordRequestDiagnostic({
    type: "wordsApiDictionaryService.invoke",
    source: "externalDictionaryService",
    cacheKey: text.toLowerCase(),
    costRisk: "external-api",
  });
  // Not unwrapped like other replies: `data` is the entry here, and `status` stands beside it.
  const answer = await invokeFunction<(WordsApiReply & { data: unknown }) | null>(
    "wordsApiDictionaryService",
    { word: text },
  );
  // Some backends wrap it like the replies of other functions.
  const reply = answer?.status ? answer : (answer?.data as WordsApiReply | undefined);
  return reply || { provider: "wordsapi", word: text, status: "unavailable", data: null };
}

const HALF_AN_HOUR = 30 * 60 * 1000;

/** Each call costs money, so an entry is kept and no failure is repeated by itself. */
export const wordsApiQuery = (word: string) =>
  queryOptions({
    queryKey: ["wordsApiDictionary", word.toLowerCase()],
    queryFn: () => fetchWordsApiEntry(word),
    enabled: word !== "",
    staleTime: HALF_AN_HOUR,
    gcTime: HALF_AN_HOUR,
    retry: false,
  });
