import { TriangleAlert } from "lucide-react";
import { useI18n, type Translate } from "@/i18n/I18nProvider";
import { composedKey } from "@/i18n/translate";
import { useAction } from "@/session/useAction";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { Spinner } from "@/ui/Spinner";
import { aiReplyWrite, discussionErrorText, type DiscussionAiRequest } from "../api/discussions";

interface AiReplyStatusProps {
  request: DiscussionAiRequest | null | undefined;
  wordId: string;
  threadId: string;
  /** Under which it is tried again: the question's own id, or "auto" for the thread's first answer. */
  retryId: string | null | undefined;
}

/** What became of an answer that the AI owes; nothing once it is there. */
export function AiReplyStatus({ request, wordId, threadId, retryId }: AiReplyStatusProps) {
  const { t } = useI18n();
  const { run, busy } = useAction(aiReplyWrite(wordId, threadId), {
    failed: (error) => discussionErrorText(error, t("discussion.aiReplyFailed")),
  });
  const onRetry = () => retryId && run(retryId);
  if (!request || request.status === "succeeded") return null;

  if (request.status === "pending" || request.status === "processing") {
    return (
      <p className="flex items-center gap-2 text-sm text-muted-foreground">
        <Spinner className="text-primary" />
        {t("discussion.aiThinking")}
        {request.retryable && (
          <Button variant="link" size="sm" once disabled={busy} onClick={onRetry}>
            {t("common.retry")}
          </Button>
        )}
      </p>
    );
  }
  return (
    <Alert
      variant="destructive"
      icon={<TriangleAlert />}
      action={
        request.retryable && (
          <Button variant="outline" size="sm" once busy={busy} onClick={onRetry}>
            {t("common.retry")}
          </Button>
        )
      }
    >
      {failureText(request.failure_code, t)}
    </Alert>
  );
}

function failureText(code: string | null | undefined, t: Translate): string {
  const key = composedKey("discussion.aiFailure.", code ?? "");
  const text = t(key);
  return text === key ? t("discussion.aiReplyFailed") : text;
}
