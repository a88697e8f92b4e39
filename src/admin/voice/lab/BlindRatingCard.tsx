/*
 * Plays one anonymous take, has it rated and then lets the administrator ask what made it. The
 * rating form calls back once a rating is in, which unlocks the reveal button; the button fetches
 * the route, and its parts are joined into one line beside it.
 */
import { useState } from "react";
import { errorFirst } from "@/admin/kit/errorText";
import { say } from "@/platform/say";
import { useAction } from "@/session/useAction";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { Card, CardContent } from "@/ui/Card";
import { takeReveal, type SpeechLabBlindEntry } from "../api/speechLab";
import { variantLabel } from "./route";
import { SpeechLabRatingForm } from "./SpeechLabRatingForm";

interface BlindRatingCardProps {
  entry: SpeechLabBlindEntry;
  /**
   * Given by the place in the blind group: index 0 is A, index 3 is D.
   */
  letter: string;
}

/** A take without a name. What made it is told once it has been rated here. */
export function BlindRatingCard({ entry, letter }: BlindRatingCardProps) {
  // Known to this card alone: mounted again, it starts locked even if the take was rated before.
  const [isRated, setRated] = useState(false);
  const reveal = useAction(takeReveal, {
    failed: errorFirst("揭晓失败"),
    onDone: (revealed) => {
      // The call can succeed and still bring nothing; without this the press would seem to have
      // had no effect.
      if (!revealed) void say("error", "揭晓失败");
    },
  });
  // Empty parts are dropped before joining, so no stray dots appear; a missing take number is kept
  // as a dash.
  const route = reveal.result;
  return (
    <Card>
      <CardContent className="space-y-4">
        <div className="flex items-center gap-3">
          <Badge variant="default">{letter}</Badge>
          {/* oxlint-disable-next-line jsx-a11y/media-has-caption -- the line that is spoken stands above */}
          <audio controls preload="none" src={entry.audio_url ?? undefined} className="w-full" />
        </div>
        <SpeechLabRatingForm generationId={entry.generation_id} onRated={() => setRated(true)} />
        <div className="flex flex-wrap items-center gap-3 text-sm">
          <Button
            variant="outline"
            size="sm"
            busy={reveal.busy}
            disabled={!isRated}
            onClick={() => reveal.run(entry.generation_id)}
          >
            揭晓
          </Button>
          {route &&
            [
              route.provider_adapter,
              route.model,
              route.voice,
              variantLabel(route.variant),
              `Take ${route.take_number ?? "—"}`,
            ]
              .filter(Boolean)
              .join(" · ")}
        </div>
      </CardContent>
    </Card>
  );
}
