export interface ModuleToolbarProps {
  wordId: string;
  wordText: string;
  /** The block's Chinese label, as reports store it in every language. */
  module: string;
  isAdmin: boolean;
  onEdit?: () => void;
}

export function ModuleToolbar(_props: ModuleToolbarProps) {
  return null;
}
