import { expect, test } from "vitest";
import type { ReinforcementPracticeQuestion } from "@/study/api/reinforcement";
import { resolveChallengeOptionDisplayConfig, resolveOptionDisplayConfig } from "./optionDisplay";

test.each<[ReinforcementPracticeQuestion, string, string, string]>([
  [{}, "letter", "card", "card"],
  [
    { option_display_config: { label_mode: "none", layout_mode: "vertical" } },
    "none",
    "vertical",
    "vertical",
  ],
  [
    { option_display_config: { label_style: "letter", label_mode: "none" } },
    "letter",
    "card",
    "card",
  ],
  [{ option_layout_mode: "compact" }, "letter", "compact", "card"],
  [{ option_display_config: { layout: "spiral" } }, "letter", "card", "card"],
])("%j", (question, label, layout, challengeLayout) => {
  expect(resolveOptionDisplayConfig(question)).toEqual({ label_style: label, layout });
  expect(resolveChallengeOptionDisplayConfig(question).layout).toBe(challengeLayout);
});
