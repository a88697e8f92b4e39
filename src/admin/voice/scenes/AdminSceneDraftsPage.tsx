/*
 * Takes a scene draft from pasted text through a dry run to a commit. The text is parsed on each
 * change, the dry run yields a report and a base revision, and the phase derived from that report
 * decides what may happen next: commit, or first create the missing pack. The page owns all the
 * state; the panels below only show it and call back. Changing the text or the scope discards the
 * report, while a commit or a new pack leads to a fresh dry run.
 */
import { useQuery } from "@tanstack/react-query";
import { useMemo, useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Page } from "@/ui/Page";
import {
  sceneCommit,
  sceneDryRun,
  scenePackCreation,
  scenePacksQuery,
  type SceneDraftReport,
  type SceneImportScope,
} from "../api/scenePacks";
import { DraftInput } from "./DraftInput";
import { DryRunPanel } from "./DryRunPanel";
import { resolveSceneImportPhase } from "./importReport";
import { ImportScope } from "./ImportScope";
import { NewScenePack, type NewScenePackForm } from "./NewScenePack";
import { parseSceneDraftText } from "./sceneDraft";
import { ScenePackList } from "./ScenePackList";
import { SceneReport } from "./SceneReport";

/**
 * The phases that have a message of their own. sayDryRun reports any other phase as an error.
 */
const DRY_RUN_WORDS = {
  ready: ["success", "预检通过，可以提交"],
  noop: ["info", "内容无变化，无需提交"],
  needs_pack: ["warning", "目标场景包不存在，请先新建"],
} as const;

function sayDryRun(report: SceneDraftReport): void {
  const { phase } = resolveSceneImportPhase(report);
  // hasOwn tests the phase before the cast, so that only a key of the table is looked up; a phase
  // such as "conflict" takes the fallback.
  const [kind, text] = Object.hasOwn(DRY_RUN_WORDS, phase)
    ? DRY_RUN_WORDS[phase as keyof typeof DRY_RUN_WORDS]
    : (["error", "预检发现问题，请查看下方报告"] as const);
  void say(kind, text);
}

export default function AdminSceneDraftsPage() {
  const [text, setText] = useState("");
  const [scope, setScope] = useState<SceneImportScope>("whole_pack");
  const [report, setReport] = useState<SceneDraftReport | null>(null);
  // The draft revision that the dry run was based on. It goes back with the commit, so it must
  // come from the same run as the report and is set and cleared together with it.
  const [baseRev, setBaseRev] = useState<number | null>(null);
  // Null until something is typed; NewScenePack then derives its form from the draft.
  const [newPack, setNewPack] = useState<NewScenePackForm | null>(null);
  const parsed = useMemo(() => parseSceneDraftText(text), [text]);
  const { data: packs } = useQuery(scenePacksQuery());

  /** A report is only ever about the draft and the scope that are in sight. */
  const forgetReport = () => {
    setReport(null);
    setBaseRev(null);
  };

  const dryRun = useAction(sceneDryRun, {
    failed: errorFirst("预检失败"),
    // The report of an earlier run must not outlive a failed one. baseRev can stay: DryRunPanel
    // shows it only beside a found report, and the next successful run replaces it.
    onFailed: () => {
      setReport(null);
      return false;
    },
    onDone: (run) => {
      setReport(run.report);
      setBaseRev(run.baseRev);
      sayDryRun(run.report);
    },
  });
  // Takes no arguments, so it can serve directly as a click handler and as onDone. It sends the
  // parsed draft and scope of the current render.
  const check = () => dryRun.run({ parsed, scope });
  // A reply is not yet a success: a refused commit and one without changes also arrive here. Both
  // say their own message and return null in place of the success text. The dry run as onDone then
  // renews the report, since a commit moves the revision on.
  const commit = useAction(sceneCommit, {
    done: (result) => {
      if (result.ok !== true) {
        const reason = result.conflictReason || result.reason || "未知原因";
        void say("error", `提交未生效：${reason}，请重新预检`);
        return null;
      }
      if (result.noop) {
        void say("info", "无需提交：内容未变化");
        return null;
      }
      return `提交成功，draft_rev 已更新为 ${result.draftRev ?? "—"}（新建句子 ${result.created ?? 0} 条，复用 ${result.reused ?? 0} 条）`;
    },
    failed: errorFirst("提交失败"),
    onDone: check,
  });
  // The message falls back to the key that was sent and to revision 0 if the reply lacks them.
  const creation = useAction(scenePackCreation, {
    done: (pack, { pack_key }) =>
      `已新建草稿包 ${pack?.packKey ?? pack_key}（draft_rev ${pack?.draftRev ?? 0}）`,
    failed: errorFirst("新建场景包失败"),
    // The typed form is dropped first, then the draft is checked again. The form for a new pack
    // disappears once the new report has left the phase "needs_pack".
    onDone: () => {
      setNewPack(null);
      check();
    },
  });
  // One flag blocks the controls during all three actions. Otherwise the draft or the scope could
  // be edited under a running dry run, and its report would describe something else.
  const isBusy = dryRun.busy || commit.busy || creation.busy;
  const { phase, notice } = resolveSceneImportPhase(report);

  return (
    <Page
      width="full"
      title="情境对话 Draft 导入"
      description="粘贴或上传 Draft v2 JSON，先预检查看完整 Diff，确认无误后再提交。提交只写入草稿状态的场景包，不会发布任何内容。"
    >
      <div className="grid items-start gap-8 lg:grid-cols-[minmax(0,28.75rem)_1fr]">
        <div className="min-w-0 space-y-8">
          <DraftInput
            text={text}
            onText={(next) => {
              // The setter and forgetReport belong together, here and for the scope below: with
              // the old report left in place, a changed draft could be committed without having
              // been checked.
              setText(next);
              forgetReport();
            }}
            parsed={parsed}
            packs={packs}
            disabled={isBusy}
          />
          <ImportScope
            scope={scope}
            onScope={(next) => {
              setScope(next);
              forgetReport();
            }}
            disabled={isBusy}
          />
          <DryRunPanel
            phase={phase}
            notice={notice}
            report={report}
            baseRev={baseRev}
            isChecking={dryRun.busy}
            isCommitting={commit.busy}
            disabled={isBusy}
            isEmpty={!text.trim()}
            onCheck={check}
            onCommit={() => commit.run({ parsed, scope, baseRev })}
          />
          {phase === "needs_pack" && (
            <NewScenePack
              parsed={parsed}
              edited={newPack}
              onEdit={setNewPack}
              isCreating={creation.busy}
              disabled={isBusy}
              onCreate={creation.run}
            />
          )}
          <ScenePackList declared={parsed.packKey} disabled={isBusy} />
        </div>
        <SceneReport report={report} />
      </div>
    </Page>
  );
}
