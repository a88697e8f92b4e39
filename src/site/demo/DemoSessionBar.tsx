import { Sparkles } from "lucide-react";
import type { MouseEvent } from "react";
import { Link } from "react-router";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { Badge } from "@/ui/Badge";
import { Button } from "@/ui/Button";

const LINKS = [
  { to: "/welcome", labelKey: "demo.aboutLink" },
  { to: "/membership-comparison", labelKey: "demo.membershipLink" },
  { to: "/download/android", labelKey: "demo.downloadAppLink" },
] as const;

/** Leads visitors who try the sample account to an account of their own. */
export function DemoSessionBar() {
  const { t } = useI18n();
  const { isDemoSession, logout } = useAuth();
  if (!isDemoSession) return null;

  const register = async (event: MouseEvent) => {
    event.preventDefault();
    await logout(false);
    window.location.assign("/register");
  };

  return (
    <aside
      aria-label={t("demo.badge")}
      className="pointer-events-none fixed inset-x-0 bottom-[calc(var(--inset-bottom)+var(--nav-bar))] z-40 flex justify-center px-3 pb-3 md:pb-5"
    >
      <style>{":root { --demo-bar: 4rem; }"}</style>
      <div className="pointer-events-auto flex max-w-full items-center rounded-full border border-border bg-popover p-1.5 text-popover-foreground shadow-lg">
        <Badge variant="warning" className="rounded-full py-1">
          <Sparkles aria-hidden />
          {t("demo.badge")}
        </Badge>
        <nav className="flex min-w-0 overflow-x-auto mask-r-from-[calc(100%-2rem)] mask-l-from-[calc(100%-0.5rem)] pr-8 pl-1.5 [scrollbar-width:none] md:mask-none md:pr-1.5">
          {LINKS.map(({ to, labelKey }) => (
            <Button key={to} asChild variant="ghost" size="sm" className="px-2 md:px-3">
              <Link to={to}>{t(labelKey)}</Link>
            </Button>
          ))}
        </nav>
        <Button asChild size="sm" className="rounded-full">
          <a href="/register" onClick={(event) => void register(event)}>
            {t("demo.registerLink")}
          </a>
        </Button>
      </div>
    </aside>
  );
}
