import { readStoredJson, writeStorage } from "@/platform/storage";

export type CostRisk = "none" | "db" | "ai" | "tts" | "audio-download" | "external-api";

export interface RequestDiagnosticEvent {
  type: string;
  source: string;
  cacheKey: string | null;
  wordId: string | null;
  page: string;
  timestamp: string;
  fromCache: boolean;
  triggeredBy: string | null;
  costRisk: CostRisk;
}

const STORAGE_KEY = "quillmere-request-diagnostics-v1";
export const REQUEST_DIAGNOSTICS_CHANGE_EVENT = "quillmere-request-diagnostics-change";
const REQUEST_DIAGNOSTICS_LIMIT = 1000;
const RECENT_EVENTS = 50;
const HIGH_COST_RISKS: readonly CostRisk[] = ["ai", "tts", "audio-download"];

export function readRequestDiagnostics(): RequestDiagnosticEvent[] {
  const stored = readStoredJson("session", STORAGE_KEY);
  return Array.isArray(stored) ? (stored as RequestDiagnosticEvent[]) : [];
}

function writeRequestDiagnostics(events: RequestDiagnosticEvent[]): void {
  writeStorage("session", STORAGE_KEY, JSON.stringify(events.slice(-REQUEST_DIAGNOSTICS_LIMIT)));
  if (typeof window !== "undefined") {
    window.dispatchEvent(new Event(REQUEST_DIAGNOSTICS_CHANGE_EVENT));
  }
}

/** Notes one request or cache decision. Never fails and never holds up the request. */
export function recordRequestDiagnostic(
  fields: Partial<RequestDiagnosticEvent>,
): RequestDiagnosticEvent {
  const event: RequestDiagnosticEvent = {
    type: fields.type || "unknown",
    source: fields.source || "unknown",
    cacheKey: fields.cacheKey || null,
    wordId: fields.wordId || null,
    page: fields.page || (typeof window === "undefined" ? "" : window.location.pathname),
    timestamp: fields.timestamp || new Date().toISOString(),
    fromCache: fields.fromCache ?? false,
    triggeredBy: fields.triggeredBy || null,
    costRisk: fields.costRisk || "none",
  };
  writeRequestDiagnostics([...readRequestDiagnostics(), event]);
  return event;
}

export function clearRequestDiagnostics(): void {
  writeRequestDiagnostics([]);
}

function countBy(events: RequestDiagnosticEvent[], field: "type" | "source" | "costRisk") {
  const counts: Record<string, number> = {};
  for (const event of events) {
    const value = event[field] || "unknown";
    counts[value] = (counts[value] ?? 0) + 1;
  }
  return counts;
}

export function getRequestDiagnosticsSummary() {
  const events = readRequestDiagnostics();
  const countsByType = countBy(events, "type");
  const ofType = (type: string) => countsByType[type] ?? 0;
  const withPrefix = (prefix: string) =>
    events.filter((event) => String(event.type).startsWith(prefix)).length;

  return {
    total: events.length,
    countsByType,
    countsBySource: countBy(events, "source"),
    costRiskCounts: countBy(events, "costRisk"),
    wordV2Requests: withPrefix("WordV2."),
    wordSenseRequests: withPrefix("WordSense."),
    advancedFetch: ofType("Advanced.fetch"),
    advancedCacheHit: ofType("Advanced.cacheHit"),
    advancedCacheMiss: ofType("Advanced.cacheMiss"),
    userProgressRequests: ofType("UserWordProgress.filter"),
    audioFileCacheHit: ofType("audioFileCache.hit"),
    audioFileCacheMiss: ofType("audioFileCache.miss"),
    generateWordSensesCalls: ofType("generateWordSenses"),
    generateAdvancedContentCalls: ofType("generateAdvancedContent"),
    ttsCacheCalls: ofType("ttsCache"),
    audioDownloads: ofType("audioFileCache.write"),
    highCostRequests: events.filter((event) => HIGH_COST_RISKS.includes(event.costRisk)).length,
    recentEvents: events.slice(-RECENT_EVENTS).reverse(),
  };
}

export type RequestDiagnosticsSummary = ReturnType<typeof getRequestDiagnosticsSummary>;

export function logRequestDiagnostics(): RequestDiagnosticsSummary {
  const summary = getRequestDiagnosticsSummary();
  console.info("[Request Diagnostics]", summary);
  return summary;
}
