import { useQuery } from "@tanstack/react-query";
import { Library } from "lucide-react";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { useAction } from "@/session/useAction";
import { Checkbox } from "@/ui/Checkbox";
import { Dialog } from "@/ui/Dialog";
import { IMPATIENT_PRESS_MS, ignoreDoublePress } from "@/ui/doublePress";
import { EmptyState } from "@/ui/EmptyState";
import { Loaded } from "@/ui/Loaded";
import { Spinner } from "@/ui/Spinner";
import {
  vocabularyMembershipWrite,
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
  return (
    <Loaded
      query={useQuery(wordVocabularyMembershipsQuery(wordId))}
      waiting={
        <ContentNotice busy className="py-8">
          {t("wordDetail.vocabularyMembership.loading")}
        </ContentNotice>
      }
      failed={t("wordDetail.vocabularyMembership.loadFailed")}
      empty={<EmptyState title={t("wordDetail.vocabularyMembership.noVocabularies")} />}
    >
      {(vocabularies) => (
        <ul className="divide-y divide-border">
          {vocabularies.map((vocabulary) => (
            <li key={vocabulary.id}>
              <VocabularyMembershipRow wordId={wordId} vocabulary={vocabulary} />
            </li>
          ))}
        </ul>
      )}
    </Loaded>
  );
}

interface VocabularyMembershipRowProps {
  wordId: string;
  vocabulary: VocabularyMembership;
}

/** The tick shows what is stored. */
function VocabularyMembershipRow({ wordId, vocabulary }: VocabularyMembershipRowProps) {
  const { t } = useI18n();
  const save = useAction(vocabularyMembershipWrite(wordId, vocabulary.id), {
    failed: t("wordDetail.vocabularyMembership.saveFailed"),
  });
  return (
    <div className="flex items-center gap-3">
      <Checkbox
        checked={vocabulary.is_member}
        onClick={(event) => ignoreDoublePress(event, IMPATIENT_PRESS_MS)}
        onCheckedChange={save.run}
        disabled={save.busy}
        label={vocabulary.name}
        description={vocabulary.slug}
        className="flex-1 py-3"
      />
      {save.busy && <Spinner className="text-muted-foreground" />}
    </div>
  );
}
