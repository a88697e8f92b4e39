import { useState } from "react";

const isSame = (a: unknown, b: unknown) =>
  Object.is(a, b) || JSON.stringify(a) === JSON.stringify(b);

/** The fields of `changes` that differ from the record's. */
function pickChanged<T extends object>(record: T, changes: Partial<T>): Partial<T> {
  const entries = Object.entries(changes) as [keyof T, unknown][];
  return Object.fromEntries(
    entries.filter(([field, value]) => !isSame(value, record[field])),
  ) as Partial<T>;
}

/**
 * An editor's unsaved changes, laid over the record. A record that is read again shows where nothing
 * was changed and takes nothing away. One draft belongs to one record: give the editor its id as `key`.
 */
export function useDraft<T extends object>(record: T) {
  const [changes, setChanges] = useState<Partial<T>>({});
  // What was saved counts as stored until the record itself has been read again.
  const [saved, setSaved] = useState<{ over: T; record: T } | null>(null);
  const isReread = saved !== null && !isSame(saved.over, record);
  if (isReread) setSaved(null);
  // Already in this render: who acts upon the value in it would go back to the record before.
  const stored = saved && !isReread ? saved.record : record;
  const changed = pickChanged(stored, changes);

  return {
    value: { ...stored, ...changes },
    change: (next: Partial<T>) => setChanges((current) => ({ ...current, ...next })),
    /** Only what differs from the record, for a save that sends no more than that. */
    changed,
    isDirty: Object.keys(changed).length > 0,
    /** After a save. What has been typed since it was sent stays a change. */
    markSaved: (sent: Partial<T>) => {
      setSaved({ over: record, record: { ...stored, ...sent } });
      setChanges((current) => pickChanged(sent as T, current));
    },
    reset: () => setChanges({}),
  };
}
