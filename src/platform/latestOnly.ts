/**
 * Tells the newest run from those that it has overtaken: `const isLatest = runs.begin()`, and after
 * each `await` a run that is no longer the latest changes nothing.
 */
export function createRuns() {
  let latest = 0;
  return {
    begin: () => {
      latest += 1;
      const mine = latest;
      return () => mine === latest;
    },
    /** What is on its way is no longer wanted, such as when its dialog closes. */
    end: () => {
      latest += 1;
    },
  };
}
