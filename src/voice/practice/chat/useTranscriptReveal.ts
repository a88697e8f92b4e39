import { useEffect, useMemo, useState } from "react";
import type { ChatTranscriptMessage } from "./chatTypes";

const TYPING_DELAY_MIN_MS = 1400;
const TYPING_DELAY_MAX_MS = 2200;
const TYPING_MS_PER_CHAR = 8;

export const typingDelayMs = (text = ""): number =>
  Math.min(TYPING_DELAY_MAX_MS, Math.max(TYPING_DELAY_MIN_MS, text.length * TYPING_MS_PER_CHAR));

/**
 * Lets the messages appear as if somebody typed them, one after the other. The learner's own stand
 * there at once, and so does a transcript that is there before the chat.
 */
export function useTranscriptReveal<
  Message extends Pick<ChatTranscriptMessage, "role" | "text"> = ChatTranscriptMessage,
>(messages: readonly Message[]) {
  const { length } = messages;
  const [revealed, setRevealed] = useState(length > 1 ? length : 0);
  if (revealed > length) setRevealed(length);

  let count = Math.min(revealed, length);
  while (messages[count]?.role === "user") count += 1;
  const settled = count === length;
  const nextText = messages[count]?.text;

  // The host may make a new list at every render; that alone must not begin the wait again.
  useEffect(() => {
    if (settled) return undefined;
    const timer = setTimeout(() => setRevealed(count + 1), typingDelayMs(nextText));
    return () => clearTimeout(timer);
  }, [length, count, settled, nextText]);

  const visible = useMemo(() => messages.slice(0, count), [messages, count]);
  return { visible, typing: !settled, settled };
}
