import { useQuery } from "@tanstack/react-query";
import {
  CircleUserRound,
  Library,
  LogOut,
  Search,
  Store,
  TicketCheck,
  UserRound,
  Users,
} from "lucide-react";
import { useState } from "react";
import { Link } from "react-router";
import { toast } from "sonner";
import { clearAccountData } from "@/api/queryClient";
import { useI18n } from "@/i18n/I18nProvider";
import { useAuth } from "@/session/AuthProvider";
import { hasAdminRole } from "@/session/roles";
import { getMyResellerAccount } from "@/site/api/resellerAccount";
import { clearLearnSelection } from "@/study/learn/learnSelection";
import { Button } from "@/ui/Button";
import { Menu, MenuItem, MenuLabel, MenuSeparator } from "@/ui/Menu";
import { Spinner } from "@/ui/Spinner";
import type { NavigationEntry } from "./navigation";
import { useEntryLabel } from "./useEntryLabel";

const ACCOUNT_ENTRIES: readonly NavigationEntry[] = [
  { path: "/account", labelKey: "userMenu.account", icon: UserRound },
  { path: "/store", labelKey: "store.title", icon: Store },
  { path: "/my-cards", labelKey: "myCards.title", icon: TicketCheck },
];
const RESELLER_ENTRY: NavigationEntry = {
  path: "/reseller-console",
  labelKey: "resellerConsole.navLabel",
  icon: Users,
};
const SEO_ENTRY: NavigationEntry = {
  path: "/admin/seo",
  labelKey: "nav.admin.seo",
  icon: Search,
};
const LIBRARY_ENTRY: NavigationEntry = {
  path: "/library",
  labelKey: "nav.library",
  icon: Library,
};

function useIsActiveReseller(email: string | undefined): boolean {
  const { data } = useQuery({
    queryKey: ["myResellerAccountMenuGate", email],
    queryFn: getMyResellerAccount,
    enabled: Boolean(email),
    retry: false,
    staleTime: 300_000,
  });
  return data?.account?.status === "active";
}

function EntryLink({ entry }: { entry: NavigationEntry }) {
  const label = useEntryLabel();
  return (
    <MenuItem asChild>
      <Link to={entry.path}>
        <entry.icon aria-hidden />
        {label(entry)}
      </Link>
    </MenuItem>
  );
}

export function UserMenu({ variant = "desktop" }: { variant?: "desktop" | "mobileNav" }) {
  const { t } = useI18n();
  const { user, isAuthenticated, logout, navigateToLogin } = useAuth();
  const isReseller = useIsActiveReseller(user?.email);
  const [isSigningOut, setIsSigningOut] = useState(false);
  const isMobile = variant === "mobileNav";

  if (!isAuthenticated || !user) {
    if (isMobile) return null;
    return (
      <>
        <Button variant="ghost" size="sm" onClick={navigateToLogin}>
          {t("userMenu.login")}
        </Button>
        <Button size="sm" onClick={navigateToLogin}>
          {t("userMenu.register")}
        </Button>
      </>
    );
  }

  const displayName = user.full_name || user.email || t("userMenu.account");
  const initials = (user.full_name || user.email || "U").slice(0, 2).toUpperCase();
  const entries = [
    ...ACCOUNT_ENTRIES,
    ...(isReseller ? [RESELLER_ENTRY] : []),
    ...(isMobile && hasAdminRole(user) ? [SEO_ENTRY] : []),
  ];

  const signOut = async (event: Event) => {
    // On a slow network this takes seconds: the menu stays open and says so.
    event.preventDefault();
    if (isSigningOut) return;
    setIsSigningOut(true);
    try {
      clearLearnSelection();
      await clearAccountData();
      await logout();
    } catch {
      toast.error(t("userMenu.logoutFailed"));
      setIsSigningOut(false);
    }
  };

  const trigger = isMobile ? (
    <button
      type="button"
      className="flex min-w-0 flex-1 flex-col items-center gap-0.5 py-2 max-[22rem]:flex-auto text-[0.6875rem] text-muted-foreground"
    >
      <CircleUserRound aria-hidden className="size-5.5" strokeWidth={1.8} />
      <span className="max-w-full truncate">{t("userMenu.account")}</span>
    </button>
  ) : (
    <button
      type="button"
      aria-label={displayName}
      className="flex items-center gap-2 rounded-full p-1 pr-1 hover:bg-accent lg:pr-3"
    >
      <span className="grid size-8 place-items-center rounded-full bg-primary text-xs font-semibold text-primary-foreground">
        {initials}
      </span>
      <span className="hidden max-w-32 truncate text-sm lg:block">{displayName}</span>
    </button>
  );

  return (
    <Menu trigger={trigger} side={isMobile ? "top" : "bottom"}>
      <MenuLabel>
        {user.full_name && (
          <span className="block text-sm font-semibold text-foreground">{user.full_name}</span>
        )}
        {user.email}
      </MenuLabel>
      <MenuSeparator />
      {entries.map((entry) => (
        <EntryLink key={entry.path} entry={entry} />
      ))}
      <MenuSeparator />
      <EntryLink entry={LIBRARY_ENTRY} />
      <MenuSeparator />
      <MenuItem destructive onSelect={(event) => void signOut(event)}>
        {isSigningOut ? <Spinner /> : <LogOut aria-hidden />}
        {t("userMenu.logout")}
      </MenuItem>
    </Menu>
  );
}
