import type { ReactNode } from "react";
import { SectionHead } from "@/ui/SectionHead";
import { Select, type SelectOption } from "@/ui/Select";

interface FilteredListProps {
  title: string;
  statuses: readonly SelectOption[];
  status: string;
  onStatus: (status: string) => void;
  children: ReactNode;
}

/** A list of the store with the choice of a status beside its title. */
export function FilteredList({ title, statuses, status, onStatus, children }: FilteredListProps) {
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
      {children}
    </section>
  );
}
