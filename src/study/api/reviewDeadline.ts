import { withDeadline } from "@/api/deadline";

/** Ratings are sent one by one: all later ones would wait, and nobody could repeat them. */
export const withReviewDeadline = <T>(request: Promise<T>): Promise<T> =>
  withDeadline(request, 20_000);
