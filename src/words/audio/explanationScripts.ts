import { queryOptions } from "@tanstack/react-query";
import { entityClient } from "@/api/entities";
import { runTextTask } from "@/api/textTask";
import { wordV2, type WordV2 } from "../api/records";
import { asText } from "../api/wordDetails";
import { getWordSensesRaw, toSensePromptRows } from "../api/wordSenseService";

export const EXPLANATION_TASK = "audio_script_generation";

export async function generateExplanationScript(wordText: string, wordId: string): Promise<string> {
  const senses = await getWordSensesRaw(wordId).catch(() => []);
  const content = await runTextTask(EXPLANATION_TASK, "generate_audio_script", {
    word_text: wordText,
    word_senses_json: JSON.stringify(toSensePromptRows(senses)),
  });
  const script = asText(content);
  if (!script) throw new Error("Generated audio script is empty");
  return script;
}

/** What stands in the backend now: the record on a screen may be from before it was written. */
export async function readStoredScript(wordId: string): Promise<string> {
  if (!wordId) return "";
  const word = await entityClient<WordV2>("WordV2", wordV2).get(wordId);
  return word?.audio_script ?? "";
}

/** Read anew for each opening of the editor, or its save would put an old text back. */
export const storedScriptQuery = (wordId: string) =>
  queryOptions({
    queryKey: ["storedScript", wordId],
    queryFn: () => readStoredScript(wordId),
    gcTime: 0,
  });

/** By word id. Someone who leaves a player and comes back waits for the same script. */
const firstScripts = new Map<string, Promise<string | null>>();

export function writeFirstScript(
  wordId: string,
  write: () => Promise<string | null>,
): Promise<string | null> {
  const script =
    firstScripts.get(wordId) ?? write().finally(() => void firstScripts.delete(wordId));
  firstScripts.set(wordId, script);
  return script;
}

/** By word id: the script stored last, and those that it took the place of. */
const storedScripts = new Map<string, { script: string; replaced: Set<string> }>();

/**
 * The script to speak. Screens may hold a word record from before the last change: they are given
 * the new script as long as they show one that it replaced.
 */
export function getCurrentScript(wordId: string, given: string): string {
  const stored = storedScripts.get(wordId);
  return stored?.replaced.has(given) ? stored.script : given;
}

export async function storeExplanationScript(
  wordId: string,
  given: string,
  script: string,
): Promise<void> {
  if (!wordId) return;
  await entityClient<WordV2>("WordV2").update(wordId, { audio_script: script });
  const replaced = new Set(storedScripts.get(wordId)?.replaced).add(given);
  replaced.delete(script);
  storedScripts.set(wordId, { script, replaced });
}
