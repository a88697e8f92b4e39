import { ChevronDown, ChevronUp, RotateCw, Sparkles } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { ExplanationText } from "@/study/questions/ExplanationText";
import { Button } from "@/ui/Button";
import { Spinner } from "@/ui/Spinner";
import type { Explanation } from "./useExplanations";

interface AnswerExplanationProps {
  explanation: Explanation | undefined;
  onToggle: () => void;
}

/** What the AI says about an answer, on demand. */
export function AnswerExplanation({ explanation, onToggle }: AnswerExplanationProps) {
  const { t } = useI18n();
  const isReady = explanation?.status === "ready";
  const isExpanded = isReady && explanation.isExpanded;

  return (
    <>
      <Button
        variant="ghost"
        size="sm"
        className="-ml-3 self-start text-primary"
        disabled={explanation?.status === "loading"}
        aria-expanded={isReady ? isExpanded : undefined}
        onClick={onToggle}
      >
        <Sparkles aria-hidden />
        {!isReady && t("review.reinforcement.viewExplanation")}
        {isReady && !isExpanded && t("review.reinforcement.expandExplanation")}
        {isExpanded && t("review.reinforcement.collapseExplanation")}
        {isReady && (isExpanded ? <ChevronUp aria-hidden /> : <ChevronDown aria-hidden />)}
      </Button>
      {explanation?.status === "loading" && (
        <output className="flex items-center gap-2 text-sm text-muted-foreground">
          <Spinner />
          {t("review.reinforcement.generatingExplanation")}
        </output>
      )}
      {explanation?.status === "failed" && (
        <div role="alert" className="flex items-center gap-3 text-sm text-destructive">
          {explanation.error}
          <Button variant="outline" size="sm" onClick={onToggle}>
            <RotateCw aria-hidden />
            {t("common.retry")}
          </Button>
        </div>
      )}
      {explanation && explanation.status !== "failed" && (
        <ExplanationText className="text-sm" text={isExpanded ? explanation.text : ""} />
      )}
    </>
  );
}
