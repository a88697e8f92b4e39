import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import { getPosLabel } from "../api/pos";

export function PosHeading({ pos }: { pos: string | null | undefined }) {
  const { locale } = useI18n();
  const { short, label, color } = getPosLabel(pos, locale);
  return (
    <h3 className="flex items-baseline gap-2 text-sm">
      <span className={cn("font-bold italic", color)}>{short}</span>
      <span className="font-normal text-muted-foreground">{label}</span>
    </h3>
  );
}
