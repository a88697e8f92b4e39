import { asText, isRecord } from "@/api/readLike";

type Entry = string | ({ key: string } & Record<string, unknown>);

export interface TemplateVariableSpec {
  key: string;
  required?: boolean;
}

function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** A name, or a record with its key; null for what is neither. */
function normalizeTemplateVariableEntry(entry: unknown): Entry | null {
  if (typeof entry === "string") return entry.trim() || null;
  if (!isRecord(entry)) return null;
  const key = asText(entry.key || entry.name).trim();
  return key ? { ...entry, key } : null;
}

const readEntries = (list: readonly unknown[]) =>
  list.map(normalizeTemplateVariableEntry).filter((entry) => entry !== null);

/** What is declared: names between commas or line breaks, or JSON as a list or a map. */
export function parseTemplateVariablesText(text: string): Entry[] | Record<string, unknown> {
  const json = parseJson(text);
  if (Array.isArray(json)) return readEntries(json);
  if (isRecord(json)) return json;
  return readEntries(text.split(/[\r\n,]+/));
}

export function templateVariablesToText(stored: unknown): string {
  if (typeof stored !== "object" || stored === null) return asText(stored);
  const isNames = Array.isArray(stored) && stored.every((entry) => typeof entry === "string");
  return isNames ? stored.join(", ") : JSON.stringify(stored, null, 2);
}

/** The declared variables, each of which gets an input. */
export function parseTemplateVariableSpecs(text: string): TemplateVariableSpec[] {
  const declared = parseTemplateVariablesText(text);
  if (Array.isArray(declared)) {
    return declared.map((entry) =>
      typeof entry === "string"
        ? { key: entry }
        : { key: entry.key, required: entry.required === true },
    );
  }
  return Object.entries(declared).map(([key, value]) => ({
    key,
    required: value === true || (isRecord(value) && value.required === true),
  }));
}

const SAMPLE_LINK = "https://example.com/verify";
const NUMBERS = new Set(["hour", "day", "count", "number"]);

/** By whole words: "discount_code" and "birthday_text" are no numbers. */
export const isNumericVariable = (name: string) =>
  name
    .replace(/([a-z\d])([A-Z])/g, "$1_$2")
    .toLowerCase()
    .split(/[^a-z]+/)
    .some((word) => NUMBERS.has(word.replace(/s$/, "")));

export function sampleTemplateVariableValue(name: string): string | number {
  const has = (...parts: string[]) => parts.some((part) => name.toLowerCase().includes(part));
  if (has("url")) return SAMPLE_LINK;
  if (isNumericVariable(name)) return 24;
  if (has("email")) return "learner@example.com";
  if (has("code")) return "DEMO-CODE-123";
  if (has("date", "time")) return "2026-08-24";
  return `示例${name}`;
}

const LABELS = new Map([
  ["verifyUrl", "验证链接"],
  ["verification_url", "验证链接"],
  ["expiryHours", "有效小时数"],
  ["expiry_hours", "有效小时数"],
  ["user_name", "用户名称"],
]);
export const templateVariableLabel = (name: string) => LABELS.get(name) ?? name;

const toText = (values: object) => JSON.stringify(values, null, 2);

/** Values to try a template with: those that most templates know, and the declared ones. */
export function buildSampleTemplateVariables(declaration: string): string {
  const values = new Map<string, unknown>([
    ["user_name", "示例用户"],
    ["verifyUrl", SAMPLE_LINK],
    ["expiryHours", 24],
  ]);
  for (const { key } of parseTemplateVariableSpecs(declaration)) {
    if (!values.has(key)) values.set(key, sampleTemplateVariableValue(key));
  }
  return toText(Object.fromEntries(values));
}

/** Null when the text is no JSON object; an empty text is an empty one. */
export function parseJsonObjectText(text: string): Record<string, unknown> | null {
  const json = text.trim() ? parseJson(text) : {};
  return isRecord(json) ? json : null;
}

/** The test variables with one of them typed anew. An emptied number is no 0. */
export function withTestVariable(text: string, name: string, typed: string): string {
  const number = Number(typed);
  const isNumber = typed !== "" && isNumericVariable(name) && Number.isFinite(number);
  return toText({ ...parseJsonObjectText(text), [name]: isNumber ? number : typed });
}
