import { useEffect, useRef, type ReactNode } from "react";

interface AskPanelProps {
  role: "alert" | "alertdialog";
  title: string;
  text: string;
  /** The ways on. */
  children: ReactNode;
}

/** Stands where the learner was about to go on, and takes the focus. */
export function AskPanel({ role, title, text, children }: AskPanelProps) {
  const panel = useRef<HTMLDivElement>(null);
  useEffect(() => panel.current?.focus(), []);
  return (
    <div
      ref={panel}
      role={role}
      aria-label={title}
      tabIndex={-1}
      className="flex animate-fade-in flex-col gap-4 rounded-2xl border border-warning/35 bg-card p-4 text-left shadow-md outline-none"
    >
      <div>
        <p className="text-lg font-semibold">{title}</p>
        <p className="mt-1 text-muted-foreground">{text}</p>
      </div>
      {children}
    </div>
  );
}
