/*
 * Fills LauncherCard for the two kinds of entry: a single role, and a persona with several modes.
 * Both leave the press to onOpen, and the marks come from RoleMarks so that they look alike.
 */
import { ConsumptionTier } from "@/ui/ConsumptionTier";
import type { PracticeRole } from "../api/roles";
import { LauncherCard } from "./LauncherCard";
import type { PersonaGroup } from "./personaGroups";
import { MembershipStar, ModeBadge, needsMembership, RoleAvatar } from "./RoleMarks";

/**
 * Everything on this card, from the star to the tier, describes the one role given.
 */
export function RoleCard({ role, onOpen }: { role: PracticeRole; onOpen: () => void }) {
  return (
    <LauncherCard
      picture={<RoleAvatar role={role} />}
      title={role.display_name}
      mark={needsMembership(role) && <MembershipStar />}
      text={role.description}
      onOpen={onOpen}
    >
      <ModeBadge role={role} />
      <ConsumptionTier label="消耗：" tier={role.consumption_tier} />
    </LauncherCard>
  );
}

/** A persona that can be talked to in several ways. */
export function PersonaCard({ group, onOpen }: { group: PersonaGroup; onOpen: () => void }) {
  // The front role lends picture, name and description. One member that needs membership is enough
  // for the star, even when the others do not.
  const { front, members } = group;
  return (
    <LauncherCard
      picture={<RoleAvatar role={front} />}
      title={front.display_name}
      mark={members.some(needsMembership) && <MembershipStar />}
      text={front.description}
      onOpen={onOpen}
    >
      {members.map((role) => (
        <span key={role.id} className="flex items-center gap-1.5">
          <ModeBadge role={role} />
          <ConsumptionTier tier={role.consumption_tier} />
        </span>
      ))}
    </LauncherCard>
  );
}
