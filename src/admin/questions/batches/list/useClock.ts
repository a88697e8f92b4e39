import { useSyncExternalStore } from "react";

const readers = new Set<() => void>();
let timer: ReturnType<typeof setInterval> | undefined;

function everySecond(reader: () => void) {
  readers.add(reader);
  timer ??= setInterval(() => {
    for (const read of readers) read();
  }, 1000);
  return () => {
    readers.delete(reader);
    if (readers.size > 0) return;
    clearInterval(timer);
    timer = undefined;
  };
}

/** What `read` makes of the time. Only when that changes is the component drawn again. */
export const useClock = <Value extends string | number | boolean>(
  read: (now: number) => Value,
): Value => useSyncExternalStore(everySecond, () => read(Date.now()));
