import { recordRequestDiagnostic } from "@/api/requestDiagnostics";
import { getPromptNotConfiguredMessage, runTextTask } from "@/api/textTask";
import { unhurriedWrite } from "@/api/write";
import {
  advancedContentQuery,
  generateInitialAdvancedContent,
  updateAdvancedContent,
} from "./advancedService";
import type { WordV2 } from "./records";
import { asRecord } from "./wordDetails";
import { getWordSensesRaw, toSensePromptRows } from "./wordSenseService";

const TASK_KEY = "generate_text";

async function writeContent(word: WordV2, triggeredBy: string) {
  const senses = await getWordSensesRaw(word.id);
  recordRequestDiagnostic({
    type: "generateAdvancedContent",
    source: "AdvancedTab.runGeneration",
    wordId: word.id,
    triggeredBy,
    costRisk: "ai",
  });
  const reply = await runTextTask(TASK_KEY, "generate_advanced_content", {
    word_text: word.word,
    senses_json: JSON.stringify(toSensePromptRows(senses)),
  });
  const content = asRecord(asRecord(reply).advanced_content);
  if (Object.keys(content).length === 0) throw new Error("The AI wrote no advanced content");
  return content;
}

const writeAdvancedContent = (word: WordV2) =>
  unhurriedWrite(async (kind: "first" | "another", client) => {
    const query = advancedContentQuery(word.id);
    if (kind === "another") {
      await updateAdvancedContent(word.id, await writeContent(word, "admin regenerate"), client);
    } else {
      // It may have failed to load, or been written since: then it must not be written over.
      const { advanced_content } = await client.fetchQuery(query);
      if (advanced_content) return;
      const content = await writeContent(word, "member generate");
      await generateInitialAdvancedContent(word.id, content, client);
    }
    // Joins the refresh that the save has started: until it is here, nothing seems generated.
    await client.fetchQuery(query).catch(() => undefined);
  });

/**
 * Has the AI write a word's advanced content: a member the first one, an administrator another. By its
 * key, whoever comes back to the word sees that it is still being written.
 */
export const advancedGenerationWrite = (word: WordV2) => ({
  ...writeAdvancedContent(word),
  mutationKey: ["advancedGeneration", word.id],
});

export const advancedGenerationFailure = (error: unknown, fallback: string): string =>
  getPromptNotConfiguredMessage(error, TASK_KEY) ?? fallback;
