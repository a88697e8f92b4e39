import type { ReactNode } from "react";
import { cn } from "@/ui/cn";
import type { WordSense } from "../api/records";
import type { SenseGroup } from "../api/senseGroups";
import { PosHeading } from "./PosHeading";
import { SenseChip } from "./SenseChip";

interface SenseGroupListProps {
  groups: readonly SenseGroup[];
  /** For more than a plain chip, such as a button around it. */
  renderSense?: (sense: WordSense) => ReactNode;
  className?: string;
}

export function SenseGroupList({ groups, renderSense, className }: SenseGroupListProps) {
  return (
    <div className={cn("space-y-4", className)}>
      {groups.map(({ pos, senses }) => (
        <section key={pos} className="min-w-0 space-y-2">
          <PosHeading pos={pos} />
          <ul className="flex flex-wrap gap-2">
            {senses.map((sense, index) => (
              <li key={sense.id || index} className="max-w-full">
                {renderSense ? renderSense(sense) : <SenseChip sense={sense} />}
              </li>
            ))}
          </ul>
        </section>
      ))}
    </div>
  );
}
