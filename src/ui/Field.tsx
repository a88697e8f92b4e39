import { CircleAlert } from "lucide-react";
import { useId, useMemo, type ReactNode } from "react";
import { cn } from "./cn";
import { FieldContext, type FieldContextValue } from "./fieldContext";
import { Label } from "./Label";

interface FieldProps {
  label: ReactNode;
  hint?: ReactNode;
  error?: ReactNode;
  required?: boolean;
  /** Keeps the label for assistive technology only. */
  hideLabel?: boolean;
  className?: string;
  /** One control of this kit; it finds its label, hint and error by itself. */
  children: ReactNode;
}

export function Field({
  label,
  hint,
  error,
  required = false,
  hideLabel,
  className,
  children,
}: FieldProps) {
  const id = useId();
  const hasHint = Boolean(hint);
  const hasError = Boolean(error);
  const field = useMemo<FieldContextValue>(
    () => ({
      controlId: `${id}control`,
      labelId: `${id}label`,
      describedBy:
        [hasError && `${id}error`, hasHint && `${id}hint`].filter(Boolean).join(" ") || undefined,
      invalid: hasError,
      required,
    }),
    [id, hasHint, hasError, required],
  );
  return (
    <div className={cn("flex min-w-0 flex-col gap-1.5", className)}>
      <Label id={field.labelId} htmlFor={field.controlId} className={cn(hideLabel && "sr-only")}>
        {label}
        {required && (
          <span aria-hidden className="text-destructive">
            *
          </span>
        )}
      </Label>
      <FieldContext value={field}>{children}</FieldContext>
      {hasError && (
        <p
          id={`${id}error`}
          role="alert"
          className="flex items-start gap-1.5 text-sm text-destructive"
        >
          <CircleAlert aria-hidden className="mt-[0.2em] size-[1.1em] shrink-0" />
          {error}
        </p>
      )}
      {hasHint && (
        <p id={`${id}hint`} className="text-sm text-muted-foreground">
          {hint}
        </p>
      )}
    </div>
  );
}
