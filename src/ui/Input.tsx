import type { ComponentProps, ReactNode, WheelEvent } from "react";
import { cn } from "./cn";
import { useFieldControl } from "./fieldContext";
import { inputStyle } from "./inputStyle";

interface InputProps extends ComponentProps<"input"> {
  /** A small icon at the start, such as the magnifier of a search box. */
  icon?: ReactNode;
}

/** Scrolling the page would count a focused number up or down, unseen. */
const leaveNumber = ({ currentTarget }: WheelEvent<HTMLInputElement>) => {
  if (currentTarget.type === "number") currentTarget.blur();
};

export function Input({ icon, className, ...props }: InputProps) {
  const field = useFieldControl(props);
  const input = (
    <input
      type="text"
      onWheel={leaveNumber}
      {...field}
      {...props}
      className={cn(inputStyle, "h-11 md:h-10", icon ? "pl-10" : className)}
    />
  );
  if (!icon) return input;
  return (
    <div className={cn("relative w-full", className)}>
      <span
        aria-hidden
        className="pointer-events-none absolute inset-y-0 left-0 flex w-10 items-center justify-center text-muted-foreground [&_svg]:size-4.5"
      >
        {icon}
      </span>
      {input}
    </div>
  );
}
