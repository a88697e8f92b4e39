import { Card, CardContent } from "@/ui/Card";
import { draftTitle, type PassageDraft } from "../api/customContent";

/** Plays at once: the press that has opened it asked for that. */
export function PassageListening({ draft }: { draft: PassageDraft }) {
  return (
    <Card className="animate-fade-in">
      <CardContent className="flex flex-col gap-3">
        <h2 className="text-lg font-semibold">{draftTitle(draft)}</h2>
        {/* oxlint-disable-next-line jsx-a11y/media-has-caption -- reading along is a page of its own */}
        <audio controls autoPlay src={draft.audio_url ?? ""} className="w-full" />
      </CardContent>
    </Card>
  );
}
