/*
 * Checks which roles are grouped together and in which order they come out.
 */
import { expect, test } from "vitest";
import { groupRolesByPersona } from "./personaGroups";

/**
 * An order left out becomes null, which sorts as 0, so "first" comes before 1 and 2.
 */
const role = (id: string, persona_key: string, sort_order?: number) => ({
  id,
  persona_key,
  sort_order: sort_order ?? null,
  mode_key: "speaking_training",
  display_name: "Emma",
});

test("roles of one persona stand together, in their order; one without a persona stands alone", () => {
  const groups = groupRolesByPersona([
    role("last", "emma", 2),
    role("alone", ""),
    role("first", "emma"),
    role("next", "emma", 1),
    role("other", ""),
  ]);
  // Roles with an empty persona key are grouped by their id, so these two do not merge.
  expect(groups.map(({ front, members }) => [front.id, members.map(({ id }) => id)])).toEqual([
    ["first", ["first", "next", "last"]],
    ["alone", ["alone"]],
    ["other", ["other"]],
  ]);
});
