import { CornerDownRight, MessageCircleQuestion, Sparkles, Trash2, UserRound } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { ConfirmedButton } from "@/ui/ConfirmedButton";
import type { DiscussionMessageRecord } from "../api/discussions";
import { DiscussionMarkdown } from "./DiscussionMarkdown";
import { DATE_LOCALES, formatRelativeTime } from "./formatRelativeTime";

export interface DiscussionMessageProps {
  message: DiscussionMessageRecord;
  isAdmin: boolean;
  /** One deletion at a time in the whole discussion. */
  deletion: { run: (messageId: string) => void; busy: boolean };
  /** Without it there is no such button; so for the next. */
  onReply?: (() => void) | undefined;
  onFollowup?: (() => void) | undefined;
}

export function DiscussionMessage({
  message,
  isAdmin,
  deletion,
  onReply,
  onFollowup,
}: DiscussionMessageProps) {
  const { t, locale } = useI18n();
  const isAi = message.is_ai === true;
  const time = formatRelativeTime(message.created_at, DATE_LOCALES[locale]);
  const author = isAi
    ? t("discussion.aiAssistant")
    : message.display_name || t("discussion.anonymousDisplayName");

  return (
    <article data-role={isAi ? "assistant" : "user"} className="min-w-0">
      <header className="flex items-center gap-2.5">
        <span
          aria-hidden
          className={cn(
            "flex size-8 shrink-0 items-center justify-center rounded-full [&_svg]:size-4",
            isAi ? "bg-primary text-primary-foreground" : "bg-secondary text-secondary-foreground",
          )}
        >
          {isAi ? <Sparkles /> : <UserRound />}
        </span>
        <span className="truncate text-sm font-semibold">{author}</span>
        {isAi && <Badge variant="info">AI</Badge>}
        {!isAi && message.short_code && (
          <span className="text-xs text-muted-foreground">{message.short_code}</span>
        )}
        {time && (
          <time
            dateTime={message.created_at ?? undefined}
            className="ml-auto shrink-0 text-xs text-muted-foreground"
          >
            {time}
          </time>
        )}
      </header>
      <div
        className={cn("mt-2 rounded-xl rounded-tl-xs px-4 py-3", isAi ? "bg-info/8" : "bg-muted")}
      >
        <DiscussionMarkdown>{message.content}</DiscussionMarkdown>
      </div>
      <footer className="mt-1 flex gap-1 pl-1 empty:hidden [&>button]:text-muted-foreground">
        {onReply && (
          <Button variant="ghost" size="sm" onClick={onReply}>
            <CornerDownRight aria-hidden />
            {t("discussion.reply")}
          </Button>
        )}
        {onFollowup && (
          <Button variant="ghost" size="sm" onClick={onFollowup}>
            <MessageCircleQuestion aria-hidden />
            {t("discussion.followup")}
          </Button>
        )}
        {message.can_delete === true && (
          <ConfirmedButton
            variant="ghost"
            icon={<Trash2 aria-hidden />}
            label={t("discussion.delete")}
            title={t("discussion.deleteConfirmTitle")}
            description={t(
              isAdmin
                ? "discussion.deleteConfirmDescriptionAdmin"
                : "discussion.deleteConfirmDescriptionUser",
            )}
            destructive
            disabled={deletion.busy}
            onConfirm={() => deletion.run(message.id)}
          />
        )}
      </footer>
    </article>
  );
}
