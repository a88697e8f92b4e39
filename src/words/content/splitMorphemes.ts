import { asText, type LooseRecord } from "../api/wordDetails";

/** By the Chinese name of each part: 前缀 and 词首 begin a word, 后缀, 後綴 and 词尾 end it. */
export function splitMorphemes(parts: readonly LooseRecord[]) {
  const groups = { prefixes: [], roots: [], suffixes: [] } as Record<
    "prefixes" | "roots" | "suffixes",
    LooseRecord[]
  >;
  for (const part of parts) {
    const type = asText(part.type_zh);
    if (/[前首]/.test(type)) groups.prefixes.push(part);
    else if (/[后後尾]/.test(type)) groups.suffixes.push(part);
    else groups.roots.push(part);
  }
  return groups;
}
