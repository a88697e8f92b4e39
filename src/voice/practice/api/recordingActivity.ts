import { createStore } from "@/platform/store";

/** How many recorders are on. Reference voices fall silent meanwhile, or they would be in the take. */
const recorders = createStore(0);

/** Returns how to end it; ending it again changes nothing. */
export function beginRecordingActivity(): () => void {
  let isOn = true;
  recorders.set(recorders.get() + 1);
  return () => {
    if (isOn) recorders.set(recorders.get() - 1);
    isOn = false;
  };
}

export const isRecordingActive = (): boolean => recorders.get() > 0;

/** Calls the listener at once, and then with each change. */
export function subscribeRecordingActivity(listener: (active: boolean) => void): () => void {
  let told: boolean | undefined;
  const tell = () => {
    const active = isRecordingActive();
    if (active === told) return;
    told = active;
    try {
      listener(active);
    } catch (error) {
      // A player that fails must not keep the next one from falling silent.
      console.warn("[voice] recording listener failed", error);
    }
  };
  const stop = recorders.subscribe(tell);
  tell();
  return stop;
}
