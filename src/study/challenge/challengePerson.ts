import type { ChallengePerson } from "@/study/api/challenges";

/** What a person is called in a line of text; empty for nobody. */
export const personName = (person: ChallengePerson | null | undefined): string =>
  person?.display_name || person?.short_code || "";
