import { memo } from "react";
import { cn } from "@/ui/cn";
import { ChatMessageList } from "../../practice/chat/ChatMessageList";
import type { ChatTranscriptMessage } from "../../practice/chat/chatTypes";

const BLOCK_LENGTH = 40;
/** Out of sight such a block is not laid out, and the browser keeps no animation for each message. */
const FULL_BLOCK = "[contain-intrinsic-size:auto_190rem] [content-visibility:auto] *:animate-none";

type Messages = readonly ChatTranscriptMessage[];

const Block = memo(
  function Block({ messages }: { messages: Messages }) {
    const isFull = messages.length === BLOCK_LENGTH;
    return (
      <div className={cn("flex flex-col gap-3", isFull && FULL_BLOCK)}>
        <ChatMessageList messages={messages} />
      </div>
    );
  },
  (before, after) =>
    before.messages.length === after.messages.length &&
    before.messages.every((message, index) => message === after.messages[index]),
);

/**
 * Thousands of messages after some hours. In blocks, only the last of them is rendered and laid out
 * again while the tutor's words appear.
 */
export function TalkTranscript({ messages }: { messages: Messages }) {
  const count = Math.ceil(messages.length / BLOCK_LENGTH);
  return Array.from({ length: count }, (_, index) => {
    const start = index * BLOCK_LENGTH;
    return <Block key={start} messages={messages.slice(start, start + BLOCK_LENGTH)} />;
  });
}
