import type { StoredRecord } from "./records";

/** A field must equal the value, be one of `$in`, or be less than `$lt`. All fields have to match. */
export type Filters<T> = {
  [K in keyof T]?: T[K] | { $in: readonly T[K][] } | { $lt: T[K] };
};

export interface Page {
  /** A field name, ascending, or "-" and a field name, descending. */
  orderBy?: string;
  limit?: number;
  skip?: number;
}

/** A record before it is stored: the store adds the id and the missing time stamps. */
type NewRecord<T> = {
  [K in keyof T as K extends "id" | "created_date" | "updated_date" ? never : K]: T[K];
};

/**
 * The records of one entity. A record is replaced by an update, never changed in place: write
 * through `update`, or the time stamp stays behind.
 */
export class Collection<T extends StoredRecord> {
  private readonly rows = new Map<string, T>();

  constructor(
    private readonly makeId: () => string,
    private readonly now: () => string,
    seeds: readonly T[] = [],
  ) {
    for (const row of seeds) this.rows.set(row.id, row);
  }

  get(id: string): T | undefined {
    return this.rows.get(id);
  }

  filter(filters: Filters<T> = {}, page: Page = {}): T[] {
    const tests = Object.entries(filters).filter(([, wanted]) => wanted !== undefined);
    let found = [...this.rows.values()].filter((row) =>
      tests.every(([field, wanted]) => matches(row[field], wanted)),
    );
    if (page.orderBy) {
      const field = page.orderBy.replace(/^-/, "");
      const direction = page.orderBy.startsWith("-") ? -1 : 1;
      found = found.toSorted((a, b) => direction * compare(a[field], b[field]));
    }
    const skip = page.skip ?? 0;
    return found.slice(skip, page.limit === undefined ? undefined : skip + page.limit);
  }

  find(filters: Filters<T>): T | undefined {
    return this.filter(filters, { limit: 1 })[0];
  }

  create(record: NewRecord<T>): T {
    const now = this.now();
    const stored = { created_date: now, updated_date: now, ...record, id: this.makeId() };
    // The caller gave every field that a new record needs.
    this.rows.set(stored.id, stored as unknown as T);
    return stored as unknown as T;
  }

  update(id: string, changes: Partial<T>): T | undefined {
    const row = this.rows.get(id);
    if (!row) return undefined;
    const updated = { ...row, ...changes, id, updated_date: this.now() };
    this.rows.set(id, updated);
    return updated;
  }

  delete(id: string): boolean {
    return this.rows.delete(id);
  }

  /** Returns how many records are gone. */
  deleteMany(filters: Filters<T>): number {
    const found = this.filter(filters);
    for (const row of found) this.rows.delete(row.id);
    return found.length;
  }
}

function matches(value: unknown, wanted: unknown): boolean {
  if (typeof wanted === "object" && wanted !== null) {
    if ("$in" in wanted) return Array.isArray(wanted.$in) && wanted.$in.includes(value);
    if ("$lt" in wanted) return value != null && compare(value, wanted.$lt) < 0;
    return false;
  }
  return (value ?? null) === wanted;
}

/** Numbers by size, texts by code unit (so time stamps sort by time); empty values come first. */
function compare(a: unknown, b: unknown): number {
  if (a === b) return 0;
  if (a == null) return -1;
  if (b == null) return 1;
  if (typeof a === "number" && typeof b === "number") return a - b;
  return typeof a === "string" && typeof b === "string" && a < b ? -1 : 1;
}
