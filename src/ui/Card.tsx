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

export function CardContent({ className, ...props }: ComponentProps<"div">) {
  return <div {...props} className={cn("min-w-0 px-5 md:px-6", className)} />;
}
