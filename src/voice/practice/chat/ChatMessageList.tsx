/*
 * Turns messages into bubbles, the user's own at the far edge and those of another role through
 * `SystemChatBubble`, with the typing sign last.
 */
import { memo } from "react";
import type { ChatTranscriptMessage } from "./chatTypes";
import { SystemChatBubble } from "./SystemChatBubble";
import { TypingIndicator } from "./TypingIndicator";

/**
 * Takes plain strings and not the message object, so that memo can skip a bubble whose words are
 * unchanged even when the host builds new objects at each render.
 */
const ChatMessage = memo(function ChatMessage({ role, text }: Omit<ChatTranscriptMessage, "id">) {
  if (role !== "user") return <SystemChatBubble>{text}</SystemChatBubble>;
  return (
    <div className="max-w-[85%] animate-pop-in self-end rounded-2xl rounded-br-md bg-primary px-4 py-3 wrap-anywhere whitespace-pre-line text-primary-foreground">
      {text}
    </div>
  );
});

interface ChatMessageListProps {
  messages: readonly ChatTranscriptMessage[];
  typing?: boolean;
}

/** The bubbles of a transcript, for a `ChatScrollArea`. */
export function ChatMessageList({ messages, typing = false }: ChatMessageListProps) {
  return (
    <>
      {messages.map(({ id, role, text }) => (
        <ChatMessage key={id} role={role} text={text} />
      ))}
      {typing && <TypingIndicator />}
    </>
  );
}
