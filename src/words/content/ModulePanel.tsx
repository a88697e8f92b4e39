import type { ReactNode } from "react";

interface ModulePanelProps {
  title: string;
  emoji: string;
  toolbar: ReactNode;
  children: ReactNode;
}

export function ModulePanel({ title, emoji, toolbar, children }: ModulePanelProps) {
  return (
    <section className="rounded-2xl wrap-anywhere border border-border bg-card px-5 pt-4 pb-1.5 shadow-sm md:px-6">
      <h2 className="mb-4 flex items-center gap-2 border-b border-border pb-3 font-semibold">
        <span aria-hidden>{emoji}</span>
        {title}
      </h2>
      {children}
      {toolbar}
    </section>
  );
}
