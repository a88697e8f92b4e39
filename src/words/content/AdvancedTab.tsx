import type { AdvancedContent, WordV2 } from "../api/records";

export interface AdvancedTabProps {
  word: WordV2;
  wordId: string;
  isAdmin: boolean;
  canUseAdvancedAudio?: boolean;
  onScriptUpdate?: (script: string) => void;
  onRegenerate?: (content: AdvancedContent | null) => void;
  onEditModule?: (moduleKey: string) => void;
}

export function AdvancedTab(_props: AdvancedTabProps) {
  return null;
}
