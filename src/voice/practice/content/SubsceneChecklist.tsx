/*
 * Lists subscenes with a checkbox each and the description folded below. The selection belongs to
 * the parent: a press only reports the id, and the tick changes when a new `selected` comes in.
 */
import { useI18n } from "@/i18n/I18nProvider";
import { Checkbox } from "@/ui/Checkbox";
import type { Subscene } from "../api/customContent";
import { DraftRow, DraftRows } from "./DraftRow";

interface SubsceneChecklistProps {
  subscenes: readonly Subscene[];
  selected: ReadonlySet<string>;
  onToggle: (id: string) => void;
  disabled?: boolean;
}

export function SubsceneChecklist({
  subscenes,
  selected,
  onToggle,
  disabled,
}: SubsceneChecklistProps) {
  // Titles and descriptions fall back with `||`, so an empty string is passed over like a missing
  // one.
  const { t } = useI18n();
  return (
    <DraftRows>
      {subscenes.map(({ id, title_zh, title_en, local_key, description_zh }) => (
        <DraftRow
          key={id}
          title={
            <Checkbox
              label={title_zh || title_en || local_key}
              checked={selected.has(id)}
              disabled={disabled}
              onCheckedChange={() => onToggle(id)}
            />
          }
        >
          <p className="text-sm text-muted-foreground">
            {description_zh || t("chat.custom.emptySubscene")}
          </p>
        </DraftRow>
      ))}
    </DraftRows>
  );
}
