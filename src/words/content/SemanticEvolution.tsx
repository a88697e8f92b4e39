import { useI18n } from "@/i18n/I18nProvider";
import { asRecord, asText } from "../api/wordDetails";

export function SemanticEvolution({ value }: { value: unknown }) {
  const { t } = useI18n();
  const story = asRecord(value);
  // The second names are those of older generations.
  const first = (...names: string[]) => names.map((name) => asText(story[name])).find(Boolean);
  const steps = [
    {
      badge: "源",
      title: t("advanced.evolution.earliestSource"),
      text: first("earliest_source_zh", "origin_zh"),
    },
    {
      badge: "变",
      title: t("advanced.evolution.middleEvolution"),
      text: first("middle_evolution_zh", "evolution_zh"),
    },
    {
      badge: "今",
      title: t("advanced.evolution.modernMeaning"),
      text: first("modern_meaning_zh", "modern_zh"),
    },
  ].filter(({ text }) => text);
  const memory = first("core_memory_zh", "summary_zh");

  return (
    <div className="flex flex-col gap-5">
      <ol className="flex flex-col empty:hidden">
        {steps.map(({ badge, title, text }) => (
          <li key={badge} className="group flex gap-4">
            <div aria-hidden className="flex flex-col items-center">
              <span className="flex size-8 items-center justify-center rounded-full bg-secondary text-sm font-semibold text-secondary-foreground">
                {badge}
              </span>
              <span className="w-px flex-1 bg-border group-last:hidden" />
            </div>
            <div className="min-w-0 pb-5 group-last:pb-0">
              <h3 className="text-sm text-muted-foreground">{title}</h3>
              <p>{text}</p>
            </div>
          </li>
        ))}
      </ol>
      {memory && (
        <div className="rounded-xl bg-warning/10 px-4 py-3">
          <h3 className="text-sm font-medium text-warning">
            🔥 {t("advanced.evolution.coreMemory")}
          </h3>
          <p className="font-medium">{memory}</p>
        </div>
      )}
    </div>
  );
}
