import { useQuery } from "@tanstack/react-query";
import { useLocation } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { getMe } from "@/session/authApi";
import { hasAdminRole } from "@/session/roles";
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
    <main className="grid min-h-dvh place-items-center p-6 text-center">
      <div className="w-full max-w-md space-y-4">
        <p className="font-serif text-7xl font-light text-muted-foreground">404</p>
        <h1 className="text-2xl font-semibold">{t("notFound.title")}</h1>
        <p className="break-words text-muted-foreground">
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
