import type { ComponentProps } from "react";
import { cn } from "./cn";

/** Scrolls sideways inside its frame; `className` styles the frame. */
export function Table({ className, ...props }: ComponentProps<"table">) {
  return (
    <div
      // Scrolls by keyboard too, also where no row has a button.
      // oxlint-disable-next-line jsx-a11y/no-noninteractive-tabindex
      tabIndex={0}
      className={cn(
        // Hidden texts for screen readers are placed freely: they would widen the page instead.
        "relative w-full overflow-x-auto rounded-xl border border-border bg-card",
        className,
      )}
    >
      <table {...props} className="w-full border-collapse text-sm" />
    </div>
  );
}

/** For heads that stay in sight: the head's own colour, but nothing shows through it. */
export const SOLID_HEAD = "bg-[color-mix(in_oklab,var(--muted)_60%,var(--card))]";

export function TableHeader({ className, ...props }: ComponentProps<"thead">) {
  return <thead {...props} className={cn("bg-muted/60 text-muted-foreground", className)} />;
}

export function TableBody({ className, ...props }: ComponentProps<"tbody">) {
  return <tbody {...props} className={cn("divide-y divide-border", className)} />;
}

export function TableRow({ className, ...props }: ComponentProps<"tr">) {
  return (
    <tr
      {...props}
      className={cn(
        "transition-colors in-[tbody]:hover:bg-accent/50 aria-selected:bg-primary/6",
        className,
      )}
    />
  );
}

export function TableHead({ className, ...props }: ComponentProps<"th">) {
  return (
    <th
      scope="col"
      {...props}
      className={cn(
        "h-10 px-3.5 text-left align-middle text-xs font-medium whitespace-nowrap",
        className,
      )}
    />
  );
}

export function TableCell({ className, ...props }: ComponentProps<"td">) {
  return (
    <td
      {...props}
      // A narrow column would break a Chinese label between any two characters.
      className={cn(
        "px-3.5 py-2.5 align-middle tabular-nums [&_button]:whitespace-nowrap",
        className,
      )}
    />
  );
}
