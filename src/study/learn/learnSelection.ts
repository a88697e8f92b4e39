import { sessionOwner } from "@/api/sessionOwner";
import { readStorage, removeStorage, writeStorage } from "@/platform/storage";

/** The vocabulary that the learn page works on, for as long as the browser tab lives. */
export interface LearnSelection {
  vocabularyId: string;
  name: string;
  /** 0 when unknown. */
  wordCount: number;
}

const KEYS = {
  vocabularyId: "learn_selectedVocabId",
  name: "learn_selectedVocabName",
  wordCount: "learn_totalWordCount",
  /** Always "0": the queue begins with the next word. */
  start: "learn_currentIdx",
  /** Whose choice it is: the next account in the tab may not have that vocabulary. */
  owner: "learn_owner",
};

export function readLearnSelection(): LearnSelection | null {
  const vocabularyId = readStorage("session", KEYS.vocabularyId);
  const owner = readStorage("session", KEYS.owner);
  if (!vocabularyId || (owner && owner !== sessionOwner())) return null;
  return {
    vocabularyId,
    name: readStorage("session", KEYS.name) ?? "",
    wordCount: Number.parseInt(readStorage("session", KEYS.wordCount) ?? "", 10) || 0,
  };
}

export function saveLearnSelection({ vocabularyId, name, wordCount }: LearnSelection): void {
  writeStorage("session", KEYS.vocabularyId, vocabularyId);
  writeStorage("session", KEYS.name, name);
  writeStorage("session", KEYS.wordCount, String(wordCount));
  writeStorage("session", KEYS.start, "0");
  writeStorage("session", KEYS.owner, sessionOwner() ?? "");
}

export function clearLearnSelection(): void {
  for (const key of Object.values(KEYS)) removeStorage("session", key);
}
