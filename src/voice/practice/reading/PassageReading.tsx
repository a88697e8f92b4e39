/*
 * Reads a passage sentence by sentence against one recording of the whole. Draft and scores are
 * joined into lines, and `useReading` takes these with the write that scores a take. After each
 * take the scores are fetched again, which gives new lines with the new bests. The player's time
 * is turned into the sentence being heard, so that the screen can follow the voice.
 */
import { useQuery } from "@tanstack/react-query";
import { useMemo, useState } from "react";
import { unhurriedWrite } from "@/api/write";
import { draftTitle, type PassageDraft } from "../api/customContent";
import { passageScoresQuery } from "../api/followAlong";
import { createPassageRound } from "../api/rounds";
import { ReferenceAudioPlayer } from "../player/ReferenceAudioPlayer";
import { assessTake } from "./assessTake";
import { passageLines, lineAt, type PassageLine } from "./passageLines";
import { ReadAloudScreen } from "./ReadAloudScreen";
import { type LineTake, useReading } from "./useReading";
import { useStepBack } from "./useStepBack";

const passageTakeWrite = (draftId: string) =>
  unhurriedWrite(async ({ line, recording }: LineTake<PassageLine>, client) => {
    try {
      // The `await` matters: without it the `finally` would run while the take is still being
      // scored, and the scores would be fetched too early. It also runs when scoring fails.
      return await assessTake(() => createPassageRound(draftId, line.position), recording);
    } finally {
      // Nobody waits for it: the next take may begin.
      void client.invalidateQueries({ queryKey: passageScoresQuery(draftId).queryKey });
    }
  });

/** A passage with one recording of all of it. */
export function PassageReading({ draft }: { draft: PassageDraft }) {
  const stepBack = useStepBack("/my-practice-content");
  const { data: scores } = useQuery(passageScoresQuery(draft.id));
  // Until the scores arrive the lines have no assessment and a best of 0, so reading need not wait
  // for them.
  const lines = useMemo(() => passageLines(draft, scores), [draft, scores]);
  const reading = useReading(lines, passageTakeWrite(draft.id));
  const [isListening, setIsListening] = useState(false);
  // Undefined in a pause between sentences. It may keep an old id after the voice stops, so it
  // counts only while `isListening`.
  const [heardId, setHeardId] = useState<string | undefined>();

  return (
    <ReadAloudScreen
      title={draftTitle(draft)}
      onBack={stepBack}
      reading={reading}
      isListening={isListening}
      heardLine={isListening ? lines.find(({ id }) => id === heardId) : undefined}
      player={(controls) => (
        <ReferenceAudioPlayer
          audioUrl={draft.audio_url}
          cacheType="listening"
          loopSpan={reading.chosen?.span}
          silenced={reading.take.state !== "idle"}
          onPlayingChange={setIsListening}
          // Sixty times a second; it renders only with the next sentence.
          onTimeChange={(seconds) => setHeardId(lineAt(lines, seconds)?.id)}
          controls={controls}
        />
      )}
    />
  );
}
