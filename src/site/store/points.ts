import type { StorePrice } from "@/site/api/storeService";
import type { PointBalance } from "@/study/api/growth";

/** Whole points, also as "1000.00"; null for what is no such amount. */
function readPoints(amount: string | number | null | undefined): bigint | null {
  const digits = /^\s*(-?\d+)(?:\.0*)?\s*$/.exec(String(amount))?.[1];
  return digits === undefined ? null : BigInt(digits);
}

/** An amount that cannot be read is shown as it came. */
export const pointsText = (amount: string | number | null) =>
  readPoints(amount)?.toLocaleString() ?? String(amount ?? "—");

/** What the learner has of the points that a price asks for. */
function ownPoints({ point_type_code }: StorePrice, balances: readonly PointBalance[]): bigint {
  const own = balances.find((balance) => balance.point_type_code === point_type_code);
  return readPoints(own?.available) ?? 0n;
}

/** Compares exactly: as numbers, 2^53 and the next point would be the same. */
export function isAffordable(price: StorePrice, balances: readonly PointBalance[]): boolean {
  const amount = readPoints(price.amount);
  return amount !== null && ownPoints(price, balances) >= amount;
}

/** Whether just this price has gone from the learner's points. */
export function isSpent(
  price: StorePrice,
  before: readonly PointBalance[],
  after: readonly PointBalance[],
): boolean {
  const spent = ownPoints(price, before) - ownPoints(price, after);
  return spent > 0n && spent === readPoints(price.amount);
}
