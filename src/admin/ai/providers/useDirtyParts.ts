import { useCallback, useEffect, useState } from "react";

export type ReportDirty = (part: string, isDirty: boolean) => void;

/** Whether any of a page's forms holds what has not been saved; each reports for itself. */
export function useDirtyParts() {
  const [parts, setParts] = useState<ReadonlySet<string>>(() => new Set());
  const report: ReportDirty = useCallback((part, isDirty) => {
    setParts((current) => {
      if (current.has(part) === isDirty) return current;
      const next = new Set(current);
      if (isDirty) next.add(part);
      else next.delete(part);
      return next;
    });
  }, []);
  return { isDirty: parts.size > 0, report };
}

export function useReportDirty(part: string, isDirty: boolean, report: ReportDirty): void {
  useEffect(() => {
    report(part, isDirty);
    return () => report(part, false);
  }, [part, isDirty, report]);
}
