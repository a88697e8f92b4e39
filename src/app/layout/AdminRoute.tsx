import { ShieldAlert } from "lucide-react";
import { useEffect } from "react";
import { Link, Outlet } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { isAdministrator } from "@/session/roles";
import { Button } from "@/ui/Button";
import { PageSpinner } from "@/ui/Spinner";
import { StatusCard } from "@/ui/StatusCard";

export default function AdminRoute() {
  const { t } = useI18n();
  const { user, isAuthenticated, isLoadingAuth, navigateToLogin } = useAuth();
  const mustSignIn = !isLoadingAuth && !isAuthenticated;

  useEffect(() => {
    if (mustSignIn) navigateToLogin();
  }, [mustSignIn, navigateToLogin]);

  if (isLoadingAuth) return <PageSpinner />;
  if (!isAuthenticated) return null;
  if (isAdministrator(user)) return <Outlet />;
  return (
    <StatusCard
      tone="warning"
      icon={<ShieldAlert />}
      title={t("adminRoute.unauthorizedTitle")}
      actions={
        <Button asChild>
          <Link to="/">{t("adminRoute.backToDashboard")}</Link>
        </Button>
      }
    >
      {t("adminRoute.unauthorizedDescription")}
    </StatusCard>
  );
}
