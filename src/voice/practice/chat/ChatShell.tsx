import type { ReactNode } from "react";
import { BottomBar } from "@/ui/BottomBar";
import { ChatBusyLine } from "./ChatBusyLine";
import { ChatComposer } from "./ChatComposer";
import { ChatMessageList } from "./ChatMessageList";
import { ChatOptionMenu } from "./ChatOptionMenu";
import { ChatScrollArea } from "./ChatScrollArea";
import type { ChatChoice, ChatInput, ChatTranscriptMessage } from "./chatTypes";
import { useTranscriptReveal } from "./useTranscriptReveal";

interface ChatShellProps {
  transcript?: readonly ChatTranscriptMessage[];
  /** Changes when the newest post is to be shown even to a reader who has scrolled up. */
  followEpoch?: number;
  choice?: ChatChoice | null;
  input?: ChatInput | null;
  /** What is being worked on. */
  busy?: string | null;
  children?: ReactNode;
}

const EMPTY: readonly ChatTranscriptMessage[] = [];

/** A whole guided chat, for a `Page` that fills the window. */
export function ChatShell(props: ChatShellProps) {
  const { transcript = EMPTY, followEpoch = 0, choice, input, busy, children } = props;
  const { visible, typing, settled } = useTranscriptReveal(transcript);
  return (
    <div className="flex min-h-0 flex-1 flex-col">
      <ChatScrollArea contentSignal={`${visible.length} ${typing}`} followEpoch={followEpoch}>
        <ChatMessageList messages={visible} typing={typing} />
        {children}
        {busy && <ChatBusyLine>{busy}</ChatBusyLine>}
        {choice && !busy && settled && <ChatOptionMenu {...choice} />}
      </ChatScrollArea>
      {input && (
        <BottomBar>
          <ChatComposer key={input.unsent} {...input} />
        </BottomBar>
      )}
    </div>
  );
}
