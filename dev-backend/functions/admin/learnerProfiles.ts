/*
 * Keeps learner attributes in a per-world map from lower-cased email to a record of attributes,
 * and lets administrators read, save and delete them. Saving and deleting change the same map that
 * get_learner reads, so all three must normalise the email alike.
 */
import { type Fields, text } from "../../readers";
import { Refusal } from "../../refusal";
import { worldState } from "../../world";
import { byAction, type FunctionTable } from "../types";
import { forAdministrators } from "./pointsAdmin";

const LEVELS = ["A1", "A2", "B1", "B2", "C1"];

const DEFINITIONS = [
  { key: "speaking_level", value_type: "enum", allowed_values: LEVELS, description: "CEFR" },
  { key: "learning_goal", value_type: "text", max_length: 200, description: "一句话说明" },
  { key: "interests", value_type: "text", max_length: 200, description: "用逗号分隔" },
];

/**
 * Starts with one learner who has a single inferred attribute; other learners get an entry on
 * their first save.
 */
const profiles = worldState(
  () =>
    new Map<string, Record<string, Fields>>([
      [
        "paid@example.com",
        {
          speaking_level: {
            value: "B1",
            confidence: "medium",
            source: "ai_inferred",
            updated_at: "2026-05-01T08:30:00.000Z",
          },
        },
      ],
    ]),
);

export const learnerProfilesFunctions: FunctionTable = {
  adminLearnerProfileService: forAdministrators(
    byAction({
      get_learner: ({ userEmail }, { world }) => {
        const email = text(userEmail).toLowerCase();
        // An unknown user is refused, whereas a known user without a profile gets empty
        // attributes.
        if (!world.records("User").find({ email })) {
          throw new Refusal(404, { error: "没有这位学习者" });
        }
        // The error pattern is a fixed sample shown whenever the map has an entry. It therefore
        // appears after a first save and stays after the last attribute is deleted, because
        // deletion leaves the empty record in place.
        return {
          user_email: email,
          attribute_definitions: DEFINITIONS,
          attributes: profiles(world).get(email) ?? {},
          recurring_error_patterns: profiles(world).has(email)
            ? [
                {
                  id: "past_tense",
                  pattern: "I go there yesterday",
                  category: "grammar",
                  occurrenceCount: 4,
                  firstSeenOn: "2026-03-03",
                  lastSeenOn: "2026-05-01",
                },
              ]
            : [],
        };
      },
      save_attribute: ({ userEmail, attrKey, value, confidence }, { world, now }) => {
        const email = text(userEmail).toLowerCase();
        const updated_at = now().toISOString();
        // Spreading undefined adds nothing, so this also works for a learner without an entry. The
        // named attribute is replaced whole: saving "B2" over the seeded "B1" also replaces its
        // confidence, source and time.
        profiles(world).set(email, {
          ...profiles(world).get(email),
          [text(attrKey)]: { value, confidence, source: "user", updated_at },
        });
        return {};
      },
      delete_attribute: ({ userEmail, attrKey }, { world }) => {
        const attributes = profiles(world).get(text(userEmail).toLowerCase());
        if (attributes) delete attributes[text(attrKey)];
        return {};
      },
    }),
  ),
};
