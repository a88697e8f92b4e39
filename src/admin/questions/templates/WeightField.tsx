import { useState } from "react";
import { readNumber } from "@/admin/kit/readNumber";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";

interface WeightFieldProps {
  label: string;
  hideLabel?: boolean;
  weight: number | null | undefined;
  onWeight: (weight: number) => void;
}

/** How often a template is drawn among its like: 1 unless something else is typed, and never below 0. */
export function WeightField({ label, hideLabel = false, weight, onWeight }: WeightFieldProps) {
  // An emptied field stays empty until it is left, or the next figure would join the 1.
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <Field label={label} hideLabel={hideLabel} className="w-20 shrink-0">
      <Input
        type="number"
        min={0}
        step="any"
        value={typed ?? weight ?? 1}
        onChange={({ target }) => {
          setTyped(target.value);
          onWeight(Math.max(0, readNumber(target.value) ?? 1));
        }}
        onBlur={() => setTyped(null)}
      />
    </Field>
  );
}
