import { TriangleAlert } from "lucide-react";
import { useI18n } from "@/i18n/I18nProvider";

export default function UnauthorizedPage() {
  const { t } = useI18n();
  return (
    <main className="grid min-h-dvh place-items-center p-4">
      <div className="w-full max-w-md rounded-2xl border border-border bg-card p-8 text-center shadow-sm">
        <TriangleAlert className="mx-auto size-10 text-warning" aria-hidden />
        <h1 className="mt-4 text-2xl font-semibold">{t("unauthorized.title")}</h1>
        <p className="mt-2 text-muted-foreground">{t("unauthorized.description")}</p>
        <div className="mt-6 rounded-xl bg-muted p-4 text-left text-sm text-muted-foreground">
          <p>{t("unauthorized.helpIntro")}</p>
          <ul className="mt-2 list-disc space-y-1 pl-5">
            <li>{t("unauthorized.helpItem1")}</li>
            <li>{t("unauthorized.helpItem2")}</li>
            <li>{t("unauthorized.helpItem3")}</li>
          </ul>
        </div>
      </div>
    </main>
  );
}
