export interface WordDiscussionPanelProps {
  wordId: string;
  wordText: string;
  /** Only chooses the text of the delete confirmation. */
  isAdmin?: boolean;
}

export function WordDiscussionPanel(_props: WordDiscussionPanelProps) {
  return null;
}
