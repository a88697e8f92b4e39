import { Mic } from "lucide-react";
import type { ComponentProps } from "react";
import { cn } from "@/ui/cn";

/** Starts or ends a spoken step. The label below the circle belongs to what can be pressed. */
export function MicButton({ className, children, ...button }: ComponentProps<"button">) {
  return (
    <button
      type="button"
      {...button}
      className={cn(
        "group inline-flex flex-col items-center gap-3 rounded-2xl p-2 font-medium select-none disabled:pointer-events-none disabled:opacity-50",
        className,
      )}
    >
      <span className="grid size-18 place-items-center rounded-full bg-primary text-primary-foreground shadow-md transition-[scale,background-color] duration-150 group-hover:bg-[color-mix(in_oklab,var(--primary),var(--foreground)_14%)] group-active:scale-95">
        <Mic aria-hidden className="size-8" />
      </span>
      {children}
    </button>
  );
}
