export interface ReinforcementEntryCardProps {
  reviewRunId: string;
  /** False while saves of the round are still on their way: its last words would be missing. */
  ready: boolean;
}

export function ReinforcementEntryCard(_props: ReinforcementEntryCardProps) {
  return null;
}
