/*
 * Frames a store list with its title, a status select and the notice of a failed load. It keeps no
 * state: the caller owns the status and the query, and passes the table as children.
 */
import type { ReactNode } from "react";
import { messageFirst } from "@/admin/kit/errorText";
import { LoadFailure } from "@/admin/kit/LoadFailure";
import type { Load } from "@/ui/load";
import { SectionHead } from "@/ui/SectionHead";
import { Select, type SelectOption } from "@/ui/Select";

interface FilteredListProps {
  title: string;
  statuses: readonly SelectOption[];
  status: string;
  onStatus: (status: string) => void;
  /**
   * Its data is unknown on purpose, because just the load state is used here.
   */
  query: Load<unknown>;
  children: ReactNode;
}

/** A list of the store with the choice of a status beside its title. */
export function FilteredList(props: FilteredListProps) {
  const { title, statuses, status, onStatus, query, children } = props;
  // The "all" option is added in front, so callers leave it out of their statuses and start with
  // it as their status.
  return (
    <section className="space-y-3">
      <SectionHead
        title={title}
        actions={
          <Select
            aria-label={`${title}：状态`}
            className="w-40"
            options={[{ value: "all", label: "全部状态" }, ...statuses]}
            value={status}
            onValueChange={onStatus}
          />
        }
      />
      <LoadFailure query={query} failed={messageFirst("加载失败")} />
      {children}
    </section>
  );
}
