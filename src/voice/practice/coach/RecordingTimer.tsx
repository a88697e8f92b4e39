/*
 * Shows a pulsing row of bars and the time since it was mounted. `PracticeDock` mounts it anew for
 * each recording, which is what sets it back to zero.
 */
import { useEffect, useState } from "react";
import { formatPlaybackTime } from "../player/formatPlaybackTime";

const BARS = [0, 1, 2, 3, 4];

/** How long the learner has been speaking. Rendered only while he does. */
export function RecordingTimer() {
  const [seconds, setSeconds] = useState(0);
  useEffect(() => {
    // Each tick measures from this start instead of adding 250 ms, so late or missed ticks do not
    // make the time fall behind.
    const start = performance.now();
    const timer = setInterval(() => setSeconds((performance.now() - start) / 1000), 250);
    return () => clearInterval(timer);
  }, []);
  return (
    <div className="flex animate-fade-in items-center gap-3 text-destructive">
      <span aria-hidden className="flex h-6 items-center gap-1">
        {BARS.map((bar) => (
          <span
            key={bar}
            className="h-full w-1 animate-pulse rounded-full bg-current"
            style={{ animationDelay: `${bar * 130}ms`, animationDuration: "0.9s" }}
          />
        ))}
      </span>
      <span className="text-2xl font-semibold tabular-nums">{formatPlaybackTime(seconds)}</span>
    </div>
  );
}
