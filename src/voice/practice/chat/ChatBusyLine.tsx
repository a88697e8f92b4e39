import { Spinner } from "@/ui/Spinner";
import { SystemChatBubble } from "./SystemChatBubble";

/** What is being worked on, at the end of a chat. */
export function ChatBusyLine({ children }: { children: string }) {
  return (
    <output className="block">
      <SystemChatBubble className="flex items-center gap-2.5 text-muted-foreground">
        <Spinner />
        {children}
      </SystemChatBubble>
    </output>
  );
}
