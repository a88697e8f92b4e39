/*
 * Shows a passage draft with its word count, shortened at first if it is long. `passagePreview`
 * supplies the whole text, its beginning and the counts, and the card only switches between the
 * two texts.
 */
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { draftTitle, type PassageDraft } from "../api/customContent";
import { passagePreview } from "./passagePreview";

export function PassageDraftCard({ draft }: { draft: PassageDraft }) {
  const { t } = useI18n();
  // Starts folded and belongs to this card alone; nothing outside learns of it.
  const [isWhole, setWhole] = useState(false);
  // A draft without sentences is treated as an empty list. With `hiddenCount` at 0 there is
  // nothing to unfold, and the button is left out.
  const { text, start, wordCount, hiddenCount } = passagePreview(draft.sentences ?? []);
  return (
    <Card className="animate-fade-in">
      <CardContent className="flex flex-col gap-2">
        <div className="flex flex-wrap items-baseline justify-between gap-x-3">
          <h2 className="text-lg font-semibold">{draftTitle(draft)}</h2>
          <p className="text-sm text-muted-foreground">
            {t("chat.custom.wordCount", { count: wordCount })}
          </p>
        </div>
        <p lang="en">{isWhole ? text : start}</p>
        {hiddenCount > 0 && (
          <Button
            variant="link"
            size="sm"
            className="self-start"
            aria-expanded={isWhole}
            onClick={() => setWhole(!isWhole)}
          >
            {isWhole
              ? t("common.collapse")
              : t("chat.custom.expandPassage", { count: hiddenCount })}
          </Button>
        )}
      </CardContent>
    </Card>
  );
}
