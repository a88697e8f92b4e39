import { Checkbox } from "@/ui/Checkbox";
import { Field } from "@/ui/Field";
import { Input } from "@/ui/Input";

/** What is sent for a typed secret. Without a text the stored one stays in force. */
export const secretFields = <Name extends string>(name: Name, secret: string, isStored: boolean) =>
  (secret ? { [name]: secret, ...(isStored && { replace_secret: true }) } : {}) as {
    [Key in Name]?: string;
  } & { replace_secret?: true };

interface SecretFieldProps {
  label: string;
  placeholder: string;
  /** A record that exists has its secret already, of which this is a mask. */
  stored?: { mask: string | null | undefined };
  /** Null while the stored one is to stay. */
  value: string | null;
  onChange: (value: string | null) => void;
}

export function SecretField({ label, placeholder, stored, value, onChange }: SecretFieldProps) {
  return (
    <div className="space-y-3">
      {stored && (
        <Checkbox
          label={`Replace ${label}`}
          checked={value !== null}
          onCheckedChange={(replaces) => onChange(replaces ? "" : null)}
        />
      )}
      {value !== null && (
        <Field label={label}>
          <Input
            type="password"
            autoComplete="new-password"
            placeholder={placeholder}
            value={value}
            onChange={({ target }) => onChange(target.value)}
          />
        </Field>
      )}
      {value === null && stored?.mask && (
        <p className="text-sm text-muted-foreground">{`当前 Secret：${stored.mask}`}</p>
      )}
    </div>
  );
}
