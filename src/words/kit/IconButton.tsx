import { Button, type ButtonProps } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { Tooltip } from "@/ui/Tooltip";

/** A round button that shows only an icon, and its name as a tip. */
export function IconButton({ label, className, ...props }: ButtonProps & { label: string }) {
  return (
    <Tooltip content={label}>
      <Button
        variant="ghost"
        size="icon"
        aria-label={label}
        {...props}
        className={cn("rounded-full", className)}
      />
    </Tooltip>
  );
}
