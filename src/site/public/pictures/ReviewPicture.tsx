import { cn } from "@/ui/cn";
import { PictureCard } from "./PictureCard";

const RATINGS = [
  { label: "忘了", tone: "[--tone:var(--destructive)]" },
  { label: "模糊", tone: "[--tone:var(--warning)]" },
  { label: "差不多", tone: "[--tone:var(--info)]" },
  { label: "轻松", tone: "[--tone:var(--success)]" },
];

/** A word that comes back, and the four answers to it. */
export function ReviewPicture() {
  return (
    <PictureCard>
      <div className="py-7 text-center">
        <p className="font-word text-4xl font-semibold">achieve</p>
        <p className="mt-1.5 text-muted-foreground">əˈtʃiːv</p>
      </div>
      <div className="grid grid-cols-2 gap-2.5">
        {RATINGS.map(({ label, tone }) => (
          <span
            key={label}
            className={cn(
              "flex h-13 items-center justify-center rounded-2xl border border-(--tone)/25 bg-[color-mix(in_oklab,var(--tone)_9%,var(--card))] font-semibold text-(--tone)",
              tone,
            )}
          >
            {label}
          </span>
        ))}
      </div>
    </PictureCard>
  );
}
