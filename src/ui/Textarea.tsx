import type { ComponentProps } from "react";
import { cn } from "./cn";
import { useFieldControl } from "./fieldContext";
import { inputStyle } from "./inputStyle";

/** Grows with its text from `rows` lines on, up to half of the screen. */
export function Textarea({ className, rows = 3, ...props }: ComponentProps<"textarea">) {
  const field = useFieldControl(props);
  return (
    <textarea
      rows={rows}
      {...field}
      {...props}
      // `field-sizing` makes browsers ignore the rows.
      style={{ minHeight: `calc(${rows}lh + 1.25rem + 2px)`, ...props.style }}
      className={cn(inputStyle, "field-sizing-content max-h-[50dvh] resize-y py-2.5", className)}
    />
  );
}
