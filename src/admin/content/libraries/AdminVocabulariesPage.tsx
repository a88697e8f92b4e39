/*
 * Shows a card for each built-in vocabulary and opens from it a dialog that either imports a file
 * or edits the words. Two queries feed the page: the lists, and the words handed to the edit
 * dialog. One state value names the open dialog and its vocabulary's id; the record itself is
 * looked up in the loaded lists at each render. The import action belongs to the page rather than
 * to the dialog, so it outlives a closed dialog and has to check, when it ends, which one is open
 * by then.
 */
import { useIsMutating, useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { formatDay } from "@/i18n/dates";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { EmptyState } from "@/ui/EmptyState";
import { Page } from "@/ui/Page";
import { SectionHead } from "@/ui/SectionHead";
import { PageSpinner } from "@/ui/Spinner";
import { StatTile } from "@/ui/StatTile";
import type { VocabularyList } from "@/words/api/records";
import {
  builtInVocabulariesQuery,
  listedWordsQuery,
  vocabularyFileImport,
} from "../api/vocabularies";
import { VocabularyImportDialog } from "./VocabularyImportDialog";
import { VocabularyWordsDialog } from "./VocabularyWordsDialog";

const MAINTENANCE_NOTE =
  "系统词库初始化与 TOEFL 基础数据由数据库 migration 管理；此页面只维护现有词库。";

interface VocabularyCardProps {
  vocabulary: VocabularyList;
  onImport: () => void;
  onEdit: () => void;
}

function VocabularyCard({ vocabulary, onImport, onEdit }: VocabularyCardProps) {
  const { t, locale } = useI18n();
  // Fields may be missing. Without word_ids the count shows 0, and an empty created_date or
  // created_by shows a dash, as both are tested for truthiness.
  const { name, description, word_ids, created_date, created_by } = vocabulary;
  return (
    <section aria-label={name ?? ""}>
      <Card>
        <CardContent className="space-y-4">
          <SectionHead
            title={name}
            description={description}
            actions={
              <div className="flex shrink-0 gap-2">
                <Button variant="outline" size="sm" onClick={onImport}>
                  {t("admin.vocabularies.import")}
                </Button>
                <Button variant="outline" size="sm" onClick={onEdit}>
                  {t("admin.vocabularies.edit")}
                </Button>
              </div>
            }
          />
          <ul className="grid gap-3 sm:grid-cols-3">
            <StatTile label={t("admin.vocabularies.wordCount")} value={word_ids?.length ?? 0} />
            <StatTile
              label={t("admin.vocabularies.createdDate")}
              value={created_date ? formatDay(created_date, locale) : "-"}
            />
            <StatTile label={t("admin.vocabularies.createdBy")} value={created_by || "-"} />
          </ul>
        </CardContent>
      </Card>
    </section>
  );
}

export default function AdminVocabulariesPage() {
  const { t } = useI18n();
  // One value for both dialogs, so they can't be open together. It keeps the id and not the
  // record, so that refetched lists reach a dialog that is already open.
  const [open, setOpen] = useState<{ dialog: "import" | "edit"; id: string } | null>(null);
  const lists = useQuery(builtInVocabulariesQuery());
  const words = useQuery(listedWordsQuery());
  // When both queries have failed, the error of the lists is the one shown.
  const error = lists.error ?? words.error;
  // Undefined while nothing is open, while the lists are loading and when the id is no longer
  // among them. Both dialogs are rendered only with it, so they vanish together with their
  // vocabulary even though open still holds the id.
  const chosen = lists.data?.find(({ id }) => id === open?.id);
  const close = () => setOpen(null);
  // Here, for its dialog may be closed and opened again before the words are in.
  const fileImport = useAction(vocabularyFileImport, {
    // A reply without a count is told as 0 words.
    done: ({ count }) => t("admin.vocabularies.importedCount", { count: count ?? 0 }),
    failed: (error) =>
      t("admin.vocabularies.importFailedPrefix", { message: messageFirst("")(error) }),
    // The updater sees the state as it is when the import ends, not when it began. If A was
    // imported and the import dialog of B or the edit dialog of A is open by then, now is returned
    // unchanged and that dialog stays; only the import dialog of A is closed.
    onDone: (_, { id }) =>
      setOpen((now) => (now?.dialog === "import" && now.id === id ? null : now)),
  });
  // Also one that was begun before the page was left.
  const isImporting = useIsMutating({ mutationKey: vocabularyFileImport.mutationKey }) > 0;

  return (
    <Page
      width="wide"
      title={t("admin.vocabularies.title")}
      description={t("admin.vocabularies.subtitle")}
      actions={<p className="max-w-xs text-sm text-muted-foreground">{MAINTENANCE_NOTE}</p>}
    >
      <div className="space-y-5">
        {error && (
          <Alert
            variant="destructive"
            action={
              <Button
                variant="outline"
                size="sm"
                busy={lists.isFetching || words.isFetching}
                onClick={() => {
                  // Each query is asked again only if it has failed itself, so data that did
                  // arrive isn't fetched a second time.
                  if (lists.error) void lists.refetch();
                  if (words.error) void words.refetch();
                }}
              >
                {t("common.retry")}
              </Button>
            }
          >
            词库数据加载失败：{messageFirst("未知错误")(error)}
          </Alert>
        )}
        {lists.isPending && <PageSpinner />}
        {lists.data?.length === 0 && <EmptyState title={t("admin.vocabularies.noVocabularies")} />}
        {lists.data?.map((vocabulary) => (
          <VocabularyCard
            key={vocabulary.id}
            vocabulary={vocabulary}
            onImport={() => setOpen({ dialog: "import", id: vocabulary.id })}
            onEdit={() => setOpen({ dialog: "edit", id: vocabulary.id })}
          />
        ))}
      </div>
      {chosen && open?.dialog === "import" && (
        <VocabularyImportDialog
          vocabulary={chosen}
          busy={isImporting}
          onFile={(file) => fileImport.run({ id: chosen.id, file })}
          onClose={close}
        />
      )}
      {chosen && open?.dialog === "edit" && (
        <VocabularyWordsDialog vocabulary={chosen} words={words} onClose={close} />
      )}
    </Page>
  );
}
