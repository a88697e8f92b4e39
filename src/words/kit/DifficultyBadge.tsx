import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";

export const DIFFICULTY_LEVELS = ["beginner", "intermediate", "advanced"] as const;

const DIFFICULTY_BADGE_STYLES = {
  beginner: "success",
  intermediate: "warning",
  advanced: "destructive",
} as const;

/** An unknown difficulty is its own name. */
export function DifficultyBadge({ difficulty }: { difficulty: string }) {
  const { t } = useI18n();
  const level = DIFFICULTY_LEVELS.find((known) => known === difficulty);
  if (!level) return <Badge variant="outline">{difficulty}</Badge>;
  return (
    <Badge variant={DIFFICULTY_BADGE_STYLES[level]}>{t(`wordDetail.difficulty.${level}`)}</Badge>
  );
}
