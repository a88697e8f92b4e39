import { ArrowLeft } from "lucide-react";
import type { ReactNode } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { Button } from "./Button";
import { IMPATIENT_PRESS_MS, ignoreDoublePress } from "./doublePress";

interface PageHeaderProps {
  title: ReactNode;
  description?: ReactNode;
  /** Address of the page one level up. */
  backTo?: string;
  actions?: ReactNode;
}

export function PageHeader({ title, description, backTo, actions }: PageHeaderProps) {
  const { t } = useI18n();
  return (
    <header className="mb-5 flex flex-wrap items-center gap-x-4 gap-y-3 md:mb-7">
      <div className="flex min-w-0 flex-1 basis-48 items-start gap-1">
        {backTo && (
          <Button asChild variant="ghost" size="icon" className="-my-1 -ml-2.5">
            <Link
              to={backTo}
              aria-label={t("common.back")}
              // The next page's own way back comes to the same place.
              onClick={(event) => ignoreDoublePress(event, IMPATIENT_PRESS_MS)}
            >
              <ArrowLeft aria-hidden />
            </Link>
          </Button>
        )}
        {/* Chinese lines would end in the middle of a word otherwise. */}
        <div className="min-w-0 break-keep wrap-anywhere">
          <h1 className="font-title text-2xl font-semibold md:text-3xl">{title}</h1>
          {description && <p className="mt-1 text-muted-foreground">{description}</p>}
        </div>
      </div>
      {actions && <div className="flex flex-wrap items-center gap-2.5">{actions}</div>}
    </header>
  );
}
