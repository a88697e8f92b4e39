/*
 * Lists dialogue drafts as rows that unfold to show their turns. The same list serves for mere
 * reading and for choosing what to practise, depending on whether `onPractise` is given.
 */
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { draftTitle, type DialogueDraft } from "../api/customContent";
import { DraftRow, DraftRows } from "./DraftRow";

interface DialogueDraftListProps {
  drafts: readonly DialogueDraft[];
  /**
   * Left out, the rows have no button. Given, it receives the whole draft, not just its id.
   */
  onPractise?: (draft: DialogueDraft) => void;
}

/**
 * A draft without `turns` still gets its row, with nothing in it when unfolded. The English text
 * is marked with `lang` so that screen readers can pronounce it as English.
 */
export function DialogueDraftList({ drafts, onPractise }: DialogueDraftListProps) {
  const { t } = useI18n();
  return (
    <DraftRows>
      {drafts.map((draft) => (
        <DraftRow
          key={draft.id}
          title={<p className="font-medium">{draftTitle(draft)}</p>}
          action={
            onPractise && (
              <Button variant="outline" size="sm" onClick={() => onPractise(draft)}>
                {t("chat.custom.startPractice")}
              </Button>
            )
          }
        >
          <ol className="flex flex-col gap-3">
            {draft.turns?.map(({ id, speaker_role, text_en, text_zh }) => (
              <li key={id}>
                <p className="text-xs font-medium text-muted-foreground">{speaker_role}</p>
                <p lang="en">{text_en}</p>
                <p className="text-sm text-muted-foreground">{text_zh}</p>
              </li>
            ))}
          </ol>
        </DraftRow>
      ))}
    </DraftRows>
  );
}
