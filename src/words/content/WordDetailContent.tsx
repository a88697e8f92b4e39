import type { ReactNode } from "react";
import type { WordV2 } from "../api/records";

export interface WordDetailContentProps {
  word: WordV2;
  /** Stands between the header card and the first section. */
  children?: ReactNode;
  canUseAdvancedAudio?: boolean;
}

export function WordDetailContent(_props: WordDetailContentProps) {
  return null;
}
