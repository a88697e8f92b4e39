import { CircleAlert, CircleCheck, Info, TriangleAlert } from "lucide-react";

export type Tone = "info" | "success" | "warning" | "destructive";

export const TONE_ICONS = {
  info: Info,
  success: CircleCheck,
  warning: TriangleAlert,
  destructive: CircleAlert,
} as const satisfies Record<Tone, unknown>;
