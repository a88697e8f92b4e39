import { GraduationCap, Languages, MessagesSquare, type LucideIcon } from "lucide-react";
import type { PracticeRole } from "../api/roles";

interface VoiceMode {
  icon: LucideIcon;
  /** Behind the icon where a role has no picture. */
  tint: string;
}

const FREE_CONVERSATION: VoiceMode = { icon: MessagesSquare, tint: "bg-info/12 text-info" };

const VOICE_MODE_STYLES: Readonly<Record<string, VoiceMode>> = {
  speaking_training: { icon: GraduationCap, tint: "bg-success/12 text-success" },
  free_conversation: FREE_CONVERSATION,
  realtime_translation: { icon: Languages, tint: "bg-warning/14 text-warning" },
};

export const voiceModeStyle = (mode: string): VoiceMode =>
  (Object.hasOwn(VOICE_MODE_STYLES, mode) && VOICE_MODE_STYLES[mode]) || FREE_CONVERSATION;

const VOICE_MODE_ROUTES: Readonly<Record<string, string>> = {
  speaking_training: "/tutor",
  free_conversation: "/free-conversation",
  realtime_translation: "/realtime-translation",
};

/** Where a role is talked to; null for a mode that this application does not know. */
export const rolePath = ({ mode_key, id }: PracticeRole): string | null =>
  Object.hasOwn(VOICE_MODE_ROUTES, mode_key)
    ? `${VOICE_MODE_ROUTES[mode_key]}/${encodeURIComponent(id)}`
    : null;
