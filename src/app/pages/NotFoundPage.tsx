import { useQuery } from "@tanstack/react-query";
import { useLocation } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { getMe } from "@/session/authApi";
import { hasAdminRole } from "@/session/roles";
import { InkLandscape } from "@/site/layout/InkLandscape";
import { Alert } from "@/ui/Alert";
import { Button } from "@/ui/Button";
import { StatusCard } from "@/ui/StatusCard";

export default function NotFoundPage() {
  const { t } = useI18n();
  const { pathname } = useLocation();
  const { data: user } = useQuery({
    queryKey: ["user", "local-auth"],
    queryFn: () => getMe().catch(() => null),
  });

  return (
    <div className="relative isolate">
      <InkLandscape />
      <StatusCard
        alone
        icon={<span className="font-word text-xl">404</span>}
        title={t("notFound.title")}
        actions={
          <Button onClick={() => window.location.assign("/")}>{t("notFound.goHome")}</Button>
        }
      >
        {t("notFound.description", { page: pathname.slice(1) })}
        {hasAdminRole(user) && (
          <Alert title={t("notFound.adminNoteTitle")} className="mt-4 text-left">
            {t("notFound.adminNoteDescription")}
          </Alert>
        )}
      </StatusCard>
    </div>
  );
}
