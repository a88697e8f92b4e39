import { useQuery } from "@tanstack/react-query";
import { useLocation } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { getMe } from "@/session/authApi";
import { hasAdminRole } from "@/session/roles";
import { InkLandscape } from "@/site/layout/InkLandscape";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";

export default function NotFoundPage() {
  const { t } = useI18n();
  const { pathname } = useLocation();
  const { data: user } = useQuery({
    queryKey: ["user", "local-auth"],
    queryFn: () => getMe().catch(() => null),
  });

  return (
    <main className="relative isolate grid min-h-dvh place-items-center p-6 pb-[25dvh] text-center">
      <InkLandscape />
      <div className="w-full max-w-md space-y-4">
        <p className="font-word text-8xl text-primary">404</p>
        <h1 className="font-title text-2xl font-semibold">{t("notFound.title")}</h1>
        <p className="text-muted-foreground">
          {t("notFound.description", { page: pathname.slice(1) })}
        </p>
        {hasAdminRole(user) && (
          <Alert title={t("notFound.adminNoteTitle")} className="text-left">
            {t("notFound.adminNoteDescription")}
          </Alert>
        )}
        <Button onClick={() => window.location.assign("/")}>{t("notFound.goHome")}</Button>
      </div>
    </main>
  );
}
