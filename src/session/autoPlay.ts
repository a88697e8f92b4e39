import { useSyncExternalStore } from "react";
import { readStorage, writeStorage } from "@/platform/storage";

const STORAGE_KEY = "quillmere:autoPlayAudio";

const readers = new Set<() => void>();
let autoPlay = readStorage("local", STORAGE_KEY) === "true";

function subscribe(reader: () => void): () => void {
  readers.add(reader);
  return () => readers.delete(reader);
}

/** Whether the learn and review queues read each word aloud. */
export function useAutoPlayAudio(): boolean {
  return useSyncExternalStore(subscribe, () => autoPlay);
}

export function setAutoPlayAudio(value: boolean): void {
  autoPlay = value;
  writeStorage("local", STORAGE_KEY, String(value));
  for (const reader of readers) reader();
}
