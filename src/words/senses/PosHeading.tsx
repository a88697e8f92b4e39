import { useI18n } from "@/i18n/I18nProvider";
import { cn } from "@/ui/cn";
import { getPosLabel } from "../api/pos";

interface PosHeadingProps {
  pos: string | null | undefined;
  className?: string;
}

export function PosHeading({ pos, className }: PosHeadingProps) {
  const { locale } = useI18n();
  const { short, label, color } = getPosLabel(pos, locale);
  return (
    <h3 className={cn("flex items-baseline gap-2 text-sm", className)}>
      <span className={cn("font-bold italic", color)}>{short}</span>
      <span className="font-normal text-muted-foreground">{label}</span>
    </h3>
  );
}
