import { LoaderCircle } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "./cn";

/** Decoration only: the text or `aria-busy` beside it says what is going on. */
export function Spinner({ className }: { className?: string }) {
  return (
    <LoaderCircle
      aria-hidden
      data-spinner
      className={cn(
        "size-4 shrink-0 animate-spin motion-reduce:[animation-duration:3s]",
        className,
      )}
    />
  );
}

/** Fills the room it gets, at least most of the screen; appears late so that quick loads do not flash. */
export function PageSpinner({ label, className }: { label?: string; className?: string }) {
  const { t } = useI18n();
  return (
    <output
      className={cn(
        "flex min-h-[60dvh] w-full flex-1 animate-late-in flex-col items-center justify-center gap-3 p-6",
        className,
      )}
    >
      <Spinner className="size-7 text-primary" />
      <span className={label ? "text-sm text-muted-foreground" : "sr-only"}>
        {label ?? t("common.loading")}
      </span>
    </output>
  );
}
