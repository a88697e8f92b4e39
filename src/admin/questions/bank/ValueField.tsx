import { Field } from "@/ui/Field";
import { Select } from "@/ui/Select";

export const asOptions = (values: readonly string[]) =>
  values.map((value) => ({ value, label: value }));

interface ValueFieldProps {
  label: string;
  values: readonly string[];
  value: string;
  onValue: (value: string) => void;
}

/** A choice among the values of a field, shown as they are stored. */
export function ValueField({ label, values, value, onValue }: ValueFieldProps) {
  // A value of an older list stays to be seen, and stays when nothing else is chosen.
  const offered = value && !values.includes(value) ? [...values, value] : values;
  return (
    <Field label={label}>
      <Select placeholder="—" options={asOptions(offered)} value={value} onValueChange={onValue} />
    </Field>
  );
}
