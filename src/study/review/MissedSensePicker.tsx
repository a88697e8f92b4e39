import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import { Spinner } from "@/ui/Spinner";
import { Tooltip } from "@/ui/Tooltip";
import type { SenseGroup } from "@/words/api/senseGroups";
import { SenseChip } from "@/words/senses/SenseChip";
import { SenseGroupList } from "@/words/senses/SenseGroupList";

interface MissedSensePickerProps {
  groups: readonly SenseGroup[];
  /** Stored senses may still be read or made; until then `groups` holds provisional ones, if any. */
  isLoading: boolean;
  selectable: boolean;
  markedIds: readonly string[];
  onToggle: (senseId: string) => void;
}

export function MissedSensePicker(props: MissedSensePickerProps) {
  const { groups, isLoading, selectable, markedIds, onToggle } = props;
  const { t } = useI18n();
  const instruction = selectable
    ? t("review.missedPicker.selectableInstruction")
    : t("review.missedPicker.viewInstruction");

  return (
    <section className="flex flex-col gap-4 rounded-2xl border border-border p-4">
      <div>
        <h2 className="font-semibold">{t("wordDetail.tabs.meanings")}</h2>
        <p className="text-sm text-muted-foreground">
          {isLoading ? t("review.missedPicker.loadingWithGeneration") : instruction}
        </p>
      </div>
      {groups.length > 0 ? (
        <SenseGroupList
          groups={groups}
          renderSense={(sense) => {
            const id = sense.id ?? "";
            const marked = markedIds.includes(id);
            return (
              <Tooltip content={sense.meaning_en || sense.meaning_cn}>
                <button
                  type="button"
                  aria-pressed={selectable ? marked : undefined}
                  aria-disabled={!selectable || !id}
                  onClick={() => selectable && id && onToggle(id)}
                  className={cn(
                    "touch-target max-w-full rounded-full transition-[box-shadow,filter]",
                    marked &&
                      "ring-2 ring-destructive [&>span]:border-transparent [&>span]:bg-destructive/15 [&>span]:text-destructive",
                  )}
                >
                  <SenseChip sense={sense} />
                </button>
              </Tooltip>
            );
          }}
        />
      ) : (
        <p className="flex items-center gap-2 text-sm text-muted-foreground">
          {isLoading && <Spinner />}
          {t(
            isLoading ? "review.missedPicker.loadingWordSense" : "review.missedPicker.noWordSense",
          )}
        </p>
      )}
    </section>
  );
}
