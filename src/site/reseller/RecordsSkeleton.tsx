/*
 * Draws three grey bars in place of a list of records, tall as cards on phones and low as rows
 * from the md width upwards.
 */
import { Skeleton } from "@/ui/Skeleton";

export function RecordsSkeleton() {
  return (
    <div aria-busy className="flex flex-col gap-3 md:gap-2">
      <Skeleton className="h-24 rounded-xl md:h-10" />
      <Skeleton className="h-24 rounded-xl md:h-10" />
      <Skeleton className="h-24 rounded-xl md:h-10" />
    </div>
  );
}
