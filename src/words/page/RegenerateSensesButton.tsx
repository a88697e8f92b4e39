import { useQueryClient } from "@tanstack/react-query";
import { RefreshCw } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { QUERY_KEY_PREFIXES } from "@/api/queryKeys";
import { errorBody } from "@/api/serviceError";
import { useI18n, type Translate } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { readableMessage } from "@/session/readableMessage";
import { asTexts } from "../api/wordDetails";
import { regenerateWordSenses, type RegenerateSummary } from "../api/wordSenseService";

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
  const queryClient = useQueryClient();
  const [isBusy, setIsBusy] = useState(false);
  const [outcome, setOutcome] = useState<{ failed: boolean; message: string } | null>(null);

  const regenerate = async () => {
    setIsBusy(true);
    setOutcome(null);
    try {
      const { regenerateSummary } = await regenerateWordSenses(wordId);
      void queryClient.invalidateQueries({ queryKey: QUERY_KEY_PREFIXES.word(wordId) });
      void queryClient.invalidateQueries({ queryKey: QUERY_KEY_PREFIXES.wordSenses(wordId) });
      const message = resultText(regenerateSummary, t);
      setOutcome({ failed: false, message });
      toast.success(t("wordDetail.regenerateSuccessToast", { message }));
    } catch (error) {
      const message = failureText(error, t);
      setOutcome({ failed: true, message });
      toast.error(message);
    } finally {
      setIsBusy(false);
    }
  };

  return (
    <div className="flex flex-col items-end gap-1">
      <Button variant="outline" size="sm" busy={isBusy} onClick={() => void regenerate()}>
        <RefreshCw aria-hidden />
        {t(isBusy ? "wordDetail.regeneratingWordSenses" : "wordDetail.regenerateWordSenses")}
      </Button>
      {outcome && (
        <p
          className={cn(
            "text-right text-xs",
            outcome.failed ? "text-destructive" : "text-muted-foreground",
          )}
        >
          {outcome.message}
        </p>
      )}
    </div>
  );
}
