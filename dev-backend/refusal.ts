import type { ContentfulStatusCode } from "hono/utils/http-status";
import type { Fields } from "./readers";

/** Thrown anywhere in the backend: answers with this status and `{ ok: false, ...body }`. */
export class Refusal extends Error {
  override name = "Refusal";

  constructor(
    readonly status: ContentfulStatusCode,
    readonly body: Fields & { error: string },
  ) {
    super(body.error);
  }
}

/** The refusal of a feature that the user's membership does not include. */
export const membershipRequired = (feature: string, extra: Fields = {}) =>
  new Refusal(403, {
    error: "membership_required",
    reason: "membership_required",
    membership_required: true,
    feature,
    ...extra,
  });
