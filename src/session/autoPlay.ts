import { useSyncExternalStore } from "react";
import { readStorage, writeStorage } from "@/platform/storage";
import { createStore } from "@/platform/store";

const STORAGE_KEY = "quillmere:autoPlayAudio";

const autoPlay = createStore(readStorage("local", STORAGE_KEY) === "true");

/** Whether the learn and review queues read each word aloud. */
export const useAutoPlayAudio = () => useSyncExternalStore(autoPlay.subscribe, autoPlay.get);

export function setAutoPlayAudio(value: boolean): void {
  writeStorage("local", STORAGE_KEY, String(value));
  autoPlay.set(value);
}
