import { useId, type ReactNode } from "react";
import { cn } from "./cn";

interface ChoiceLabelProps {
  label: ReactNode;
  description?: ReactNode;
  /** Puts the control at the end of the row, as settings pages do. */
  controlLast?: boolean;
  className?: string;
  children: (aria: {
    "aria-labelledby": string;
    "aria-describedby": string | undefined;
  }) => ReactNode;
}

/** The text beside a checkbox, switch or radio button; pressing it works the control. */
export function ChoiceLabel({
  label,
  description,
  controlLast,
  className,
  children,
}: ChoiceLabelProps) {
  const id = useId();
  const control = (
    <span className="flex h-[1.65em] shrink-0 items-center">
      {children({
        "aria-labelledby": `${id}label`,
        "aria-describedby": description ? `${id}description` : undefined,
      })}
    </span>
  );
  return (
    <label
      className={cn(
        "flex min-h-11 cursor-pointer items-start gap-3 py-2 text-base has-disabled:cursor-not-allowed has-disabled:text-muted-foreground md:min-h-9 md:py-1.5 md:text-sm",
        controlLast && "justify-between gap-4",
        className,
      )}
    >
      {!controlLast && control}
      <span className="min-w-0">
        <span id={`${id}label`} className="block">
          {label}
        </span>
        {description && (
          <span id={`${id}description`} className="block text-sm text-muted-foreground">
            {description}
          </span>
        )}
      </span>
      {controlLast && control}
    </label>
  );
}
