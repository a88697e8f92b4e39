import { cn } from "./cn";

const CONSUMPTION_TIER_CLASSES: Readonly<Record<string, string>> = {
  低: "text-emerald-700 dark:text-emerald-400",
  中: "text-lime-700 dark:text-lime-400",
  中高: "text-amber-700 dark:text-amber-400",
  高: "text-orange-700 dark:text-orange-400",
  极高: "text-red-700 dark:text-red-400",
};

interface ConsumptionTierProps {
  tier?: string | null;
  label?: string;
  className?: string;
}

/** What a minute costs, in the service's own word. */
export function ConsumptionTier({ tier, label, className }: ConsumptionTierProps) {
  if (!tier) return null;
  const color = Object.hasOwn(CONSUMPTION_TIER_CLASSES, tier) && CONSUMPTION_TIER_CLASSES[tier];
  return (
    <span className={cn("text-xs", color || "text-muted-foreground", className)}>
      {label}
      {tier}
    </span>
  );
}
