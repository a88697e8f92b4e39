/**
 * Decides whether a part of speech passes a filter: the text is lowercased, brought to a short key
 * through the aliases and compared with the wanted keys. The two names of phrases are swapped for
 * each other on the way.
 */
const ALIASES: Readonly<Record<string, string>> = {
  noun: "n",
  verb: "v",
  adjective: "adj",
  adverb: "adv",
  numeral: "num",
  number: "num",
  phrase: "phr",
  phr: "phrase",
};

const KNOWN_KEYS = "n v adj adv pron prep conj det num interj abbr phrase phr".split(" ");

/** The filter holds keys, as a list or joined by commas. Both names of phrases pass "phrase". */
export function matchesPosFilter(
  pos: string | null | undefined,
  filter: string | readonly string[],
): boolean {
  const wanted = (typeof filter === "string" ? filter.split(",") : filter)
    .map((key) => key.trim())
    .filter(Boolean);
  // An empty filter holds nothing back.
  if (wanted.length === 0 || wanted.includes("all")) return true;
  const text = (pos ?? "").trim().toLowerCase();
  const key = Object.hasOwn(ALIASES, text) ? (ALIASES[text] ?? text) : text;
  // An empty part of speech is no known key either, so it passes "other".
  if (!KNOWN_KEYS.includes(key) && wanted.includes("other")) return true;
  return wanted.includes(key) || (key === "phr" && wanted.includes("phrase"));
}
