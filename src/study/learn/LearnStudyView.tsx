import { ArrowRight } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import type { LearnQueueCard } from "@/study/api/learnQueue";
import { BottomBar } from "@/ui/BottomBar";
import { Button, type ButtonProps } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { Spinner } from "@/ui/Spinner";
import { LearnCard } from "./LearnCard";
import { cardKey } from "./learnQueue";
import type { LearnAction } from "./learnRunner";
import { useCardExchange } from "./useCardExchange";

interface LearnStudyViewProps {
  card: LearnQueueCard;
  acting: LearnAction | null;
  onAct: (action: LearnAction) => void;
}

/** One word and what the learner can do with it. */
export function LearnStudyView({ card, acting, onAct }: LearnStudyViewProps) {
  const { t } = useI18n();
  const { shown, isLeaving, isSeen } = useCardExchange(card);

  const button = (action: LearnAction) => ({
    isBusy: acting === action,
    // Nobody decides about a word not seen yet.
    isOff: acting !== null || !isSeen,
    onClick: () => onAct(action),
  });

  return (
    <>
      <LearnCard key={cardKey(shown)} card={shown} isLeaving={isLeaving} />
      <BottomBar className="grid grid-cols-2 gap-x-3 gap-y-1 md:mx-auto md:w-full md:max-w-md">
        <ActionButton variant="outline" size="lg" {...button("master")}>
          {t("learn.actions.markMastered")}
        </ActionButton>
        <ActionButton size="lg" {...button("learn")}>
          {t("learn.actions.startLearning")}
          <ArrowRight aria-hidden />
        </ActionButton>
        <ActionButton
          variant="ghost"
          className="col-span-2 text-muted-foreground"
          {...button("skip")}
        >
          {t("common.skip")}
        </ActionButton>
      </BottomBar>
    </>
  );
}

interface ActionButtonProps extends Omit<ButtonProps, "busy" | "disabled"> {
  isBusy: boolean;
  isOff: boolean;
}

/**
 * Keeps the focus and its full colour while it is off: the next word comes in a moment, and the
 * keyboard goes on where it was.
 */
function ActionButton({
  isBusy,
  isOff,
  onClick,
  className,
  children,
  ...props
}: ActionButtonProps) {
  return (
    <Button
      {...props}
      className={cn("relative px-3 aria-disabled:opacity-100", className)}
      aria-busy={isBusy || undefined}
      aria-disabled={isOff || undefined}
      onClick={isOff ? undefined : onClick}
    >
      {/* Late, since most replies are quicker than a look at the button. */}
      {isBusy && (
        <span className="absolute inset-0 flex animate-late-in items-center justify-center">
          <Spinner />
        </span>
      )}
      <span
        className={cn(
          "inline-flex items-center gap-2",
          isBusy && "opacity-0 transition-opacity delay-200",
        )}
      >
        {children}
      </span>
    </Button>
  );
}
