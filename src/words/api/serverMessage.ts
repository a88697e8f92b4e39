import { ServiceError } from "@/api/serviceError";

/**
 * What the server said about a failure. Empty when it was never reached: the browser's own words
 * for that, such as "Failed to fetch", are no text for learners.
 */
export function serverMessage(error: unknown): string {
  const source = error instanceof ServiceError ? error.cause : error;
  return error instanceof Error && !(source instanceof TypeError) ? error.message : "";
}
