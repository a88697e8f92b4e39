/*
 * Turns a dry run's report into what the screens show: the next possible step, and the situations,
 * sentences and cache changes grouped under labels. The functions are pure and treat absent parts
 * of a report as empty. The groupings share one helper, whose label table decides both the order
 * and what is shown.
 */
import type { SceneDraftReport, SentenceResolution, SituationDiff } from "../api/scenePacks";

type Phase = "idle" | "blocked" | "needs_pack" | "conflict" | "noop" | "ready";

interface SceneImportPhase {
  phase: Phase;
  notice?: string;
}

/** What can be done with a draft after its dry run. */
export function resolveSceneImportPhase(report: SceneDraftReport | null): SceneImportPhase {
  if (!report) return { phase: "idle" };
  // Undefined and null both mean that the pack was never looked up; false means that it was looked
  // up and is missing, which is the next case.
  if ((report.found ?? null) === null) {
    return {
      phase: "blocked",
      notice: "草稿本身无法通过校验，尚未查询目标场景包。请先修正下方错误。",
    };
  }
  if (!report.found) {
    return {
      phase: "needs_pack",
      notice: "目标场景包不存在。请先用草稿声明的 pack_key 新建一个空白草稿包，然后重新预检。",
    };
  }
  // Tested before canCommit, so an outdated report asks for a new dry run even if it also has
  // errors.
  if (report.conflict) {
    return {
      phase: "conflict",
      notice: `目标包的 draft_rev 已变化（当前为 ${report.currentDraftRev ?? "—"}）。这次预检结果已过期，请重新预检后再提交。`,
    };
  }
  // A missing canCommit counts as no.
  if (!report.canCommit) {
    return { phase: "blocked", notice: "存在阻断性错误，无法提交。请修正下方错误后重新预检。" };
  }
  if (!report.isNoop) return { phase: "ready" };
  return { phase: "noop", notice: "内容与数据库完全一致，且派生缓存无漂移，无需提交。" };
}

/** Entries by one of their fields, in the order of the labels; what has no label is left out. */
function groupBy<Entry>(
  entries: readonly Entry[],
  kindOf: (entry: Entry) => string | null | undefined,
  labels: Record<string, string>,
) {
  // Walks the labels, not the entries, so groups follow the table's order whatever order the
  // entries come in.
  return Object.entries(labels)
    .map(([kind, label]) => ({
      kind,
      label,
      entries: entries.filter((entry) => kindOf(entry) === kind),
    }))
    .filter((group) => group.entries.length > 0);
}

const situationsOf = (report: SceneDraftReport): readonly SituationDiff[] =>
  report.diff?.situations ?? [];

export const groupSituationDiffByStatus = (report: SceneDraftReport) =>
  groupBy(situationsOf(report), ({ status }) => status, {
    removed: "将被删除",
    changed: "将被修改",
    added: "将被新增",
    unchanged: "无变化",
  });

export const listRemovedSituations = (report: SceneDraftReport) =>
  situationsOf(report).filter(({ status }) => status === "removed");

/** The only kind that stands in the way of a commit. */
export const REJECTED_SENTENCE = "existing_rejected";

/**
 * The total counts every sentence, also one whose resolution has no label and so is in no group.
 */
export function groupSentenceResolutions(report: SceneDraftReport) {
  const sentences: readonly SentenceResolution[] = report.sentenceResolution?.bySentence ?? [];
  const groups = groupBy(sentences, ({ resolution }) => resolution, {
    new: "新建句子",
    existing_active: "复用已有句子（active）",
    existing_archived: "复用已有句子（archived）",
    [REJECTED_SENTENCE]: "已废弃句子（阻断）",
  });
  return { total: sentences.length, groups };
}

export function summarizeDerivedCacheChanges(report: SceneDraftReport) {
  const changes = report.diff?.cacheChanges ?? [];
  const groups = groupBy(changes, ({ status }) => status, {
    added: "新增缓存行",
    changed: "修复缓存行",
    removed: "删除缓存行",
  });
  // With two added rows and one removed, the summary reads 新增缓存行 2 行、删除缓存行 1 行.
  return {
    isKnown: Boolean(report.diff?.cacheStatus),
    total: changes.length,
    summary: groups.map(({ label, entries }) => `${label} ${entries.length} 行`).join("、"),
  };
}

/** Missing when the dry run ended before it had read the pack. */
export const hasSceneDraftReport = ({ diff, sentenceResolution }: SceneDraftReport) =>
  Boolean(diff && sentenceResolution);
