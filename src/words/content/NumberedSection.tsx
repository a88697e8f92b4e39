import type { ReactNode } from "react";
import type { Locale } from "@/i18n/locale";
import { cn } from "@/ui/cn";

const ACCENTS = {
  primary: "[--accent-line:var(--primary)]",
  success: "[--accent-line:var(--success)]",
  warning: "[--accent-line:var(--warning)]",
  accent: "[--accent-line:var(--chart-5)]",
  muted: "[--accent-line:var(--muted-foreground)]",
} as const;

const CHINESE_NUMERALS = ["一", "二", "三", "四", "五", "六", "七", "八"];

/** The number of the section at a place counted from 0, as the language counts headings. */
export const sectionNumber = (index: number, locale: Locale): string =>
  (locale === "en" ? undefined : CHINESE_NUMERALS[index]) ?? String(index + 1);

interface NumberedSectionProps {
  num: string;
  title: string;
  subtitle?: string | undefined;
  accent: keyof typeof ACCENTS;
  locale: Locale;
  children: ReactNode;
}

export function NumberedSection({
  num,
  title,
  subtitle,
  accent,
  locale,
  children,
}: NumberedSectionProps) {
  const english = locale === "en";
  return (
    <section
      className={cn(
        "overflow-hidden rounded-2xl wrap-anywhere border border-border bg-card shadow-sm",
        ACCENTS[accent],
      )}
    >
      <h2 className="border-l-4 border-(--accent-line) bg-[color-mix(in_oklab,var(--accent-line)_7%,var(--card))] py-3 pr-5 pl-4 font-semibold md:pl-5">
        {english ? `${num}. ${title}` : `${num}、${title}`}
        {subtitle && (
          <span className="text-sm font-normal text-muted-foreground">
            {english ? ` (${subtitle})` : `（${subtitle}）`}
          </span>
        )}
      </h2>
      <div className="px-5 py-4 md:px-6 md:py-5">{children}</div>
    </section>
  );
}
