/**
 * Opens and closes the microphone, and turns what goes wrong into a RecorderError whose code
 * callers can tell apart without reading the browser's text. Whoever gets a stream from
 * openMicrophone owns it and must hand it to stopTracks, or the device stays on. A stream that
 * comes from elsewhere can be checked with requireLiveTrack before it is used.
 */
type RecorderFailure =
  | "RECORDING_NOT_SUPPORTED"
  | "MICROPHONE_NOT_AVAILABLE"
  | "MICROPHONE_PERMISSION_DENIED"
  | "AUDIOWORKLET_FAILED";

export class RecorderError extends Error {
  override name = "RecorderError";

  constructor(
    readonly code: RecorderFailure,
    message: string,
  ) {
    super(message);
  }
}

/**
 * An error with an empty message falls through to its text form, so at least its name is left.
 */
const messageOf = (error: unknown) => (error instanceof Error && error.message) || String(error);

export const recorderError = (code: RecorderFailure, error: unknown) =>
  new RecorderError(code, messageOf(error));

/** Asks for permission when there is none yet. Whoever opens it ends it with `stopTracks`. */
export async function openMicrophone(): Promise<MediaStream> {
  // Pages without https have no devices at all.
  const devices = navigator.mediaDevices as MediaDevices | undefined;
  if (!devices?.getUserMedia)
    throw new RecorderError("RECORDING_NOT_SUPPORTED", "getUserMedia unavailable");
  // Plain values are wishes to the browser, not conditions, so a device that lacks one of them is
  // still accepted.
  const audio = {
    channelCount: 1,
    echoCancellation: true,
    noiseSuppression: true,
    autoGainControl: true,
  };
  try {
    // The await is needed here: without it a refusal would pass by the catch and reach the caller
    // as it came.
    return await devices.getUserMedia({ audio });
  } catch (error) {
    const isMissing = error instanceof Error && error.name === "NotFoundError";
    throw recorderError(
      isMissing ? "MICROPHONE_NOT_AVAILABLE" : "MICROPHONE_PERMISSION_DENIED",
      error,
    );
  }
}

/**
 * One live track is enough. A stream without tracks fails like one whose tracks have all ended.
 */
export function requireLiveTrack(stream: MediaStream): void {
  if (stream.getTracks().some(({ readyState }) => readyState === "live")) return;
  const message = "the supplied MediaStream has no live track";
  throw new RecorderError("MICROPHONE_NOT_AVAILABLE", message);
}

/**
 * Null is allowed, and a track that has already ended can be stopped again, so cleaning up twice
 * does no harm.
 */
export function stopTracks(stream: MediaStream | null): void {
  for (const track of stream?.getTracks() ?? []) track.stop();
}
