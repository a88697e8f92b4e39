import type { ComponentProps, ReactNode } from "react";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";

export interface TextFieldProps extends Omit<ComponentProps<typeof Input>, "value" | "onChange"> {
  label: ReactNode;
  hint?: ReactNode;
  /** Of the whole field. */
  className?: string;
  /** For names that machines read. */
  isCode?: boolean;
  value: string;
  onText: (text: string) => void;
}

/** A line of text about the service, for which browsers have no useful suggestions. */
export function TextField(props: TextFieldProps) {
  const { label, hint, className, isCode, onText, ...input } = props;
  return (
    <Field label={label} hint={hint} className={className}>
      <Input
        autoComplete="off"
        {...input}
        className={isCode ? "font-mono" : undefined}
        onChange={({ target }) => onText(target.value)}
      />
    </Field>
  );
}

type TextKey<Form> = { [Key in keyof Form]: Form[Key] extends string ? Key : never }[keyof Form];

/** Draws a form's lines of text: `const input = textFieldsOf(form, change)`, then `input("name", "名称")`. */
export const textFieldsOf =
  <Form extends object>(form: Form, change: (changes: Partial<Form>) => void) =>
  (field: TextKey<Form>, label: string, more?: Partial<TextFieldProps>) => (
    <TextField
      label={label}
      value={form[field] as string}
      onText={(text) => change({ [field]: text } as Partial<Form>)}
      {...more}
    />
  );
