/*
 * Turns the error codes of a tutor talk into message keys, and answers two questions about a code
 * that decide how the talk goes on. The codes of a finished run have a table of their own, which
 * is spread into the larger one, so the message and `isRunOver` draw on the same entries.
 */
import type { MessageKey } from "@/i18n/translate";

/**
 * A code added here gets its message and also makes `isRunOver` true. One that leaves the run
 * usable belongs in the table below.
 */
const RUN_OVER_KEYS: Readonly<Record<string, MessageKey>> = {
  TUTOR_ROLE_PROFILE_GONE: "voice.tutor.error.roleGone",
  TUTOR_RUN_WRONG_MODE: "voice.tutor.error.wrongMode",
  PRACTICE_RUN_NOT_FOUND: "voice.tutor.error.runExpired",
  PRACTICE_RUN_EXPIRED: "voice.tutor.error.runExpired",
  PRACTICE_RUN_REVOKED: "voice.tutor.error.runExpired",
};

const TUTOR_ERROR_KEYS: Readonly<Record<string, MessageKey>> = {
  ...RUN_OVER_KEYS,
  MICROPHONE_PERMISSION_DENIED: "voice.tutor.error.micDenied",
  MICROPHONE_NOT_AVAILABLE: "voice.tutor.error.micUnavailable",
  RECORDING_NOT_SUPPORTED: "voice.tutor.error.recordingNotSupported",
  AUDIOWORKLET_FAILED: "voice.tutor.error.audioworkletFailed",
  TUTOR_ROLE_PROFILE_NOT_FOUND: "voice.tutor.error.noRoleConfigured",
  TUTOR_ROLE_PROFILE_DISABLED: "voice.tutor.error.noRoleConfigured",
  TUTOR_ROLE_PROFILE_NOT_RUNNABLE: "voice.tutor.error.noRoleConfigured",
  PROVIDER_NOT_CONFIGURED: "voice.tutor.error.noRoleConfigured",
  TUTOR_TTS_PROVIDER_REQUIRED: "voice.tutor.error.noRoleConfigured",
  PRICE_UNAVAILABLE_FOR_CHARGE: "voice.tutor.error.noRoleConfigured",
  STT_FAILED: "voice.tutor.error.sttFailed",
  STT_TIMEOUT: "voice.tutor.error.sttFailed",
  LLM_FAILED: "voice.tutor.error.llmFailed",
  LLM_TIMEOUT: "voice.tutor.error.llmFailed",
  LLM_EMPTY_REPLY: "voice.tutor.error.llmFailed",
  TURN_NOT_FOUND: "voice.tutor.error.ttsUnavailable",
  TURN_NOT_ONLINE_TTS: "voice.tutor.error.ttsUnavailable",
  INVALID_VOICE_PROFILE: "voice.tutor.error.ttsUnavailable",
  TTS_FAILED: "voice.tutor.error.ttsUnavailable",
  AUDIO_TOO_LARGE: "voice.tutor.error.audioTooLong",
  USER_TEXT_TOO_LONG: "voice.tutor.error.audioTooLong",
  STT_UNREACHABLE: "voice.tutor.error.networkUnreachable",
  LLM_UNREACHABLE: "voice.tutor.error.networkUnreachable",
  INSUFFICIENT_VOICE_POINTS: "voice.tutor.error.insufficientPoints",
};

/**
 * An undefined or unlisted code gives the generic message. `Object.hasOwn` keeps inherited names
 * such as "toString" from being taken for codes.
 */
export const getTutorErrorKey = (code: string | undefined): MessageKey =>
  (code && Object.hasOwn(TUTOR_ERROR_KEYS, code) && TUTOR_ERROR_KEYS[code]) ||
  "voice.tutor.error.generic";

/** Nothing more can be said in this run: only a new one helps. */
export const isRunOver = (code: string | undefined): boolean =>
  code !== undefined && Object.hasOwn(RUN_OVER_KEYS, code);

/**
 * The code has a message above as well, but is not among the codes of a finished run, so
 * `isRunOver` is false for it.
 */
export const isOutOfPoints = (code: string | undefined): boolean =>
  code === "INSUFFICIENT_VOICE_POINTS";
