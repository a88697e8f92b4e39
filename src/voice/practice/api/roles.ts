/*
 * Fetches the practice roles and reads them by an example, for a query whose result counts as
 * fresh for 30 seconds.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe, readLike } from "@/api/readLike";
import { voiceApiFetch } from "./voiceClient";

const practiceRole = {
  id: "",
  mode_key: "",
  display_name: "",
  ...maybe({
    /** Roles of one persona share it. */
    persona_key: "",
    mode_display_name: "",
    description: "",
    avatar_url: "",
    sort_order: 0,
    /** The service's word for what a minute costs, such as "中高". */
    consumption_tier: "",
    translation_source_language: "",
    translation_target_language: "",
  }),
};
/**
 * `membership_requirement` is not in the example, so its shape must be checked before use.
 */
export type PracticeRole = typeof practiceRole & { membership_requirement?: unknown };

async function fetchPracticeRoles(): Promise<PracticeRole[]> {
  const reply = await voiceApiFetch<{ roles?: unknown } | null>("/practice/roles");
  // A null reply, or one without a readable list, gives no roles instead of an error.
  return (readLike(reply?.roles, [practiceRole]) ?? []) as PracticeRole[];
}

export const practiceRolesQuery = () =>
  queryOptions({
    queryKey: ["voice-launcher-roles"],
    queryFn: fetchPracticeRoles,
    staleTime: 30_000,
  });
