import { Star } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import { cn } from "@/ui/cn";
import type { PracticeRole } from "../api/roles";
import { voiceModeStyle } from "./voiceModes";

const CONSUMPTION_TIER_CLASSES: Readonly<Record<string, string>> = {
  低: "text-emerald-700 dark:text-emerald-400",
  中: "text-lime-700 dark:text-lime-400",
  中高: "text-amber-700 dark:text-amber-400",
  高: "text-orange-700 dark:text-orange-400",
  极高: "text-red-700 dark:text-red-400",
};

/** What a minute costs, in the service's own word. */
export function ConsumptionTier({ tier, label }: { tier?: string | null; label?: string }) {
  if (!tier) return null;
  const color = Object.hasOwn(CONSUMPTION_TIER_CLASSES, tier) && CONSUMPTION_TIER_CLASSES[tier];
  return (
    <span className={cn("text-xs", color || "text-muted-foreground")}>
      {label}
      {tier}
    </span>
  );
}

export const needsMembership = ({ membership_requirement }: PracticeRole) =>
  (membership_requirement ?? null) !== null;

export function MembershipStar() {
  const label = useI18n().t("voice.launcher.membershipBadge");
  return (
    <span title={label} className="shrink-0">
      <Star aria-hidden className="size-4 fill-warning text-warning" />
      <span className="sr-only">{label}</span>
    </span>
  );
}

export const ModeBadge = ({ role }: { role: PracticeRole }) =>
  role.mode_display_name ? <Badge variant="muted">{role.mode_display_name}</Badge> : null;

export function RoleAvatar({ role }: { role: PracticeRole }) {
  const { icon: Icon, tint } = voiceModeStyle(role.mode_key);
  const place = "size-14 shrink-0 rounded-2xl";
  if (role.avatar_url) {
    return <img src={role.avatar_url} alt="" className={cn(place, "object-cover")} />;
  }
  return (
    <span aria-hidden className={cn(place, "flex items-center justify-center", tint)}>
      <Icon className="size-6" />
    </span>
  );
}
