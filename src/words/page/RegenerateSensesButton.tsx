import { useIsMutating } from "@tanstack/react-query";
import { RefreshCw } from "lucide-react";
import { errorBody } from "@/api/serviceError";
import { useI18n, type Translate } from "@/i18n/I18nProvider";
import { readableMessage } from "@/session/readableMessage";
import { useAction } from "@/session/useAction";
import { Button } from "@/ui/Button";
import { asTexts } from "../api/wordDetails";
import { senseRegenerationWrite, type RegenerateSummary } from "../api/wordSenseService";

function resultText(reply: RegenerateSummary, t: Translate): string {
  const summary = t("wordDetail.regenerateResult", {
    deleted: reply.deleted_count ?? 0,
    created: reply.created_count ?? 0,
  });
  const reasons = asTexts(reply.skip_reasons).join("；");
  return reply.ai_called === false && reasons
    ? t("wordDetail.regenerateResultWithSkip", { summary, reasons })
    : summary;
}

function failureText(error: unknown, t: Translate): string {
  const { error_message } = errorBody(error);
  return (
    (typeof error_message === "string" && error_message) ||
    readableMessage(error, t("wordDetail.regenerateFailed"))
  );
}

/** For administrators: has all senses of the word made anew. */
export function RegenerateSensesButton({ wordId }: { wordId: string }) {
  const { t } = useI18n();
  const write = senseRegenerationWrite(wordId);
  const busy = useIsMutating({ mutationKey: write.mutationKey }) > 0;
  const { run, result, problem } = useAction(write, {
    done: (summary) => t("wordDetail.regenerateSuccessToast", { message: resultText(summary, t) }),
    failed: (error) => failureText(error, t),
  });
  return (
    <div className="flex flex-col items-end gap-1">
      <Button variant="outline" size="sm" once busy={busy} onClick={() => run()}>
        <RefreshCw aria-hidden />
        {t(busy ? "wordDetail.regeneratingWordSenses" : "wordDetail.regenerateWordSenses")}
      </Button>
      {problem && <p className="text-right text-xs text-destructive">{problem}</p>}
      {result && (
        <p className="text-right text-xs text-muted-foreground">{resultText(result, t)}</p>
      )}
    </div>
  );
}
