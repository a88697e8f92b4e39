/** Web storage that never throws: blocked, full or missing storage reads as empty and forgets writes. */
type StorageArea = "local" | "session";

function storageOf(area: StorageArea): Storage | null {
  try {
    return area === "local" ? window.localStorage : window.sessionStorage;
  } catch {
    return null;
  }
}

export function readStorage(area: StorageArea, key: string): string | null {
  try {
    return storageOf(area)?.getItem(key) ?? null;
  } catch {
    return null;
  }
}

export function writeStorage(area: StorageArea, key: string, value: string): void {
  try {
    storageOf(area)?.setItem(key, value);
  } catch {
    // Full or blocked: the value lives for this visit only.
  }
}

export function removeStorage(area: StorageArea, key: string): void {
  try {
    storageOf(area)?.removeItem(key);
  } catch {
    // Nothing to remove where nothing can be stored.
  }
}

/** The stored JSON value, or null when there is none or it is damaged. */
export function readStoredJson(area: StorageArea, key: string): unknown {
  try {
    return JSON.parse(readStorage(area, key) ?? "null") as unknown;
  } catch {
    return null;
  }
}
