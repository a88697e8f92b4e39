import { createStore, type UseStore } from "idb-keyval";

/** Opens one object store of an IndexedDB database for the functions of `idb-keyval`. */
export function openKeyValueStore(database: string, store: string): UseStore {
  if (typeof indexedDB === "undefined") throw new Error("IndexedDB is not available");
  return createStore(database, store);
}
