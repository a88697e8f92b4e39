/*
 * Keeps the messages of one chat in state, starting with the greeting from the first render.
 */
import { useCallback, useState } from "react";
import type { ChatTranscriptMessage, PostMessage } from "../chat/chatTypes";

/** The transcript of a page that is one chat. */
export function useTranscript(greeting: string) {
  const [transcript, setTranscript] = useState<readonly ChatTranscriptMessage[]>([
    { id: "greeting", role: "system", text: greeting },
  ]);
  // The identity has to stay stable, because useAnnouncements lists post among its effect
  // dependencies. Ids follow the length, so the first post becomes "m1".
  const post = useCallback<PostMessage>((role, text) => {
    setTranscript((posts) => [...posts, { id: `m${posts.length}`, role, text }]);
  }, []);
  return { transcript, post };
}
