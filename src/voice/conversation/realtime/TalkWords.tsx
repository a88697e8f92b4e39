import { type ReactNode, useSyncExternalStore } from "react";
import { ChatScrollArea } from "../../practice/chat/ChatScrollArea";
import type { TalkView } from "./talkView";
import { linesOf } from "./transcript";

/** Out of sight it is not laid out again with each new word. */
const OLD_LINE = "[contain-intrinsic-size:auto_50rem] [content-visibility:auto]";

interface TalkWordsProps extends Pick<TalkView, "session"> {
  /** What follows the words. */
  children?: ReactNode;
}

/** What is said, and stays to be read when the talk is over. */
export function TalkWords({ session, children }: TalkWordsProps) {
  const pieces = useSyncExternalStore(session.transcript.subscribe, session.transcript.get);
  return (
    <ChatScrollArea contentSignal={pieces}>
      <div className="text-lg whitespace-pre-wrap empty:hidden">
        {linesOf(pieces).map((line, at, { length }) => (
          // oxlint-disable-next-line react/no-array-index-key -- lines and pieces are only added
          <p key={at} className={at < length - 1 ? OLD_LINE : undefined}>
            {line.map((piece, index) => (
              // oxlint-disable-next-line react/no-array-index-key
              <span key={index}>{piece}</span>
            ))}
          </p>
        ))}
      </div>
      {children}
    </ChatScrollArea>
  );
}
