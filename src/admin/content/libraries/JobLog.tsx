import { useEffect, useRef } from "react";

/** A whole dictionary writes thousands of lines; nobody reads more than the last ones. */
const SHOWN_LINES = 500;

export function JobLog({ lines }: { lines: readonly string[] }) {
  const box = useRef<HTMLPreElement>(null);
  const end = useRef(0);
  useEffect(() => {
    const { current } = box;
    if (!current) return;
    const before = end.current;
    end.current = current.scrollHeight - current.clientHeight;
    // Whoever has scrolled up to an earlier line is left there.
    if (current.scrollTop + 1 >= Math.min(before, end.current)) current.scrollTo(0, end.current);
  }, [lines]);
  if (lines.length === 0) return null;
  return (
    <pre
      ref={box}
      role="log"
      aria-label="运行日志"
      className="max-h-80 overflow-y-auto rounded-2xl border border-border bg-muted/60 p-4 text-xs/5 whitespace-pre-wrap"
    >
      {lines.slice(-SHOWN_LINES).join("\n")}
    </pre>
  );
}
