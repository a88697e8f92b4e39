import { ArrowRight, Check } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import type { LearnQueueCard } from "@/study/api/learnQueue";
import { Button } from "@/ui/Button";
import { LearnCard } from "./LearnCard";
import type { LearnAction } from "./learnRunner";
import { cardKey } from "./learnQueue";
import { useCardExchange } from "./useCardExchange";

interface LearnStudyViewProps {
  card: LearnQueueCard;
  acting: LearnAction | null;
  onAct: (action: LearnAction) => void;
}

/** One word and what the learner can do with it. */
export function LearnStudyView({ card, acting, onAct }: LearnStudyViewProps) {
  const { t } = useI18n();
  const { shown, isLeaving } = useCardExchange(card);

  const button = (action: LearnAction) => ({
    busy: acting === action,
    // Nobody decides about a word that is not on the screen yet.
    disabled: acting !== null || isLeaving,
    onClick: () => onAct(action),
  });

  return (
    <>
      <LearnCard key={cardKey(shown)} card={shown} isLeaving={isLeaving} />
      <div className="sticky bottom-[calc(var(--inset-bottom)+3.75rem)] z-10 -mx-4 grid grid-cols-2 gap-x-3 gap-y-1 bg-linear-to-t from-background from-80% to-transparent px-4 pt-4 pb-1 md:static md:mx-auto md:w-full md:max-w-md md:bg-none md:px-0">
        <Button variant="outline" size="lg" className="px-3" {...button("master")}>
          <Check aria-hidden />
          {t("learn.actions.markMastered")}
        </Button>
        <Button size="lg" className="px-3" {...button("learn")}>
          {t("learn.actions.startLearning")}
          <ArrowRight aria-hidden />
        </Button>
        <Button variant="ghost" className="col-span-2 text-muted-foreground" {...button("skip")}>
          {t("common.skip")}
        </Button>
      </div>
    </>
  );
}
