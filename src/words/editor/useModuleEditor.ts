import { useQuery, useQueryClient } from "@tanstack/react-query";
import { useEffect, useRef, useState } from "react";
import { toast } from "sonner";
import { QUERY_KEY_PREFIXES } from "@/api/queryKeys";
import { useI18n } from "@/i18n/I18nProvider";
import type { MessageKey } from "@/i18n/translate";
import { updateAdvancedContentModule } from "../api/advancedService";
import { getFeedbackModuleLabel } from "../api/feedback";
import { saveManualWordSenses } from "../api/manualSenses";
import { normalizePosKey } from "../api/pos";
import type { WordV2 } from "../api/records";
import type { SenseRow } from "../api/senseRows";
import { readableMessage } from "@/session/readableMessage";
import { mergeWordSenses } from "../api/wordSenseService";
import {
  findBlockedDeletions,
  readPayload,
  toJsonDraft,
  toStructuredDraft,
  type ModuleDraft,
} from "./moduleDraft";
import { modulePrefillQuery } from "./modulePrefill";

export interface ModuleEditDialogProps {
  wordId: string;
  word: WordV2;
  moduleKey: string;
  onClose: () => void;
  /** Called after every save or merge. */
  onSaved: (result: unknown) => void;
}

const nameOf = ({ pos, meaning_cn }: SenseRow) =>
  `${normalizePosKey(pos)} ${meaning_cn ?? ""}`.trim();

/** What the module editor knows and does. Nothing can be saved before the stored content is here. */
export function useModuleEditor(props: ModuleEditDialogProps) {
  const { wordId, word, moduleKey, onClose, onSaved } = props;
  const { t } = useI18n();
  const queryClient = useQueryClient();
  const prefill = useQuery(modulePrefillQuery(wordId, moduleKey));
  const [edited, setEdited] = useState<ModuleDraft | null>(null);
  const [error, setError] = useState("");
  const [isSaving, setIsSaving] = useState(false);
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  const draft = edited ?? prefill.data?.draft;

  const edit = (next: ModuleDraft) => {
    setEdited(next);
    setError("");
  };

  const changeMode = (mode: ModuleDraft["mode"]) => {
    if (!draft || mode === draft.mode) return;
    const next = draft.mode === "json" ? toStructuredDraft(draft.text) : toJsonDraft(draft.rows);
    if (next) edit(next);
    else setError(t("moduleEdit.jsonError"));
  };

  const run = async (job: () => Promise<void>, failure: MessageKey) => {
    setError("");
    setIsSaving(true);
    try {
      await job();
    } catch (problem) {
      const message = readableMessage(problem, t(failure));
      setError(message);
      toast.error(message);
    } finally {
      setIsSaving(false);
    }
  };

  const refreshSenses = () =>
    queryClient.invalidateQueries({ queryKey: QUERY_KEY_PREFIXES.wordSenses(wordId) });

  const saveSenses = async (senses: unknown) => {
    // After a failure too: some of the rows may have been saved.
    const result = await saveManualWordSenses(word, senses).finally(refreshSenses);
    const { created_count, updated_count, deleted_count, failed_count } = result.saveSummary;
    toast.success(
      t("moduleEdit.sensesSaved", {
        created: created_count,
        updated: updated_count,
        deleted: deleted_count,
        failed: failed_count,
      }),
    );
    onSaved(result);
  };

  const saveModule = async (content: unknown) => {
    const result = await updateAdvancedContentModule(wordId, moduleKey, content, queryClient);
    onSaved(result);
    const module = getFeedbackModuleLabel({ moduleKey }, t);
    toast.success(t("moduleEdit.saved", { module }));
  };

  const save = async () => {
    if (!prefill.isSuccess || !draft) return;
    const payload = readPayload(draft);
    if (!payload) {
      setError(t("moduleEdit.jsonError"));
      return;
    }
    const isSenses = moduleKey === "senses";
    const { draft: stored, usage } = prefill.data;
    const blocked =
      stored.mode === "structured" && Array.isArray(payload.value)
        ? findBlockedDeletions(stored.rows, usage, payload.value)
        : [];
    if (blocked.length > 0) {
      setError([t("senseEditor.deleteBlocked"), ...blocked.map(nameOf)].join("\n"));
      return;
    }
    await run(async () => {
      await (isSenses ? saveSenses(payload.value) : saveModule(payload.value));
      // Closed while it was saving, it may have made room for another editor.
      if (isShown.current) onClose();
    }, "moduleEdit.saveFailed");
  };

  const merge = async (from: SenseRow, into: SenseRow) => {
    const names = { from: nameOf(from), into: nameOf(into) };
    if (!window.confirm(t("senseEditor.mergeConfirm", names))) return;
    await run(async () => {
      const { moved, deleted } = await mergeWordSenses(wordId, [from.id ?? ""], into.id ?? "");
      const { data } = await prefill.refetch();
      setEdited(null);
      await refreshSenses();
      toast.success(
        t("senseEditor.mergeSuccess", {
          progress: moved?.learner_progress ?? 0,
          sentences: moved?.sentences ?? 0,
          questions: deleted?.questions ?? 0,
        }),
      );
      onSaved(data?.draft);
    }, "senseEditor.mergeFailed");
  };

  return {
    draft,
    usage: prefill.data?.usage ?? null,
    isLoading: prefill.isPending,
    isReady: prefill.isSuccess,
    isSaving,
    error: prefill.isError ? t("moduleEdit.prefillFailed") : error,
    edit,
    changeMode,
    save,
    merge,
  };
}
