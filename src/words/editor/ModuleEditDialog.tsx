import type { WordV2 } from "../api/records";

export interface ModuleEditDialogProps {
  wordId: string;
  word: WordV2;
  moduleKey: string;
  onClose: () => void;
  onSaved: (result: unknown) => void;
}

export function ModuleEditDialog(_props: ModuleEditDialogProps) {
  return null;
}
