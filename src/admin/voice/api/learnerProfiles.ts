/*
 * Reads one learner's profile for the admin pages, and saves or deletes single attributes of it
 * through one backend service. The example objects give the types and also the shapes that replies
 * are read against. Both writes name the profile of the same learner as stale.
 */
import { queryOptions } from "@tanstack/react-query";
import { maybe, readLike } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";

const call = (action: string, fields: object) =>
  callService("adminLearnerProfileService", { action, ...fields });

const definition = {
  key: "",
  ...maybe({ value_type: "", allowed_values: [""], max_length: 0, description: "" }),
};
export type AttributeDefinition = typeof definition;

const attribute = maybe({ value: "", confidence: "", source: "", updated_at: "" });
export type LearnerProfileAttribute = typeof attribute;

const pattern = {
  id: "",
  ...maybe({ pattern: "", category: "", occurrenceCount: 0, firstSeenOn: "", lastSeenOn: "" }),
};
export type ErrorPattern = typeof pattern;

const profile = {
  ...maybe({
    user_email: "",
    attribute_definitions: [definition],
    recurring_error_patterns: [pattern],
  }),
};
export type LearnerProfile = typeof profile & {
  /** By the key of its definition. */
  attributes?: Record<string, LearnerProfileAttribute | null> | null;
};

export const learnerProfileQuery = (userEmail: string) =>
  queryOptions({
    queryKey: ["admin-learner-profile", userEmail],
    enabled: userEmail !== "",
    /** Null: there is nobody with this address. */
    queryFn: async (): Promise<LearnerProfile | null> => {
      const found: LearnerProfile =
        readLike(await call("get_learner", { userEmail }), profile) ?? {};
      // An empty list of definitions still counts as a learner; only a reply with neither an
      // address nor definitions gives null.
      if (!found.user_email && !found.attribute_definitions) return null;
      // Attribute keys are not known beforehand, so the profile's example cannot list them and
      // each value is read by itself. One that yields nothing becomes null and keeps its key.
      const attributes = Object.entries(found.attributes ?? {}).map(
        ([key, stored]) => [key, readLike(stored, attribute) ?? null] as const,
      );
      return { ...found, attributes: Object.fromEntries(attributes) };
    },
  });

interface AttributeSave {
  userEmail: string;
  attrKey: string;
  value: string;
  confidence: string;
}

/**
 * Must stay equal to the key of `learnerProfileQuery`, or the page would go on showing the old
 * attributes.
 */
const stale = ({ userEmail }: { userEmail: string }) => [["admin-learner-profile", userEmail]];

export const attributeWrite = write(
  (fields: AttributeSave) => call("save_attribute", fields),
  stale,
);
export const attributeDeletion = write(
  (fields: Pick<AttributeSave, "userEmail" | "attrKey">) => call("delete_attribute", fields),
  stale,
);
