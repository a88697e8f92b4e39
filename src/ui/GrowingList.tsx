import type { ReactNode } from "react";
import { useGrowing } from "./useGrowing";

const idOf = ({ id }: { id: string }) => id;

interface GrowingListProps<Item> {
  items: readonly Item[];
  className?: string;
  itemClassName?: string;
  children: (item: Item) => ReactNode;
}

/** Draws the first entries, and more as one scrolls there. */
export function GrowingList<Item extends { id: string }>(props: GrowingListProps<Item>) {
  const { items, className, itemClassName, children } = props;
  const { shown, hasMore, watchEnd } = useGrowing(items, idOf);
  return (
    <ul className={className}>
      {shown.map((item) => (
        <li key={item.id} className={itemClassName}>
          {children(item)}
        </li>
      ))}
      {hasMore && <li ref={watchEnd} aria-hidden className="h-px" />}
    </ul>
  );
}
