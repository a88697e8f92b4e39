import { errorCode, errorStatus } from "@/api/serviceError";
import type { MessageKey } from "@/i18n/translate";

type SceneRecovery = "restart_run" | "reload_catalog" | "top_up" | "retry" | "fatal";

export interface SceneError {
  code: string;
  recovery: SceneRecovery;
  /** Missing where the screen has a text of its own for the code. */
  textKey?: MessageKey;
}

const SCENE_ERROR_RECOVERY: Partial<Record<string, SceneRecovery>> = {
  PRACTICE_RUN_EXPIRED: "restart_run",
  PRACTICE_RUN_REVOKED: "restart_run",
  PRACTICE_RUN_NOT_FOUND: "restart_run",
  PRACTICE_RUN_CONTEXT_MISMATCH: "restart_run",
  SCENE_RUN_CONTENT_STALE: "restart_run",
  PRACTICE_RUN_MODE_MISMATCH: "restart_run",
  SCENE_REFERENCE_AUDIO_IDENTITY_MISMATCH: "restart_run",
  SCENE_REFERENCE_AUDIO_REQUIRES_RUN: "fatal",
  SCENE_PACK_NOT_FOUND: "reload_catalog",
  SCENE_PACK_LOCKED: "reload_catalog",
  SCENE_PACK_CONTENT_UNAVAILABLE: "reload_catalog",
  ADMIN_REQUIRED: "reload_catalog",
  PRACTICE_TARGET_UNAVAILABLE: "reload_catalog",
  PRACTICE_TARGET_NOT_FOUND: "reload_catalog",
  INSUFFICIENT_VOICE_POINTS: "top_up",
  ROUND_EXPIRED: "retry",
  ROUND_ALREADY_SUBMITTED: "retry",
};

const SCENE_RECOVERY_TEXT_KEYS: Record<SceneRecovery, MessageKey> = {
  restart_run: "scene.error.runExpired",
  reload_catalog: "scene.error.packUnavailable",
  top_up: "scene.error.insufficientPoints",
  retry: "scene.error.transient",
  fatal: "scene.error.fatal",
};

/** What a failure means for the learner. */
export function classifySceneError(error: unknown): SceneError {
  const code = errorCode(error) ?? "VOICE_REQUEST_FAILED";
  const status = errorStatus(error) ?? 0;
  // Too many requests are none a moment later.
  const isRefused = status >= 400 && status < 500 && status !== 429;
  const recovery = SCENE_ERROR_RECOVERY[code] ?? (isRefused ? "fatal" : "retry");
  return { code, recovery, textKey: SCENE_RECOVERY_TEXT_KEYS[recovery] };
}

/** The learner has either no microphone or not allowed it; he can do something about both. */
export function classifyMicrophoneError(error: unknown): SceneError {
  // The microphone is on, but the recorder's code did not load or start.
  if (errorCode(error) === "AUDIOWORKLET_FAILED") return classifySceneError(error);
  const isMissing = errorCode(error) === "MICROPHONE_NOT_AVAILABLE";
  return {
    ...classifySceneError(error),
    code: isMissing ? "MICROPHONE_NOT_AVAILABLE" : "MICROPHONE_PERMISSION_DENIED",
  };
}

const OWN_TEXTS: Partial<Record<string, MessageKey>> = {
  MICROPHONE_PERMISSION_DENIED: "scene.immersive.micDenied",
  MICROPHONE_NOT_AVAILABLE: "scene.immersive.micUnavailable",
  AUTOPLAY_BLOCKED: "scene.immersive.audioBlocked",
  SCENE_ROLE_MISMATCH: "scene.immersive.roleMismatch",
};

export const sceneErrorText = (error: SceneError | null): MessageKey =>
  OWN_TEXTS[error?.code ?? ""] ?? error?.textKey ?? "scene.error.fatal";
