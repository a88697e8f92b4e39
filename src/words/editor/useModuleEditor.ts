import { useIsMutating, useQuery, type Mutation } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { startDeadline, WRITE_DEADLINE_MS } from "@/api/deadline";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { getFeedbackModuleLabel } from "../api/feedback";
import { normalizePosKey } from "../api/pos";
import type { WordV2 } from "../api/records";
import type { SenseRow } from "../api/senseRows";
import {
  findBlockedDeletions,
  readPayload,
  toJsonDraft,
  toStructuredDraft,
  type ModuleDraft,
} from "./moduleDraft";
import { modulePrefillQuery, moduleWrite, senseMergeWrite } from "./moduleStorage";

export interface ModuleEditDialogProps {
  word: WordV2;
  moduleKey: string;
  onClose: () => void;
}

const nameOf = ({ pos, meaning_cn }: SenseRow) =>
  `${normalizePosKey(pos)} ${meaning_cn ?? ""}`.trim();

/** What the module editor knows and does. Nothing can be saved before the stored content is here. */
export function useModuleEditor({ word, moduleKey, onClose }: ModuleEditDialogProps) {
  const { t } = useI18n();
  const write = moduleWrite(word, moduleKey);
  // What is read during a save would be put back by the next one. An answer that got lost is not awaited.
  const isAwaited = ({ state }: Mutation) => Date.now() - state.submittedAt < WRITE_DEADLINE_MS;
  const saves = useIsMutating({ mutationKey: write.mutationKey, predicate: isAwaited });
  // Nothing tells that the time for an answer is over.
  const [hasWaited, setHasWaited] = useState(false);
  useEffect(() => startDeadline(WRITE_DEADLINE_MS, () => setHasWaited(true)), []);
  const prefill = useQuery({
    ...modulePrefillQuery(word.id, moduleKey),
    enabled: saves === 0 || hasWaited,
  });
  const [edited, setEdited] = useState<ModuleDraft | null>(null);
  const [error, setError] = useState("");

  const saving = useAction(write, {
    done: (senses) =>
      senses
        ? t("moduleEdit.sensesSaved", {
            created: senses.created_count,
            updated: senses.updated_count,
            deleted: senses.deleted_count,
            failed: senses.failed_count,
          })
        : t("moduleEdit.saved", { module: getFeedbackModuleLabel({ moduleKey }, t) }),
    failed: t("moduleEdit.saveFailed"),
    onDone: onClose,
  });
  const merging = useAction(senseMergeWrite(word.id), {
    done: ({ moved, deleted }) =>
      t("senseEditor.mergeSuccess", {
        progress: moved?.learner_progress ?? 0,
        sentences: moved?.sentences ?? 0,
        questions: deleted?.questions ?? 0,
      }),
    failed: t("senseEditor.mergeFailed"),
    onDone: () => setEdited(null),
  });

  const draft = edited ?? prefill.data?.draft;

  const clearError = () => {
    setError("");
    saving.forgetProblem();
    merging.forgetProblem();
  };

  const edit = (next: ModuleDraft) => {
    setEdited(next);
    clearError();
  };

  const changeMode = (mode: ModuleDraft["mode"]) => {
    if (!draft || mode === draft.mode) return;
    const next = draft.mode === "json" ? toStructuredDraft(draft.text) : toJsonDraft(draft.rows);
    if (next) edit(next);
    else setError(t("moduleEdit.jsonError"));
  };

  const save = () => {
    if (!prefill.isSuccess || !draft) return;
    clearError();
    const payload = readPayload(draft);
    if (!payload) return setError(t("moduleEdit.jsonError"));
    const { draft: stored, usage } = prefill.data;
    const blocked =
      stored.mode === "structured" && Array.isArray(payload.value)
        ? findBlockedDeletions(stored.rows, usage, payload.value)
        : [];
    if (blocked.length === 0) saving.run(payload.value);
    else setError([t("senseEditor.deleteBlocked"), ...blocked.map(nameOf)].join("\n"));
  };

  const merge = (from: SenseRow, into: SenseRow) => {
    const names = { from: nameOf(from), into: nameOf(into) };
    if (!window.confirm(t("senseEditor.mergeConfirm", names))) return;
    clearError();
    merging.run({ from: from.id ?? "", into: into.id ?? "" });
  };

  return {
    draft,
    usage: prefill.data?.usage ?? null,
    isLoading: prefill.isPending,
    isReady: prefill.isSuccess,
    isSaving: saving.busy || merging.busy,
    error: prefill.isError
      ? t("moduleEdit.prefillFailed")
      : error || saving.problem || merging.problem,
    edit,
    changeMode,
    save,
    merge,
  };
}
