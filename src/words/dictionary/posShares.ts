import { parsePosWeights } from "../api/pos";

/** Makes weights such as "n:60/v:40" readable; any other text stands as it is. */
export function posShares(pos: string): string {
  const shares = [...parsePosWeights(pos)].toSorted(([, a], [, b]) => b - a);
  const [only] = shares;
  if (!only) return pos;
  if (shares.length === 1) return `${only[0]}.`;
  return shares.map(([key, share]) => `${key}. ${share}%`).join(" · ");
}
