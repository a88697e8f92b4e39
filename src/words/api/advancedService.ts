import { queryOptions, type QueryClient } from "@tanstack/react-query";
import { entityClient } from "@/api/entities";
import { invokeFunction, invokeFunctionRaw, type Payload } from "@/api/localApi";
import { QUERY_KEY_PREFIXES, queryKeys } from "@/api/queryKeys";
import { isRecord } from "@/api/readLike";
import { RequestError } from "@/api/request";
import { recordRequestDiagnostic, type CostRisk } from "@/api/requestDiagnostics";
import { unwrapServiceReply } from "@/api/serviceReply";
import type { AdvancedContent, WordV2 } from "./records";

export interface AdvancedContentResult {
  wordId: string | null;
  advanced_content: AdvancedContent | null;
  advancedVersion: string | number | null;
}

interface AdvancedReply {
  ok: boolean;
  error: string;
  advanced_content: unknown;
  advanced_version: string | number | null;
}

async function callAdvanced(
  invoke: (name: string, payload: Payload) => Promise<unknown>,
  name: string,
  payload: Payload,
): Promise<Partial<AdvancedReply>> {
  const body = unwrapServiceReply<AdvancedReply>(await invoke(name, payload));
  // Read as "no content", a failure would let the next save drop every other module.
  if (body.ok === false) throw new RequestError(body.error || `${name} failed`, 200, body);
  return body;
}

const asContent = (value: unknown): AdvancedContent | null => (isRecord(value) ? value : null);

async function fetchAdvancedContent(
  wordId: string,
  invoke: typeof invokeFunction,
  source: string,
): Promise<AdvancedContentResult> {
  if (!wordId) return { wordId: null, advanced_content: null, advancedVersion: null };
  recordRequestDiagnostic({ type: "Advanced.fetch", source, wordId, costRisk: "db" });
  const body = await callAdvanced(invoke, "getAdvancedContent", { word_id: wordId });
  const content = asContent(body.advanced_content);
  recordRequestDiagnostic({
    type: content ? "Advanced.cacheHit" : "Advanced.cacheMiss",
    source,
    wordId,
    fromCache: content !== null,
  });
  return { wordId, advanced_content: content, advancedVersion: body.advanced_version ?? null };
}

const getAdvancedContent = (wordId: string) =>
  fetchAdvancedContent(wordId, invokeFunction, "advancedService.getAdvancedContent");

export const getAdvancedContentRaw = (wordId: string) =>
  fetchAdvancedContent(wordId, invokeFunctionRaw, "advancedService.getAdvancedContentRaw");

export const advancedContentQuery = (wordId: string) =>
  queryOptions({
    queryKey: queryKeys.advanced(wordId),
    queryFn: () => getAdvancedContent(wordId),
    enabled: Boolean(wordId),
    staleTime: 0,
  });

const recordChange = (type: string, operation: string, wordId: string, costRisk: CostRisk) =>
  recordRequestDiagnostic({
    type: `Advanced.${type}`,
    source: `advancedService.${operation}`,
    wordId,
    cacheKey: `advanced:${wordId}`,
    costRisk,
  });

/** Makes the advanced tab and the word page read the word again, in both content locales. */
function syncAdvancedQueries(queryClient: QueryClient | undefined, wordId: string): void {
  if (!queryClient || !wordId) return;
  recordChange("invalidate", "syncAdvancedQueries", wordId, "none");
  void queryClient.invalidateQueries({ queryKey: QUERY_KEY_PREFIXES.advanced(wordId) });
  void queryClient.invalidateQueries({ queryKey: QUERY_KEY_PREFIXES.word(wordId) });
}

/** A member's first generation. The backend decides whether it may be saved. */
export async function generateInitialAdvancedContent(
  wordId: string,
  content: AdvancedContent,
  queryClient: QueryClient,
): Promise<AdvancedContent | null> {
  if (!wordId) return null;
  recordChange("generate", "generateInitialAdvancedContent", wordId, "db");
  const body = await callAdvanced(invokeFunction, "saveAdvancedContent", {
    word_id: wordId,
    advanced_content: content,
  });
  syncAdvancedQueries(queryClient, wordId);
  return asContent(body.advanced_content) ?? content ?? null;
}

/** An administrator's save of the whole content. */
export async function updateAdvancedContent(
  wordId: string,
  content: AdvancedContent,
  queryClient: QueryClient,
): Promise<AdvancedContent | null> {
  if (!wordId) return null;
  recordChange("update", "updateAdvancedContent", wordId, "db");
  const updated = await entityClient<WordV2>("WordV2").update(wordId, {
    advanced_content: content,
  });
  syncAdvancedQueries(queryClient, wordId);
  return updated?.advanced_content ?? content ?? null;
}

/** Replaces one module and keeps all others. */
export async function updateAdvancedContentModule(
  wordId: string,
  moduleKey: string,
  value: unknown,
  queryClient: QueryClient,
): Promise<AdvancedContent | null> {
  if (!wordId || !moduleKey) return null;
  const { advanced_content } = await getAdvancedContentRaw(wordId);
  return updateAdvancedContent(wordId, { ...advanced_content, [moduleKey]: value }, queryClient);
}
