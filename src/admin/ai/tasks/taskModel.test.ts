/*
 * Checks how a new model gets its provider and limits, and how a prompt preview treats known and
 * unknown variables.
 */
import { expect, test } from "vitest";
import { defaultTaskModel, fillPromptPreview } from "./taskModel";

test("a new model goes to the first provider that can serve texts", () => {
  const provider = (provider_key: string, usable_for_text: boolean) => ({
    provider_key,
    display_name: provider_key.toUpperCase(),
    adapter: "",
    usable_for_text,
  });
  // The usable provider stands second, so taking simply the first one would fail the test.
  const providers = [provider("a", false), provider("b", true)];
  expect(defaultTaskModel("wordsense_generation", providers)).toMatchObject({
    provider_key: "b",
    provider_name: "B",
    max_tokens: 20_000,
    timeout_ms: 600_000,
  });
  // With no usable provider the first is taken all the same; with none at all the built-in
  // fallback applies.
  expect(defaultTaskModel("other", providers.slice(0, 1)).provider_key).toBe("a");
  expect(defaultTaskModel("other", [])).toMatchObject({
    provider_key: "deepseek",
    max_tokens: 2000,
  });
});

test("a preview fills what it knows", () => {
  // Also covers a number turned into text, spaces dropped inside unknown braces, and $& left as it
  // is.
  expect(fillPromptPreview("{{ word }} {{final_rating}}", "{{ unknown }} $&")).toBe(
    "American 2\n\n{{unknown}} $&",
  );
});
