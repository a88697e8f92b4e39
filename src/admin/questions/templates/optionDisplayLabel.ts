/*
 * Describes an option display form in one line, as its letter style and layout.
 */
import type { OptionDisplayTemplate } from "../api/questionTypes";

const LAYOUT_LABELS: ReadonlyMap<string, string> = new Map([
  ["vertical", "纵向排列"],
  ["two_column", "两列排列"],
  ["compact", "紧凑模式"],
  ["card", "卡片模式"],
]);

/**
 * A layout without a label is shown by its raw value.
 */
export const optionDisplayLabel = ({ label_style, layout }: OptionDisplayTemplate): string =>
  `${label_style === "none" ? "无字母标签" : "A/B/C/D"}｜${LAYOUT_LABELS.get(layout) ?? layout}`;
