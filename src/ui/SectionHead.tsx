import type { ReactNode } from "react";
import { cn } from "./cn";

interface SectionHeadProps {
  title: ReactNode;
  description?: ReactNode;
  icon?: ReactNode;
  /** At the end of the row: a button, or a remark. */
  actions?: ReactNode;
  /** For a section that is named by its title. */
  titleId?: string;
  className?: string;
}

/** What a card or another part of a page begins with. */
export function SectionHead(props: SectionHeadProps) {
  const { title, description, icon, actions, titleId, className } = props;
  return (
    <header className={cn("flex items-start justify-between gap-4", className)}>
      <div className="min-w-0">
        <h2
          id={titleId}
          // A long title breaks beside its icon, not below it.
          className={cn("flex items-center gap-x-2 text-lg font-semibold", !icon && "flex-wrap")}
        >
          {icon && (
            <span aria-hidden className="text-primary [&_svg]:size-5">
              {icon}
            </span>
          )}
          {title}
        </h2>
        {description && <p className="mt-0.5 text-sm text-muted-foreground">{description}</p>}
      </div>
      {actions}
    </header>
  );
}
