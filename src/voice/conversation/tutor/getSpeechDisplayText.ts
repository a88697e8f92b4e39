const SSML_TAGS = new Set([
  "speak",
  "break",
  "say-as",
  "audio",
  "sub",
  "p",
  "s",
  "mark",
  "prosody",
  "emphasis",
  "par",
  "seq",
  "media",
  "phoneme",
  "voice",
  "lang",
  "google:style",
  "desc",
]);

const REFERENCE = String.raw`&(?:amp|lt|gt|quot|apos|#\d+|#x[\da-f]+);`;
const NAME = String.raw`[a-z_:][\w:.-]*`;
const VALUE = `"(?:[^"<&]|${REFERENCE})*"|'(?:[^'<&]|${REFERENCE})*'`;
/** With its name, and the end of one that has no content. */
const TAG = String.raw`<(?<name>${NAME})(?![\w:.-])(?:\s*${NAME}\s*=\s*(?:${VALUE}))*\s*(?<empty>/\s*)?>`;
const CLOSING_TAG = String.raw`</(?<closed>${NAME})\s*>`;

const TAGS = new RegExp(`${TAG}|${CLOSING_TAG}`, "gi");
const MARKUP = new RegExp(`${TAG}|${CLOSING_TAG}|${REFERENCE}`, "gi");

/** Whether all known elements are closed in their order, and a "speak" stands alone. */
function isSsml(text: string): boolean {
  const open: string[] = [];
  const roots: string[] = [];
  let outside = "";
  let end = 0;
  for (const { 0: tag, index, groups } of text.matchAll(TAGS)) {
    if (open.length === 0) outside += text.slice(end, index);
    end = index + tag.length;
    const name = groups?.name ?? groups?.closed ?? "";
    if (!SSML_TAGS.has(name)) continue;
    if (groups?.closed) {
      if (open.pop() !== name) return false;
      continue;
    }
    if (open.length === 0) roots.push(name);
    if (!groups?.empty) open.push(name);
  }
  outside += text.slice(end);
  const isAlone = roots.length === 1 && !outside.trim();
  return open.length === 0 && roots.length > 0 && (isAlone || !roots.includes("speak"));
}

const ENTITIES: Readonly<Record<string, string>> = {
  amp: "&",
  lt: "<",
  gt: ">",
  quot: '"',
  apos: "'",
};

function decodeReference(reference: string): string {
  const name = reference.slice(1, -1).toLowerCase();
  if (!name.startsWith("#")) return ENTITIES[name] ?? reference;
  const code = name.startsWith("#x") ? parseInt(name.slice(2), 16) : Number(name.slice(1));
  return code <= 0x10ffff ? String.fromCodePoint(code) : reference;
}

/** What a voice is given to read, as people read it: speech markup goes, any other text stays. */
export function getSpeechDisplayText(text: string): string {
  if (!isSsml(text)) return text;
  return text
    .replace(MARKUP, (found) => (found.startsWith("<") ? "" : decodeReference(found)))
    .trim();
}
