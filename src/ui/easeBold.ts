/** Code comes first, so that it keeps its asterisks as they are. */
const CODE_OR_BOLD = /(`+)[^`]+\1|\*\*([^*\n]+)\*\*/g;
/** An invisible space; written as an entity, its "&" and ";" count as punctuation. */
const GAP = "&#8203;";

/**
 * Markdown takes `**` for bold only by the blanks and punctuation around it, and Chinese has no blanks between
 * words: `**注意：**这里` would keep its asterisks. A gap beside such bold text sets that right.
 */
export function easeBold(markdown: string): string {
  return markdown.replace(CODE_OR_BOLD, (bold, _ticks, text?: string) => {
    if (text === undefined) return bold;
    const before = /^\p{P}/u.test(text) ? GAP : "";
    const after = /\p{P}$/u.test(text) ? GAP : "";
    return before + bold + after;
  });
}
