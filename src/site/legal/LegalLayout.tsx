/*
 * Gives the legal documents their common frame and building blocks. A page hands the layout a
 * title and an English subtitle, and passes an introduction and numbered sections as children. The
 * body is marked as Chinese and the subtitle as English, whatever language the interface has,
 * while the sentence around the date is translated.
 */
import { useLayoutEffect, type ReactNode } from "react";
import { useI18n } from "@/i18n/I18nProvider";
import { deployment } from "@/platform/deployment";
import { PublicLayout } from "../layout/PublicLayout";

/**
 * One date serves the privacy policy and the terms, so changing it moves both. It goes into the
 * translated sentence as it stands, without being reformatted for the reader's language.
 */
const EFFECTIVE_DATE = "2026年7月10日";

export const legalLink = "font-medium text-primary underline underline-offset-4";

interface LegalLayoutProps {
  title: string;
  /** The document's English name. */
  subtitle: string;
  children: ReactNode;
}

export function LegalLayout({ title, subtitle, children }: LegalLayoutProps) {
  const { t } = useI18n();
  // Newer browsers answer with a promise, which an effect must not return.
  useLayoutEffect(() => {
    // "instant" holds even where a stylesheet asks for smooth scrolling, and a layout effect runs
    // before the browser paints.
    window.scrollTo({ top: 0, behavior: "instant" });
  }, []);
  return (
    <PublicLayout width="text" className="pt-10 pb-20 md:pt-16">
      <article>
        <header className="border-b border-border pb-6">
          <p lang="en" className="font-medium text-primary">
            {subtitle}
          </p>
          <h1 className="mt-2 font-title text-4xl font-semibold">{title}</h1>
          <p className="mt-3 text-muted-foreground">
            {t("legal.effectiveDate", { date: EFFECTIVE_DATE })}
          </p>
        </header>
        <div lang="zh-CN" className="leading-[1.85]">
          {children}
        </div>
      </article>
    </PublicLayout>
  );
}

/** What the document is about, before its numbered sections. */
export function LegalIntroduction({ children }: { children: ReactNode }) {
  return <p className="mt-8 rounded-xl bg-secondary/60 px-5 py-4 text-lg">{children}</p>;
}

interface LegalSectionProps {
  /** Begins with the section's number. */
  title: string;
  children: ReactNode;
}

export function LegalSection({ title, children }: LegalSectionProps) {
  return (
    <section className="mt-10 space-y-3 [&_h3]:pt-2 [&_h3]:font-semibold">
      <h2 className="font-title text-2xl font-semibold">{title}</h2>
      {children}
    </section>
  );
}

/**
 * Places can serve as keys because the lists are written out in a fixed order and their items keep
 * no state.
 */
export function LegalBulletList({ items }: { items: readonly ReactNode[] }) {
  return (
    <ul className="list-disc space-y-1.5 pl-6 marker:text-muted-foreground">
      {items.map((item, place) => (
        <li key={place}>{item}</li>
      ))}
    </ul>
  );
}

export function SupportMail() {
  return (
    <a href={`mailto:${deployment.supportEmail}`} className={legalLink}>
      {deployment.supportEmail}
    </a>
  );
}
