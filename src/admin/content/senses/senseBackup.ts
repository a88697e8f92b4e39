import { del, get, keys, set, type UseStore } from "idb-keyval";
import { withDeadline } from "@/api/deadline";
import { newRequestId } from "@/platform/ids";
import { openKeyValueStore } from "@/platform/keyValueStore";
import type { StoredSense } from "../api/wordSenses";

/** Missing without https, and then nobody knows which pages are still at work. */
const locks = navigator.locks as LockManager | undefined;
const lockName = (id: string) => `quillmere:deletedSenses:${id}`;

/** Some browsers open a database and never say so. */
const STORE_DEADLINE_MS = 5000;

const inStore = async <T>(work: (store: UseStore) => Promise<T>): Promise<T> =>
  withDeadline(work(openKeyValueStore("quillmere-deleted-senses", "senses")), STORE_DEADLINE_MS);

/**
 * Keeps senses beyond the page while `work` deletes and renews them: a reload or a crash in the middle
 * would leave their words with nothing. `work` calls `forget` once nothing of them can be missing.
 */
export async function withBackup<T>(
  senses: readonly StoredSense[],
  work: (forget: () => Promise<void>) => Promise<T>,
): Promise<T> {
  if (!locks || senses.length === 0) return work(() => Promise.resolve());
  const id = newRequestId();
  return locks.request(lockName(id), async () => {
    // A browser that keeps nothing is no reason not to import.
    await inStore((store) => set(id, senses, store)).catch(() => undefined);
    return work(() => inStore((store) => del(id, store)).catch(() => undefined));
  });
}

/** Restores what pages that have gone could not. One that is still at work is waited for. */
export async function recoverBackups(
  restore: (senses: readonly StoredSense[]) => Promise<readonly StoredSense[]>,
): Promise<StoredSense[]> {
  if (!locks) return [];
  const recover = async (id: string) => {
    const senses = await inStore((store) => get<StoredSense[]>(id, store));
    if (!senses) return [];
    const restored = await restore(senses);
    await inStore((store) => del(id, store));
    return restored;
  };
  const ids = await inStore((store) => keys<string>(store)).catch(() => []);
  const restored = await Promise.all(
    ids.map((id) => locks.request(lockName(id), () => recover(id))),
  );
  return restored.flat();
}
