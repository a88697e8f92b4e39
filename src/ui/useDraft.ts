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
  const [last, setLast] = useState({ read: record, stored: record });
  const isReread = !isSame(last.read, record);
  // Already in this render: who acts upon the value in it would go back to the record before.
  const stored = isReread ? record : last.stored;
  // A field that was set back to what was stored has no change, and follows the record again.
  const kept = isReread ? pickChanged(last.stored, changes) : changes;
  if (isReread) {
    setLast({ read: record, stored: record });
    setChanges(kept);
  }
  const changed = pickChanged(stored, kept);

  return {
    value: { ...stored, ...kept },
    change: (next: Partial<T>) => setChanges((current) => ({ ...current, ...next })),
    /** Only what differs from the record, for a save that sends no more than that. */
    changed,
    isDirty: Object.keys(changed).length > 0,
    /** After a save. What has been typed since it was sent stays a change. */
    markSaved: (sent: Partial<T>) => {
      setLast({ read: record, stored: { ...stored, ...sent } });
      setChanges((current) => pickChanged(sent as T, current));
    },
    reset: () => setChanges({}),
  };
}
