import { useLayoutEffect, useRef, type MouseEvent, type ReactNode } from "react";

/** It takes this long to see that something has moved. */
const SIGHT_MS = 200;

interface WorkedOffRowsProps {
  items: readonly { id: string }[];
  children: ReactNode;
}

/**
 * Around rows that leave their list once they are dealt with. The next ones slide up under the finger
 * of whoever goes on meanwhile: a press in that moment was meant for another row.
 */
export function WorkedOffRows({ items, children }: WorkedOffRowsProps) {
  const before = useRef({ items, address: location.search });
  const seenFrom = useRef(0);
  useLayoutEffect(() => {
    const last = before.current;
    before.current = { items, address: location.search };
    const ids = new Set(items.map(({ id }) => id));
    const hasSlid = last.items.some(({ id }) => !ids.has(id));
    // Another filter, which stands in the address: nobody goes on with the list before it.
    if (location.search !== last.address) seenFrom.current = 0;
    else if (hasSlid) seenFrom.current = performance.now() + SIGHT_MS;
    else if (items.length > last.items.length) seenFrom.current = 0;
  }, [items]);

  const guard = (press: MouseEvent) => {
    // The keyboard's clicks have no detail; its focus goes along with the row.
    if (press.detail === 0 || press.timeStamp >= seenFrom.current) return;
    // A question that a row has asked stands still above the list.
    if (!press.currentTarget.contains(press.target as Node)) return;
    press.preventDefault();
    press.stopPropagation();
  };
  return <div onClickCapture={guard}>{children}</div>;
}
