/*
 * Draws the result of a draft's dry run as a column of panels, or a hint when there is none yet.
 * The panels get the same report and take their groups, totals and summaries from the helpers in
 * importReport, while SceneReportSection and ShortList give them a common frame and cut long
 * lists. Panels for removals, issues and voice settings stand outside the completeness check,
 * because they treat missing data as empty and then draw nothing. The three between them are drawn
 * only when both the diff and the sentence resolution are there.
 */
import { Database, ListTree, MessageSquareText, TriangleAlert, Volume2 } from "lucide-react";
import { memo } from "react";
import { Badge } from "@/ui/Badge";
import type { SceneDraftReport, SituationDiff } from "../api/scenePacks";
import {
  groupSentenceResolutions,
  groupSituationDiffByStatus,
  hasSceneDraftReport,
  listRemovedSituations,
  REJECTED_SENTENCE,
  summarizeDerivedCacheChanges,
} from "./importReport";
import { SceneReportSection, ShortList } from "./SceneReportSection";

const warningIcon = <TriangleAlert />;

function SituationRemovalPanel({ report }: { report: SceneDraftReport }) {
  // The same situations turn up again in the diff panel's removed group; here they are pulled out
  // so that the loss is seen before anything else. A sort order of 0 is still printed, since only
  // null and undefined are skipped.
  const removed = listRemovedSituations(report);
  if (removed.length === 0) return null;
  return (
    <SceneReportSection
      icon={warningIcon}
      title="危险：以下微场景及其全部内容将被删除"
      count={removed.length}
      tone="danger"
    >
      <p>
        当前为「整包替换」模式，文件中未出现的微场景会连同其对话、轮次与目标句归属一并删除。
        如果这不是你的意图，请改用「微场景分片替换」，或补全文件后重新预检。
      </p>
      <ul className="space-y-1">
        {removed.map(({ situationKey, existing }) => (
          <li key={situationKey}>
            <strong className="font-mono">{situationKey}</strong>
            {existing?.titleZh && ` ${existing.titleZh}`}
            {existing?.sortOrder != null && `（原排序 ${existing.sortOrder}）`}
          </li>
        ))}
      </ul>
    </SceneReportSection>
  );
}

/**
 * Errors are listed in full: the limit equals their number, nothing is left over, and rest is
 * passed only because the list requires it. Warnings stop at 30, so 34 of them give 30 lines and a
 * last one that counts 4 more.
 */
function DraftIssuesPanel({ report }: { report: SceneDraftReport }) {
  const errors = report.errors ?? [];
  const warnings = report.warnings ?? [];
  return (
    <>
      {errors.length > 0 && (
        <SceneReportSection
          icon={warningIcon}
          title="阻断性错误"
          count={errors.length}
          tone="danger"
        >
          <ShortList
            entries={errors}
            limit={errors.length}
            render={(error) => error}
            rest={String}
            className="text-destructive"
          />
        </SceneReportSection>
      )}
      {warnings.length > 0 && (
        <SceneReportSection
          icon={warningIcon}
          title="内容质量提示（不阻断提交）"
          count={warnings.length}
          tone="warning"
        >
          <ShortList
            entries={warnings}
            limit={30}
            render={(warning) => warning}
            rest={(count) => `另有 ${count} 条提示未展开。`}
          />
        </SceneReportSection>
      )}
    </>
  );
}

/**
 * The keys must match the kinds that groupSituationDiffByStatus yields. A kind arrives as a plain
 * string and is cast for the lookup, so the compiler will not notice a kind that has no style
 * here.
 */
const SITUATION_DIFF_STATUS_STYLES = {
  removed: "destructive",
  changed: "warning",
  added: "success",
  unchanged: "muted",
} as const;

/**
 * A part without a label is shown under its own name, so ["content", "other"] reads 内容、other.
 */
const SITUATION_CHANGED_PART_LABELS = new Map([
  ["metadata", "标题/排序"],
  ["content", "内容"],
]);

/**
 * The proposed title wins and the existing one fills in, which keeps a title on a situation that
 * has no proposed side. The sort order comes from the proposed side alone, and counts appear only
 * when there is proposed content.
 */
function SituationLine({ situation }: { situation: SituationDiff }) {
  const { situationKey, existing, proposed, proposedContent, changedParts } = situation;
  const parts = (changedParts ?? []).map((part) => SITUATION_CHANGED_PART_LABELS.get(part) ?? part);
  return (
    <li>
      <strong className="font-mono">{situationKey}</strong> {proposed?.titleZh || existing?.titleZh}
      {proposed?.sortOrder != null && (
        <span className="text-muted-foreground">{` 排序 ${proposed.sortOrder}`}</span>
      )}
      {parts.length > 0 && <span className="text-warning">{` 变更：${parts.join("、")}`}</span>}
      {proposedContent && (
        <span className="block text-muted-foreground">
          {`目标句 ${proposedContent.situationSentences?.length ?? 0} 条 / 对话 ${proposedContent.dialogues?.length ?? 0} 段`}
        </span>
      )}
    </li>
  );
}

function SituationDiffPanel({ report }: { report: SceneDraftReport }) {
  // Groups come without empty ones and already in display order, so an empty array means there is
  // nothing to list.
  const groups = groupSituationDiffByStatus(report);
  return (
    <SceneReportSection icon={<ListTree />} title="微场景变更">
      {groups.length === 0 && <p className="text-muted-foreground">草稿未声明任何微场景。</p>}
      {groups.map(({ kind, label, entries }) => (
        <div key={kind} className="space-y-1.5">
          <p className="flex items-center gap-2">
            <Badge
              variant={
                SITUATION_DIFF_STATUS_STYLES[kind as keyof typeof SITUATION_DIFF_STATUS_STYLES]
              }
            >
              {label}
            </Badge>
            {`${entries.length} 个`}
          </p>
          <ul className="space-y-1.5">
            {entries.map((situation) => (
              <SituationLine key={situation.situationKey} situation={situation} />
            ))}
          </ul>
        </div>
      ))}
    </SceneReportSection>
  );
}

/**
 * Rejected sentences get a red badge and an instruction, as they are the kind that stops a commit.
 * Each group is cut separately at 12 entries: 15 new sentences show 12 and a line for the other 3.
 * An entry without a sentenceRef is shown by its placeholder.
 */
function SentenceResolutionPanel({ report }: { report: SceneDraftReport }) {
  const { total, groups } = groupSentenceResolutions(report);
  const icon = <MessageSquareText />;
  // The section stays visible without a count, so that a draft with no sentences can be told from
  // a report that never got this far.
  if (total === 0) {
    return (
      <SceneReportSection icon={icon} title="句子解析">
        <p className="text-muted-foreground">草稿未引用任何句子。</p>
      </SceneReportSection>
    );
  }
  return (
    <SceneReportSection icon={icon} title="句子解析" count={total}>
      {groups.map(({ kind, label, entries }) => (
        <div key={kind} className="space-y-1.5">
          <p className="flex items-center gap-2">
            <Badge variant={kind === REJECTED_SENTENCE ? "destructive" : "muted"}>{label}</Badge>
            {`${entries.length} 条`}
          </p>
          {kind === REJECTED_SENTENCE && (
            <p className="text-destructive">
              已废弃（rejected）的句子不能复用。请改写这些句子后重新生成草稿。
            </p>
          )}
          <ShortList
            entries={entries}
            limit={12}
            render={({ sentenceRef, placeholder, normalizedText }) => (
              <>
                <span className="text-muted-foreground">{sentenceRef || placeholder}</span>{" "}
                {normalizedText}
              </>
            )}
            rest={(count) => `另有 ${count} 条未展开。`}
          />
        </div>
      ))}
    </SceneReportSection>
  );
}

/**
 * Three outcomes: no cache status draws nothing, a known status without changes says the cache
 * agrees, and otherwise the changes are summed up.
 */
function DerivedCachePanel({ report }: { report: SceneDraftReport }) {
  const { isKnown, total, summary } = summarizeDerivedCacheChanges(report);
  // Without this check, a missing status would have a total of 0 and be reported as a consistent
  // cache.
  if (!isKnown) return null;
  return (
    <SceneReportSection icon={<Database />} title="派生缓存（模式 1 练习清单）">
      {total === 0 ? (
        <p className="text-muted-foreground">缓存与源关系一致，无需修复。</p>
      ) : (
        <>
          <p>{summary}</p>
          <p className="text-muted-foreground">
            该缓存由 Commit
            全量重算。即使源内容没有变化，这里出现差异也说明既有缓存存在漂移，本次提交会一并修复。
          </p>
        </>
      )}
    </SceneReportSection>
  );
}

/**
 * These blockers are a warning, not an error: the draft can still be saved and committed, but not
 * published. They are listed in full, like the blocking errors.
 */
function VoiceConfigBlockersPanel({ report }: { report: SceneDraftReport }) {
  const blockers = report.configurationBlockers ?? [];
  if (blockers.length === 0) return null;
  return (
    <SceneReportSection
      icon={<Volume2 />}
      title="角色音色配置"
      count={blockers.length}
      tone="warning"
    >
      <p className="text-warning">
        以下角色音色配置不完整。草稿仍可保存与提交，但发布与 TTS 预热会被阻止。
      </p>
      <ShortList
        entries={blockers}
        limit={blockers.length}
        render={({ message, affectedRoleKeys }) => {
          // Empty and missing keys are dropped first, so ["guest", ""] reads guest without a
          // trailing separator, and a list of blanks alone draws no role line.
          const roles = (affectedRoleKeys ?? []).filter(Boolean);
          return (
            <>
              {message}
              {roles.length > 0 && (
                <span className="block text-muted-foreground">{`影响角色：${roles.join("、")}`}</span>
              )}
            </>
          );
        }}
        rest={String}
      />
    </SceneReportSection>
  );
}

/**
 * Called as a plain function, not used as a component; it serves both the state before a dry run
 * and a run that ended early.
 */
const hint = (text: string) => (
  <p className="rounded-xl border border-dashed border-input p-6 text-center text-sm text-muted-foreground">
    {text}
  </p>
);

/** What a draft would change, the gravest first. */
export const SceneReport = memo(function SceneReport({
  report,
}: {
  report: SceneDraftReport | null;
}) {
  // Past this point the report is not null, which the panels rely on.
  if (!report) return hint("还没有预检结果。粘贴 Draft v2 JSON 后点击「预检」。");
  // A report such as { errors: ["x"] } draws the error panel and then the hint, since it has
  // neither a diff nor a sentence resolution.
  return (
    <div className="min-w-0 space-y-5">
      <SituationRemovalPanel report={report} />
      <DraftIssuesPanel report={report} />
      {hasSceneDraftReport(report) ? (
        <>
          <SituationDiffPanel report={report} />
          <SentenceResolutionPanel report={report} />
          <DerivedCachePanel report={report} />
        </>
      ) : (
        hint(
          "本次预检在读取目标场景包之前就结束了，因此没有生成微场景与句子级报告。 处理上方提示后重新预检即可看到完整 Diff。",
        )
      )}
      <VoiceConfigBlockersPanel report={report} />
    </div>
  );
});
