/*
 * Shows three pulsing dots in a bubble of the system's shape, under a label for screen readers.
 */
import { useI18n } from "@/i18n/I18nProvider";

/**
 * Start delays that make the dots pulse in turn. They also serve as React keys, so no two may be
 * equal.
 */
const PHASES_MS = [0, 160, 320];

export function TypingIndicator() {
  const { t } = useI18n();
  return (
    <output
      aria-label={t("chat.typing")}
      className="flex h-12 animate-fade-in items-center gap-1.5 self-start rounded-2xl rounded-tl-md bg-muted px-4"
    >
      {PHASES_MS.map((phase) => (
        <span
          key={phase}
          className="size-2 animate-pulse rounded-full bg-muted-foreground/70"
          style={{ animationDelay: `${phase}ms`, animationDuration: "1.1s" }}
        />
      ))}
    </output>
  );
}
