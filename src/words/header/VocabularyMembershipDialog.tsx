import { useQuery } from "@tanstack/react-query";
import { Library } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useI18n } from "@/i18n/I18nProvider";
import { Checkbox } from "@/ui/Checkbox";
import { Dialog } from "@/ui/Dialog";
import { EmptyState } from "@/ui/EmptyState";
import { LoadErrorNotice } from "@/ui/LoadErrorNotice";
import { Spinner } from "@/ui/Spinner";
import { readableMessage } from "@/session/readableMessage";
import {
  setWordVocabularyMembership,
  wordVocabularyMembershipsQuery,
  type VocabularyMembership,
} from "../api/vocabularyMembership";
import { ContentNotice } from "../kit/ContentNotice";
import { IconButton } from "../kit/IconButton";

interface VocabularyMembershipDialogProps {
  wordId: string;
  wordText: string;
}

/** For administrators: puts the word into or out of the system word lists. */
export function VocabularyMembershipDialog({ wordId, wordText }: VocabularyMembershipDialogProps) {
  const { t } = useI18n();
  const [open, setOpen] = useState(false);
  return (
    <>
      <IconButton
        label={t("wordDetail.vocabularyMembership.buttonTitle")}
        onClick={() => setOpen(true)}
      >
        <Library aria-hidden />
      </IconButton>
      <Dialog
        open={open}
        onOpenChange={setOpen}
        title={t("wordDetail.vocabularyMembership.dialogTitle", { word: wordText })}
      >
        <VocabularyMemberships wordId={wordId} />
      </Dialog>
    </>
  );
}

function VocabularyMemberships({ wordId }: { wordId: string }) {
  const { t } = useI18n();
  const { data, isPending, isFetching, refetch } = useQuery(wordVocabularyMembershipsQuery(wordId));

  if (isPending) {
    return (
      <ContentNotice busy className="py-8">
        {t("wordDetail.vocabularyMembership.loading")}
      </ContentNotice>
    );
  }
  if (!data) {
    return (
      <LoadErrorNotice busy={isFetching} onRetry={() => void refetch()}>
        {t("wordDetail.vocabularyMembership.loadFailed")}
      </LoadErrorNotice>
    );
  }
  if (!data.vocabularies?.length) {
    return <EmptyState title={t("wordDetail.vocabularyMembership.noVocabularies")} />;
  }
  return (
    <ul className="divide-y divide-border">
      {data.vocabularies.map((vocabulary) => (
        <li key={vocabulary.id}>
          <VocabularyMembershipRow wordId={wordId} vocabulary={vocabulary} onSaved={refetch} />
        </li>
      ))}
    </ul>
  );
}

interface VocabularyMembershipRowProps {
  wordId: string;
  vocabulary: VocabularyMembership;
  /** Reads the list again: the tick shows what is stored. */
  onSaved: () => Promise<unknown>;
}

function VocabularyMembershipRow({ wordId, vocabulary, onSaved }: VocabularyMembershipRowProps) {
  const { t } = useI18n();
  const [isSaving, setIsSaving] = useState(false);

  const save = async (member: boolean) => {
    setIsSaving(true);
    try {
      await setWordVocabularyMembership(wordId, vocabulary.id, member);
      await onSaved();
    } catch (error) {
      toast.error(readableMessage(error, t("wordDetail.vocabularyMembership.saveFailed")));
    } finally {
      setIsSaving(false);
    }
  };

  return (
    <div className="flex items-center gap-3">
      <Checkbox
        checked={vocabulary.is_member}
        onCheckedChange={(member) => void save(member)}
        disabled={isSaving}
        label={vocabulary.name}
        description={vocabulary.slug}
        className="flex-1 py-3"
      />
      {isSaving && <Spinner className="text-muted-foreground" />}
    </div>
  );
}
