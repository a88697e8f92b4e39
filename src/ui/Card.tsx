import type { ComponentProps } from "react";
import { cn } from "./cn";

export function Card({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      {...props}
      className={cn(
        "flex min-w-0 flex-col gap-4 rounded-2xl border border-border bg-card py-5 text-card-foreground shadow-sm md:py-6",
        className,
      )}
    />
  );
}

/** Title and description; anything else in it, such as a button, stands at the end of the row. */
export function CardHeader({ className, ...props }: ComponentProps<"div">) {
  return (
    <div
      {...props}
      className={cn(
        "grid auto-rows-min grid-cols-[1fr_auto] items-start gap-x-4 gap-y-1 px-5 md:px-6",
        "[&>[data-card-text]]:col-start-1 [&>:not([data-card-text])]:col-start-2 [&>:not([data-card-text])]:row-span-2 [&>:not([data-card-text])]:row-start-1",
        className,
      )}
    />
  );
}

export function CardTitle({ className, children, ...props }: ComponentProps<"h2">) {
  return (
    <h2 data-card-text {...props} className={cn("text-lg font-semibold", className)}>
      {children}
    </h2>
  );
}

export function CardDescription({ className, ...props }: ComponentProps<"p">) {
  return <p data-card-text {...props} className={cn("text-sm text-muted-foreground", className)} />;
}

export function CardContent({ className, ...props }: ComponentProps<"div">) {
  return <div {...props} className={cn("min-w-0 px-5 md:px-6", className)} />;
}

export function CardFooter({ className, ...props }: ComponentProps<"div">) {
  return (
    <div {...props} className={cn("flex flex-wrap items-center gap-3 px-5 md:px-6", className)} />
  );
}
