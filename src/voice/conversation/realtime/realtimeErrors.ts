/*
 * Translates error codes into message keys, with one table for realtime sessions and one for the
 * camera. Several codes may share a message, and each lookup has its own generic message for codes
 * its table lacks.
 */
import type { MessageKey } from "@/i18n/translate";

const REALTIME_ERROR_KEYS: Readonly<Record<string, MessageKey>> = {
  MICROPHONE_PERMISSION_DENIED: "voice.realtime.error.micDenied",
  MICROPHONE_NOT_AVAILABLE: "voice.realtime.error.micUnavailable",
  RECORDING_NOT_SUPPORTED: "voice.realtime.error.micUnavailable",
  REALTIME_NOT_ENTITLED: "voice.realtime.error.notEntitled",
  INSUFFICIENT_VOICE_POINTS: "voice.realtime.error.insufficientPoints",
  REALTIME_DAILY_CAP_REACHED: "voice.realtime.error.dailyCapReached",
  REALTIME_ROLE_PROFILE_NOT_FOUND: "voice.realtime.error.noRoleConfigured",
  REALTIME_ROLE_PROFILE_DISABLED: "voice.realtime.error.noRoleConfigured",
  REALTIME_ROLE_PROFILE_NOT_RUNNABLE: "voice.realtime.error.noRoleConfigured",
  CONNECTION_LOST: "voice.realtime.error.connectionLost",
};

const CAMERA_ERROR_KEYS: Readonly<Record<string, MessageKey>> = {
  CAMERA_PERMISSION_DENIED: "voice.realtime.error.cameraDenied",
  CAMERA_NOT_AVAILABLE: "voice.realtime.error.cameraUnavailable",
  CAMERA_NOT_SUPPORTED: "voice.realtime.error.cameraUnavailable",
};

/**
 * Builds a lookup for one table. The own-property check keeps a code such as "toString" from
 * finding something inherited; a missing or empty code also gets the fallback.
 */
const keyOf =
  (keys: Readonly<Record<string, MessageKey>>, other: MessageKey) =>
  (code: string | undefined): MessageKey =>
    (code && Object.hasOwn(keys, code) && keys[code]) || other;

export const getRealtimeErrorKey = keyOf(REALTIME_ERROR_KEYS, "voice.realtime.error.generic");
export const getCameraErrorKey = keyOf(CAMERA_ERROR_KEYS, "voice.realtime.error.cameraGeneric");
