/*
 * Holds the small marks that show a role in the launcher: membership star, mode badge and avatar.
 * They read the role alone, apart from the avatar, which also remembers a picture that failed to
 * load.
 */
import { Star } from "lucide-react";
import { useState } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Badge } from "@/ui/Badge";
import { cn } from "@/ui/cn";
import type { PracticeRole } from "../api/roles";
import { voiceModeStyle } from "./voiceModes";

/**
 * Null and undefined both mean that no membership is needed. Any other value counts as a
 * requirement, even 0 or an empty string.
 */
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
  // Stores the failed address and not a flag, so a role with a different picture gets a new try
  // while the broken one stays replaced by the mode icon.
  const [missing, setMissing] = useState<string | null>(null);
  const place = "size-14 shrink-0 rounded-2xl";
  const picture = role.avatar_url;
  if (picture && picture !== missing) {
    return (
      <img
        src={picture}
        alt=""
        className={cn(place, "object-cover")}
        onError={() => setMissing(picture)}
      />
    );
  }
  return (
    <span aria-hidden className={cn(place, "flex items-center justify-center", tint)}>
      <Icon className="size-6" />
    </span>
  );
}
