import type { UserWordProgress } from "../api/records";

export interface MasteryButtonProps {
  wordId: string;
  wordRef?: string | null | undefined;
  vocabularyId?: string | null | undefined;
  progress?: UserWordProgress | null | undefined;
  onUpdate?: () => void;
}

export function MasteryButton(_props: MasteryButtonProps) {
  return null;
}
