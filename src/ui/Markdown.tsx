import { lazy, Suspense } from "react";
import { cn } from "./cn";
import type { MarkdownContentProps } from "./MarkdownContent";

interface MarkdownProps extends MarkdownContentProps {
  className?: string;
}

const MarkdownContent = lazy(() =>
  import("./MarkdownContent").then(
    (module) => ({ default: module.MarkdownContent }),
    // Offline, or the files of this version are gone: the text with its marks is still worth reading.
    () => ({ default: PlainText }),
  ),
);

function PlainText({ children }: MarkdownContentProps) {
  return <p>{children}</p>;
}

export function Markdown({ className, ...props }: MarkdownProps) {
  return (
    <div className={cn("markdown", className)}>
      <Suspense fallback={<PlainText {...props} />}>
        <MarkdownContent {...props} />
      </Suspense>
    </div>
  );
}
