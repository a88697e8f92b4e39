/*
 * Checks the two rules of the routing forms: how a chain changes when a place is set, and what
 * stops a new profile.
 */
import { expect, test } from "vitest";
import { newProfileProblem, setChainSlot } from "./routes";

// In turn: an insertion that moves the rest back, one that pushes the last provider out of a full
// chain, a move without a duplicate, and a clearing that cuts the chain.
test.each([
  ["azure_tts google_tts direct_api", 1, "speechify", "azure_tts speechify google_tts direct_api"],
  [
    "azure_tts speechify google_tts direct_api",
    0,
    "base44",
    "base44 azure_tts speechify google_tts",
  ],
  ["azure_tts google_tts direct_api", 0, "direct_api", "direct_api azure_tts google_tts"],
  ["azure_tts google_tts direct_api", 1, "", "azure_tts"],
])("%s, place %i: %s", (chain, slot, provider, result) => {
  expect(setChainSlot(chain.split(" "), slot, provider).join(" ")).toBe(result);
});

test("a new profile needs a key of its own and every voice", () => {
  const problem = (profile_key: string, azure = "Jenny") =>
    newProfileProblem({ profile_key, voices: { azure } }, ["taken"], ["azure"]);
  // Spaces around a key are trimmed before it is checked.
  expect(problem(" ab ")).toBeNull();
  expect(problem("")?.text).toBe("");
  expect(["a", "Ab", "1a", "taken"].map((key) => problem(key)?.isMistake)).toEqual(
    Array.from({ length: 4 }, () => true),
  );
  expect(problem("ab", " ")?.isMistake).toBe(false);
});
