/*
 * Opens a run for a dialogue and lets the learner read its turns aloud, with a model voice for
 * each. The outer component keeps the client and request id for the visit and waits for the run;
 * the inner one is rendered only with loaded data, so it can count on a run. Scores come back
 * through the query cache: a finished take updates the cached run, its `bests` change, and the
 * lines are built anew from them.
 */
import { useQuery, useQueryClient } from "@tanstack/react-query";
import { useMemo, useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { newRequestId } from "@/platform/ids";
import { Button } from "@/ui/Button";
import { Loaded } from "@/ui/Loaded";
import { PageSpinner } from "@/ui/Spinner";
import { StatusCard } from "@/ui/StatusCard";
import type { FollowAlongClient } from "../api/dialogues";
import { customFollowAlongClient } from "../api/followAlong";
import { ReferenceAudioPlayer } from "../player/ReferenceAudioPlayer";
import {
  type FollowAlongRun,
  followAlongRunQuery,
  turnAudioQuery,
  turnLines,
  turnTakeWrite,
} from "./followAlongRun";
import { ReadAloudScreen } from "./ReadAloudScreen";
import { readingProblem } from "./readingProblem";
import { useReading } from "./useReading";

interface FollowAlongPracticeProps {
  /** A dialogue of the learner's own; `client` is for any other. */
  draftId?: string;
  client?: FollowAlongClient;
  title?: string;
  onExit: () => void;
}

/** A dialogue read line by line, all roles by the learner. It takes the whole page. */
export function FollowAlongPractice(props: FollowAlongPracticeProps) {
  const { draftId = "", title, onExit } = props;
  const { t } = useI18n();
  // Made once per mount, so a later `client` or `draftId` is not picked up; another dialogue needs
  // a new mount.
  const [client] = useState(() => props.client ?? customFollowAlongClient(draftId));
  // It is part of the query key. A fresh id on each render would ask for a new run each time.
  const [requestId] = useState(newRequestId);
  const run = useQuery(followAlongRunQuery(client, requestId));

  return (
    <Loaded
      query={run}
      waiting={<PageSpinner label={t("voice.practice.preparing")} />}
      failed={(error) => (
        <StatusCard
          tone="destructive"
          onRetry={() => void run.refetch()}
          actions={
            <Button variant="outline" onClick={onExit}>
              {t("common.back")}
            </Button>
          }
        >
          {readingProblem(error, t, "voice.practice.startFailed")}
        </StatusCard>
      )}
    >
      {(data) => <DialogueReading run={data} title={title || data.title} {...{ client, onExit }} />}
    </Loaded>
  );
}

interface DialogueReadingProps {
  client: FollowAlongClient;
  run: FollowAlongRun;
  title: string;
  onExit: () => void;
}

function DialogueReading({ client, run, title, onExit }: DialogueReadingProps) {
  const { runToken, turns, bests } = run;
  const { t } = useI18n();
  const queries = useQueryClient();
  // A take below the best leaves `bests` the same object, so the lines are not rebuilt for it.
  const lines = useMemo(() => turnLines(turns, bests), [turns, bests]);
  const reading = useReading(lines, turnTakeWrite(client, runToken));
  const [isListening, setIsListening] = useState(false);
  const { line } = reading;
  // Without a line the reference is empty, but nothing is fetched with it: the query below is
  // disabled and the player then gets no resolver.
  const voice = turnAudioQuery(client, runToken, line?.turn.sentence_ref ?? "");
  // Only watches the cache entry. The player's `fetchQuery` fills it under the same key, so the
  // voice is not requested just by showing a line. An address already cached is reused, since it
  // never goes stale; for a broken one `staleTime: 0` forces a new request.
  const { data: audioUrl, error } = useQuery({ ...voice, enabled: false });

  return (
    <ReadAloudScreen
      title={title}
      onBack={onExit}
      reading={reading}
      isListening={isListening}
      voiceProblem={error && readingProblem(error, t, "voice.practice.audioFailed")}
      player={(controls) => (
        <ReferenceAudioPlayer
          key={line?.id}
          audioUrl={audioUrl}
          resolveAudioUrl={
            line &&
            ((isBroken) => queries.fetchQuery(isBroken ? { ...voice, staleTime: 0 } : voice))
          }
          silenced={reading.take.state !== "idle"}
          onPlayingChange={setIsListening}
          controls={controls}
        />
      )}
    />
  );
}
