/*
 * Keeps the posts of the page's other chats, numbered from the same counter as the coach's
 * messages so that both can be put in one order.
 */
import { useCallback, useState } from "react";
import type { ChatTranscriptMessage, PostMessage } from "../chat/chatTypes";
import { nextMessageSeq } from "./coachMessages";

export interface PagePost extends ChatTranscriptMessage {
  seq: number;
}

/** What is said on the page beside the coach's practice. */
export function usePagePosts() {
  const [posts, setPosts] = useState<readonly PagePost[]>([]);
  const post = useCallback<PostMessage>((role, text) => {
    // Drawn outside the updater, which React may run twice in strict mode and which would then use
    // up two numbers. The id can follow the length because posts are only added.
    const seq = nextMessageSeq();
    setPosts((all) => [...all, { id: `c${all.length}`, seq, role, text }]);
  }, []);
  return { posts, post };
}
