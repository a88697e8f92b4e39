import type { ReactElement } from "react";

export interface WordbookPickerDialogProps {
  wordId: string;
  trigger: ReactElement;
}

export function WordbookPickerDialog({ trigger }: WordbookPickerDialogProps) {
  return trigger;
}
