import { useEffect, useRef } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "@/ui/Button";

interface ExitPromptProps {
  /** The recordings wait for points. */
  isBlocked: boolean;
  onStay: () => void;
  onLeave: () => void;
}

export function ExitPrompt({ isBlocked, onStay, onLeave }: ExitPromptProps) {
  const { t } = useI18n();
  const panel = useRef<HTMLDivElement>(null);
  useEffect(() => panel.current?.focus(), []);
  const title = t("scene.immersive.exitPromptTitle");
  return (
    <div
      ref={panel}
      role="alertdialog"
      aria-label={title}
      tabIndex={-1}
      className="flex animate-fade-in flex-col gap-4 rounded-2xl border border-warning/35 bg-card p-4 text-left shadow-md outline-none"
    >
      <div>
        <p className="text-lg font-semibold">{title}</p>
        <p className="mt-1 text-muted-foreground">
          {t(isBlocked ? "scene.immersive.exitPromptBlocked" : "scene.immersive.exitPromptPending")}
        </p>
      </div>
      {/* A second press on the way out finds the way back. */}
      <div className="flex flex-col gap-2">
        <Button variant="outline" size="lg" className="text-destructive" onClick={onLeave}>
          {t("scene.immersive.exitPromptLeave")}
        </Button>
        <Button size="lg" onClick={onStay}>
          {t("scene.immersive.exitPromptStay")}
        </Button>
      </div>
    </div>
  );
}
