import type { ComponentProps } from "react";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";

interface AuthFieldProps extends Omit<ComponentProps<typeof Input>, "onChange"> {
  label: string;
  hint?: string;
  onChange: (value: string) => void;
}

export function AuthField({ label, hint, onChange, ...input }: AuthFieldProps) {
  return (
    <Field label={label} hint={hint}>
      <Input {...input} onChange={(event) => onChange(event.target.value)} />
    </Field>
  );
}
