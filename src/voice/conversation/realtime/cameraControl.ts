import { asErrorLike } from "@/api/serviceError";
import { createStore } from "@/platform/store";
import type { CameraGrabber, createCameraGrabber } from "./cameraGrabber";

interface CameraState {
  /** Null while the camera is off. */
  stream: MediaStream | null;
  /** It is being turned on, or round. */
  isBusy: boolean;
  /** The code of the last failure. */
  error: string | null;
}

const OFF: CameraState = { stream: null, isBusy: false, error: null };

const codeOf = (error: unknown) => asErrorLike(error).code ?? "CAMERA_FAILED";

/** The camera's switch. What is pressed twice, or answered late, leaves no camera on. */
export function createCameraControl(
  open: typeof createCameraGrabber,
  onFrame: (picture: Uint8Array) => void,
) {
  const store = createStore(OFF);
  /** From the press that turns the camera on until it is off. */
  let period: AbortController | null = null;
  let grabber: CameraGrabber | null = null;

  function turnOff(error: string | null = null): void {
    period?.abort();
    period = null;
    grabber = null;
    store.set({ ...OFF, error });
  }

  async function turnOn(): Promise<void> {
    const mine = new AbortController();
    period = mine;
    store.set({ ...OFF, isBusy: true });
    try {
      const opened = await open(mine.signal, { onFrame, onInterrupted: () => turnOff() });
      if (mine.signal.aborted) return;
      grabber = opened;
      store.set({ ...OFF, stream: opened.stream() });
    } catch (error) {
      if (!mine.signal.aborted) turnOff(codeOf(error));
    }
  }

  return {
    state: { subscribe: store.subscribe, get: store.get },

    async toggle(): Promise<void> {
      if (store.get().stream) turnOff();
      else if (!period) await turnOn();
    },

    async flip(): Promise<void> {
      const flipped = grabber;
      if (!flipped || store.get().isBusy) return;
      store.set({ ...store.get(), isBusy: true, error: null });
      const error = await flipped.flip().then(() => null, codeOf);
      if (grabber !== flipped) return;
      const stream = flipped.stream();
      if (stream.active) store.set({ stream, isBusy: false, error });
      else turnOff(error);
    },

    turnOff: () => turnOff(),
  };
}
