/*
 * Turns the stored values of batch plans into display text: option lists for selects and radio
 * groups, and helpers that put a fallback where a plan lacks a field.
 */
import { formatAdminLocaleTime } from "@/admin/kit/times";
import type { BatchPlan, BatchPlanFilters } from "../api/batchPlans";

export const SORT_MODES = [
  { value: "alphabetical", label: "字母顺序" },
  { value: "vocabulary_order", label: "词库原始顺序" },
  { value: "ecdict_frequency", label: "ECDICT 词频优先" },
  { value: "created_at", label: "创建时间顺序" },
];

export const SENSE_STATUSES: readonly {
  value: BatchPlanFilters["wordsense_status"];
  label: string;
  short: string;
}[] = [
  { value: "has_wordsense", label: "已有 WordSense", short: "已有" },
  { value: "missing_wordsense", label: "缺失 WordSense", short: "缺失" },
  { value: "all", label: "不限制", short: "不限制" },
];

export const PLAN_STATUSES = [
  { value: "available", label: "可用", look: "success" },
  { value: "completed", label: "已完成", look: "info" },
  { value: "draft", label: "草稿", look: "muted" },
  { value: "deleted", label: "已删除", look: "destructive" },
  { value: "failed", label: "失败", look: "destructive" },
] as const;

/**
 * Apart from the first entry, the values serve as their own labels.
 */
export const POS_FILTERS = [
  { value: "all", label: "全部词性" },
  ...[
    "noun",
    "verb",
    "adj",
    "adv",
    "prep",
    "conj",
    "pron",
    "art",
    "interj",
    "abbr",
    "phrase",
    "other",
  ].map((pos) => ({ value: pos, label: pos })),
];

export const planTime = ({ created_at, created_date }: BatchPlan) =>
  formatAdminLocaleTime(created_at || created_date, "-");

/**
 * Using || rather than ?? makes an empty join fall back as well, so missing labels and an empty
 * list of labels both give "-".
 */
export const planTexts = ({ filters_summary }: BatchPlan) => ({
  scope: filters_summary?.scope_labels?.join(", ") || "-",
  sources: filters_summary?.source_labels?.join(", ") || "-",
  pos: filters_summary?.pos_label || "全部",
});

/**
 * 1234 becomes "1,234" and null becomes the missing text; 0 is a value and prints "0".
 */
export const count = (value: number | null | undefined, missing = "0") =>
  value?.toLocaleString("zh-CN") ?? missing;
