import type { ComponentProps } from "react";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";

interface AuthFieldProps extends Omit<ComponentProps<typeof Input>, "onChange"> {
  label: string;
  onChange: (value: string) => void;
}

export function AuthField({ label, onChange, ...input }: AuthFieldProps) {
  return (
    <Field label={label}>
      <Input {...input} onChange={(event) => onChange(event.target.value)} />
    </Field>
  );
}
