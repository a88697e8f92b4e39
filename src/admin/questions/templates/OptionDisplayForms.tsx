/*
 * Edits the status and weight of each option display form. The list belongs to the parent: an edit
 * passes a new list up through onForms, and the controls show it once the parent hands it back.
 */
import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";
import type { OptionDisplayTemplate } from "../api/questionTypes";
import { optionDisplayLabel } from "./optionDisplayLabel";
import { WeightField } from "./WeightField";

const STATUSES = ["active", "disabled"].map((value) => ({ value, label: value }));

interface OptionDisplayFormsProps {
  forms: readonly OptionDisplayTemplate[];
  onForms: (forms: OptionDisplayTemplate[]) => void;
}

export function OptionDisplayForms({ forms, onForms }: OptionDisplayFormsProps) {
  // Goes by position and not by id, so of two forms with the same id just the edited one changes.
  // With index 1 and { weight: 3 }, the second form is replaced by a copy and the others are
  // passed on as they are.
  const change = (index: number, changes: Partial<OptionDisplayTemplate>) =>
    onForms(forms.map((form, at) => (at === index ? { ...form, ...changes } : form)));
  return (
    <section aria-label="选项展示形态" className="space-y-2">
      <div className="flex items-baseline gap-2">
        <h3 className="mr-auto font-medium">选项展示形态</h3>
        <span aria-hidden className="w-28 text-xs text-muted-foreground">
          状态
        </span>
        <span aria-hidden className="w-20 text-xs text-muted-foreground">
          权重
        </span>
      </div>
      <ul className="divide-y divide-border">
        {forms.map((form, index) => {
          const label = optionDisplayLabel(form);
          // The index keeps the keys apart when an id occurs twice. An empty status shows as
          // active, but is not written back until somebody chooses one.
          return (
            <li key={`${form.id} ${index}`} className="flex items-center gap-2 py-2">
              <span className="min-w-0 flex-1 text-sm">{label}</span>
              <Field label={`${label} 状态`} hideLabel className="w-28 shrink-0">
                <Select
                  size="sm"
                  options={STATUSES}
                  value={form.status || "active"}
                  onValueChange={(status) => change(index, { status })}
                />
              </Field>
              <WeightField
                label={`${label} 权重`}
                hideLabel
                weight={form.weight}
                onWeight={(weight) => change(index, { weight })}
              />
            </li>
          );
        })}
      </ul>
    </section>
  );
}
