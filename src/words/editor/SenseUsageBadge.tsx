import { Link2 } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import type { SenseUsage } from "../api/wordSenseService";

const COUNTS = [
  ["learner_progress", "senseEditor.usageProgress"],
  ["questions", "senseEditor.usageQuestions"],
  ["sentences", "senseEditor.usageSentences"],
  ["batch_items", "senseEditor.usageBatchItems"],
  ["import_queue", "senseEditor.usageImportQueue"],
] as const;

/** Where a sense is used. */
export function SenseUsageBadge({ usage }: { usage: SenseUsage | undefined }) {
  const { t } = useI18n();
  if (!usage?.total) return null;
  return (
    <Badge variant="warning" className="whitespace-normal">
      <Link2 aria-hidden />
      {COUNTS.flatMap(([field, text]) => {
        const count = usage[field];
        return count ? t(text, { count }) : [];
      }).join("、")}
    </Badge>
  );
}
