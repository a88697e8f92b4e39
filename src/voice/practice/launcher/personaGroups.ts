import type { PracticeRole } from "../api/roles";

/** One persona, in all the ways in which it can be talked to. */
export interface PersonaGroup {
  key: string;
  /** Stands for the persona on its card. */
  front: PracticeRole;
  members: readonly PracticeRole[];
}

export function groupRolesByPersona(roles: readonly PracticeRole[]): PersonaGroup[] {
  const groups = new Map<string, PracticeRole[]>();
  for (const role of roles) {
    const key = role.persona_key || role.id;
    groups.set(key, [...(groups.get(key) ?? []), role]);
  }
  return [...groups].flatMap(([key, found]) => {
    const members = found.toSorted((a, b) => (a.sort_order ?? 0) - (b.sort_order ?? 0));
    return members[0] ? [{ key, front: members[0], members }] : [];
  });
}
