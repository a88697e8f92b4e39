// @vitest-environment jsdom
import { expect, test } from "vitest";
import { claimSession } from "@/api/sessionOwner";
import { readLearnSelection, saveLearnSelection } from "./learnSelection";

test("the next account in the tab does not learn what the last one has chosen", () => {
  claimSession("first@example.com");
  saveLearnSelection({ vocabularyId: "own", name: "Mine", wordCount: 45 });
  claimSession("second@example.com");
  expect(readLearnSelection()).toBeNull();
  claimSession("first@example.com");
  expect(readLearnSelection()?.vocabularyId).toBe("own");
});
