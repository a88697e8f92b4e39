import type { OptionDisplayFields, ReinforcementPracticeQuestion } from "@/study/api/reinforcement";
import { cn } from "@/ui/cn";

const LAYOUTS = ["vertical", "two_column", "compact", "card"] as const;

export interface OptionDisplayConfig {
  label_style: "letter" | "none";
  layout: (typeof LAYOUTS)[number];
}

const toConfig = (label: string | null | undefined, layout: string | null | undefined) =>
  ({
    label_style: label === "none" ? "none" : "letter",
    layout: LAYOUTS.find((known) => known === layout) ?? "card",
  }) satisfies OptionDisplayConfig;

export function resolveChallengeOptionDisplayConfig({
  option_display_config: config,
}: OptionDisplayFields): OptionDisplayConfig {
  return toConfig(config?.label_style || config?.label_mode, config?.layout || config?.layout_mode);
}

export function resolveOptionDisplayConfig(
  question: ReinforcementPracticeQuestion,
): OptionDisplayConfig {
  const config = question.option_display_config;
  return toConfig(
    config?.label_style || config?.label_mode || question.option_label_mode,
    config?.layout || config?.layout_mode || question.option_layout_mode,
  );
}

const LIST_CLASSES: Record<OptionDisplayConfig["layout"], string> = {
  vertical: "flex flex-col gap-3",
  card: "flex flex-col gap-3",
  two_column: "grid grid-cols-1 gap-2 sm:grid-cols-2",
  compact: "flex flex-wrap gap-2",
};

const BUTTON_CLASSES: Record<OptionDisplayConfig["layout"], string> = {
  compact: "rounded-md px-3 py-2 text-sm",
  vertical: "w-full rounded-lg px-4 py-3",
  two_column: "w-full rounded-xl p-4",
  card: "w-full rounded-xl bg-card p-4 shadow-sm",
};

export const getOptionListClass = ({ layout }: OptionDisplayConfig): string => LIST_CLASSES[layout];

export const getOptionButtonClass = ({ layout }: OptionDisplayConfig, stateClass = ""): string =>
  cn(
    "flex items-baseline gap-2 border border-border text-left transition-colors enabled:hover:bg-accent disabled:cursor-default",
    BUTTON_CLASSES[layout],
    stateClass,
  );
