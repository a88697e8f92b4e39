// @vitest-environment node
import { expect, test, vi } from "vitest";
import { createLastingTap } from "./lastingTap";
import type { WorkletTap } from "./workletTap";

const silence = () => new Float32Array(128);

/** Sound contexts that can only listen to streams of the device that they were opened for. */
function createDevices() {
  // Keeps each context that was opened, in order, so the tests can count them and see which are
  // still open.
  const opened: (WorkletTap & { isOpen: boolean; hear: () => void })[] = [];
  const open = async (
    stream: MediaStream,
    onBlock: (samples: ReturnType<typeof silence>) => void,
  ) => {
    const state = { isOn: false };
    const tap = {
      isOpen: true,
      // Passes a block on only between start and stop, like a context that is switched on and off.
      hear: () => state.isOn && onBlock(silence()),
      sampleRate: 48_000,
      start: () => void (state.isOn = true),
      stop: () => void (state.isOn = false),
      rest: vi.fn(),
      // Refuses a stream of another device, which forces the tap to close this context and open a
      // new one.
      moveTo: async (next: MediaStream) => next.id === stream.id,
      close: () => void (tap.isOpen = false),
    };
    opened.push(tap);
    return tap;
  };
  return { opened, open };
}
const from = (id: string) => ({ id }) as MediaStream;

test("one context for all recordings, until another headset is plugged in", async () => {
  const { opened, open } = createDevices();
  const tap = createLastingTap(open);
  const heard: string[] = [];
  const record = (name: string, device: string) => tap.open(from(device), () => heard.push(name));
  // Sound comes from the newest context only.
  const hear = () => opened.at(-1)?.hear();

  const first = await record("first", "headset");
  hear();
  first.close();
  hear();
  // Begun again before the one before was ready, as by an impatient finger.
  const [second, third] = await Promise.all([record("2nd", "headset"), record("3rd", "headset")]);
  // The third recording has taken over by now, so closing the second must not silence it: the next
  // block still goes to "3rd".
  second.close();
  hear();
  expect(opened).toHaveLength(1);
  third.close();

  // Another device cannot use the old context, so that one is closed and a second one opened.
  await record("fourth", "phone");
  hear();
  expect(heard).toEqual(["first", "3rd", "fourth"]);
  expect(opened.map(({ isOpen }) => isOpen)).toEqual([false, true]);
  tap.close();
  // The context is closed only after its promise has settled, so the test has to wait for it.
  await vi.waitFor(() => expect(opened.some(({ isOpen }) => isOpen)).toBe(false));
});
