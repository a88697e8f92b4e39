import type { UserRecord } from "../records";
import type { Context, FunctionTable, Routes } from "./types";

export const challengesFunctions: FunctionTable = {};

export const challengesRoutes: Routes = () => {};

/** What a registration from a claimed challenge result brings along. */
export interface ChallengeClaim {
  /** The address that the claim was mailed to; the registration is for no other. */
  email: string;
  /** Hands the result over to the new user. */
  finish(user: UserRecord): void;
}

/** The open claim of a mailed claim token; null for any other token. */
export function findChallengeClaim(_token: string, _context: Context): ChallengeClaim | null {
  return null;
}
