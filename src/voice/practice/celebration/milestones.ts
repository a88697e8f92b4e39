/** The scores that are celebrated when they are reached for the first time. */
export type CelebrationTier = 95 | 100;

const numberOf = (score: unknown) => (Number.isFinite(Number(score)) ? Number(score) : 0);

function tierOf(score: unknown): CelebrationTier | null {
  const reached = numberOf(score);
  if (reached >= 100) return 100;
  return reached >= 95 ? 95 : null;
}

/** The milestone that a new score has reached and the best one before it had not. */
export function milestoneForScore(score: unknown, previousBest: unknown = 0) {
  const tier = tierOf(score);
  return tier && tier > (tierOf(previousBest) ?? 0) ? tier : null;
}

interface Assessment {
  scores?: { pronunciation?: unknown } | null;
}

export const celebrationMilestone = (
  assessment: Assessment | null | undefined,
  previousBest: unknown = 0,
) => milestoneForScore(assessment?.scores?.pronunciation, previousBest);
