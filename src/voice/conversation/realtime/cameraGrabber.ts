import { stopTracks } from "../../practice/capture/microphone";
import { atEnd } from "./atEnd";

const CAMERA_INTERVAL_MS = 1000;
const CAMERA_JPEG_QUALITY = 0.7;
const CAMERA_LONGEST_SIDE = 640;

type CameraFailure = "CAMERA_NOT_SUPPORTED" | "CAMERA_NOT_AVAILABLE" | "CAMERA_PERMISSION_DENIED";
type FacingMode = "environment" | "user";

class CameraError extends Error {
  override name = "CameraError";

  constructor(
    readonly code: CameraFailure,
    cause: unknown,
  ) {
    super(cause instanceof Error ? cause.message : String(cause), { cause });
  }
}

const isNamed = (error: unknown, name: string) => error instanceof Error && error.name === name;

async function requestCamera(facingMode: FacingMode): Promise<MediaStream> {
  // Pages without https have no devices at all.
  const devices = navigator.mediaDevices as MediaDevices | undefined;
  if (!devices?.getUserMedia) {
    throw new CameraError("CAMERA_NOT_SUPPORTED", "getUserMedia unavailable");
  }
  const side = { ideal: CAMERA_LONGEST_SIDE };
  try {
    return await devices.getUserMedia({ video: { facingMode, width: side, height: side } });
  } catch (error) {
    const isMissing = isNamed(error, "NotFoundError");
    throw new CameraError(isMissing ? "CAMERA_NOT_AVAILABLE" : "CAMERA_PERMISSION_DENIED", error);
  }
}

export interface CameraGrabberOptions {
  /** A picture as a JPEG file. */
  onFrame: (picture: Uint8Array) => void;
  /** The camera has stopped by itself, or was taken away. */
  onInterrupted: () => void;
}

export type CameraGrabber = Awaited<ReturnType<typeof createCameraGrabber>>;

/** Takes a small picture every second, until the signal ends it. */
export async function createCameraGrabber(
  signal: AbortSignal,
  { onFrame, onInterrupted }: CameraGrabberOptions,
) {
  const video = document.createElement("video");
  video.muted = true;
  video.playsInline = true;
  const canvas = document.createElement("canvas");
  const context = canvas.getContext("2d");
  let facingMode: FacingMode = "environment";
  let isEncoding = false;

  async function open(wanted: FacingMode): Promise<void> {
    const stream = await requestCamera(wanted);
    atEnd(signal, () => stopTracks(stream));
    for (const track of stream.getTracks()) {
      track.addEventListener("ended", onInterrupted, { signal });
    }
    video.srcObject = stream;
    try {
      await video.play();
    } catch (error) {
      stopTracks(stream);
      throw new CameraError("CAMERA_NOT_AVAILABLE", error);
    }
    facingMode = wanted;
  }

  async function grab(): Promise<void> {
    const { videoWidth, videoHeight } = video;
    const isShown = video.readyState >= video.HAVE_CURRENT_DATA && videoWidth > 0;
    if (isEncoding || !isShown) return;
    isEncoding = true;
    const scale = Math.min(1, CAMERA_LONGEST_SIDE / Math.max(videoWidth, videoHeight));
    const width = Math.max(1, Math.round(videoWidth * scale));
    const height = Math.max(1, Math.round(videoHeight * scale));
    // A new size clears the canvas and takes new memory.
    if (canvas.width !== width) canvas.width = width;
    if (canvas.height !== height) canvas.height = height;
    context?.drawImage(video, 0, 0, width, height);
    const picture = await new Promise<Blob | null>((resolve) => {
      canvas.toBlob(resolve, "image/jpeg", CAMERA_JPEG_QUALITY);
    });
    const bytes = await picture?.arrayBuffer().catch(() => null);
    isEncoding = false;
    if (bytes && !signal.aborted) onFrame(new Uint8Array(bytes));
  }

  await open(facingMode);
  const timer = setInterval(() => void grab(), CAMERA_INTERVAL_MS);
  atEnd(signal, () => {
    clearInterval(timer);
    video.srcObject = null;
  });

  return {
    /** For a preview; a flip gives another one. */
    stream: () => video.srcObject as MediaStream,

    /** To the other side of the phone. When that fails, this side goes on if it can. */
    async flip(): Promise<void> {
      // Many phones have only one camera on at a time.
      stopTracks(video.srcObject as MediaStream);
      try {
        await open(facingMode === "environment" ? "user" : "environment");
      } catch (error) {
        await open(facingMode);
        throw error;
      }
    },
  };
}
