import type { ComponentProps } from "react";
import { cn } from "./cn";
import { useFieldControl } from "./fieldContext";
import { inputStyle } from "./inputStyle";

/** Grows with its text from `rows` lines on, up to half of the screen. */
export function Textarea({ className, ...props }: ComponentProps<"textarea">) {
  const field = useFieldControl(props);
  return (
    <textarea
      rows={3}
      {...field}
      {...props}
      className={cn(inputStyle, "field-sizing-content max-h-[50dvh] resize-y py-2.5", className)}
    />
  );
}
