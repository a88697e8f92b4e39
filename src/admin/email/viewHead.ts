import type { ComponentType, ReactNode } from "react";

/** What a view begins with: a section's head inside the mail system, a page's on a page of its own. */
export type ViewHead = ComponentType<{ title: string; description: string; actions?: ReactNode }>;
