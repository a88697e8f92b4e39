import { useLayoutEffect, useRef, type MouseEvent, type ReactNode } from "react";
import { IMPATIENT_PRESS_MS, isDoublePress } from "@/ui/doublePress";

/** It takes this long to see that something has moved. */
const SIGHT_MS = 200;

interface WorkedOffRowsProps {
  items: readonly { id: string }[];
  children: ReactNode;
}

/**
 * Around rows that leave their list once they are dealt with, or go to its head. Others slide under the
 * finger of whoever goes on meanwhile: a press in that moment was meant for another row.
 */
export function WorkedOffRows({ items, children }: WorkedOffRowsProps) {
  const before = useRef({ items, address: location.search });
  const slidAt = useRef(-Infinity);
  useLayoutEffect(() => {
    const last = before.current;
    before.current = { items, address: location.search };
    const ids = new Set(items.map(({ id }) => id));
    const hasGrown = items.length > last.items.length;
    const hasSlid = last.items.some(({ id }, place) =>
      hasGrown ? !ids.has(id) : id !== items[place]?.id,
    );
    // Another filter, which stands in the address: nobody goes on with the list before it.
    if (location.search !== last.address) slidAt.current = -Infinity;
    else if (hasSlid) slidAt.current = performance.now();
    else if (hasGrown) slidAt.current = -Infinity;
  }, [items]);

  const guard = (press: MouseEvent) => {
    // The second half of a double press was meant for the row of the first.
    const blindMs = isDoublePress(press) ? IMPATIENT_PRESS_MS : SIGHT_MS;
    // The keyboard's clicks have no detail; its focus goes along with the row.
    if (press.detail === 0 || press.timeStamp >= slidAt.current + blindMs) return;
    // A question that a row has asked stands still above the list.
    if (!press.currentTarget.contains(press.target as Node)) return;
    press.preventDefault();
    press.stopPropagation();
  };
  return <div onClickCapture={guard}>{children}</div>;
}
