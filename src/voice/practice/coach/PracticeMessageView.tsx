/*
 * Draws one chat message according to its kind: a task becomes a card, the other kinds become
 * bubbles. Texts arrive as keys and are translated here, so a change of language also reaches what
 * was said earlier. The memo compares props by identity, which works because
 * `updateLastTaskMessage` replaces only the task it changes and hands on the other message objects
 * as they are.
 */
import { memo } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { ChatMessageList } from "../chat/ChatMessageList";
import { SystemChatBubble } from "../chat/SystemChatBubble";
import type { VoicePracticeChatMessage } from "./coachMessages";
import type { Coach } from "./createCoach";
import type { VoicePracticePhase } from "./practiceState";
import { PracticeTaskCard } from "./PracticeTaskCard";

interface PracticeMessageViewProps {
  message: VoicePracticeChatMessage;
  coach: Coach;
  /** Only for the card in sight. */
  phase: VoicePracticePhase | null;
  /**
   * Used by the task card alone, like `phase` and `coach`; the bubbles ignore all three.
   */
  isMasked: boolean;
}

/** One thing that was said. Drawn anew only when something about it has changed. */
export const PracticeMessageView = memo(function PracticeMessageView({
  message,
  ...card
}: PracticeMessageViewProps) {
  const { t } = useI18n();
  // There is no default case: a new kind of message needs its own branch here, or nothing is drawn
  // for it.
  switch (message.kind) {
    case "task":
      return <PracticeTaskCard task={message} {...card} />;
    case "user_text":
      return (
        <ChatMessageList messages={[{ id: message.id, role: "user", text: t(message.textKey) }]} />
      );
    case "error_text":
      return (
        <div data-notice>
          <SystemChatBubble className="bg-destructive/10 text-destructive">
            {t(message.textKey)}
          </SystemChatBubble>
        </div>
      );
    case "system_text":
      return <SystemChatBubble>{t(message.textKey)}</SystemChatBubble>;
    case "status_text":
      return (
        <SystemChatBubble>
          {t(message.textKey)}
          {message.link && (
            <Link
              to={message.link.to}
              className="touch-target mt-1 block w-fit font-medium text-primary underline-offset-4 hover:underline"
            >
              {t(message.link.labelKey)}
            </Link>
          )}
        </SystemChatBubble>
      );
  }
});
