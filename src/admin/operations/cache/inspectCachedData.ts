/** Keys of a quiz under way and of running generations, which belong to one visit only. */
const FORBIDDEN_CACHE_KEYS: readonly string[] = [
  "questions",
  "currentQ",
  "answers",
  "selectedOption",
  "correctIndex",
  "shuffledOptions",
  "aiGenerationInFlight",
];
const FORBIDDEN_CACHE_SUBSTRINGS: readonly string[] = ["speechSynthesis", "ttsCache in-flight"];

export interface DataFindings {
  /** Each name once: keys in the order met, then texts. */
  forbidden: string[];
  advancedContentCount: number;
  sizeBytes: number;
}

function jsonText(value: unknown): string {
  try {
    return JSON.stringify(value ?? {});
  } catch {
    return "";
  }
}

export const jsonByteSize = (value: unknown) => new Blob([jsonText(value)]).size;

/** Walks the data of one cached query once, and makes its text once: together they may be megabytes. */
export function inspectCachedData(data: unknown): DataFindings {
  const forbidden = new Set<string>();
  let advancedContentCount = 0;
  const walk = (value: unknown): void => {
    if (typeof value !== "object" || value === null) return;
    if (Array.isArray(value)) return value.forEach(walk);
    for (const [key, inner] of Object.entries(value)) {
      if (FORBIDDEN_CACHE_KEYS.includes(key)) forbidden.add(key);
      if (key === "advanced_content" && inner !== undefined) advancedContentCount += 1;
      walk(inner);
    }
  };
  walk(data);
  const text = jsonText(data);
  for (const part of FORBIDDEN_CACHE_SUBSTRINGS) if (text.includes(part)) forbidden.add(part);
  return { forbidden: [...forbidden], advancedContentCount, sizeBytes: new Blob([text]).size };
}
