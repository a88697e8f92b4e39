import { Suspense, useEffect, type ReactNode } from "react";
import { Link, Outlet, useLocation } from "react-router";
import { useAuth } from "@/session/AuthProvider";
import { hasAdminRole } from "@/session/roles";
import { cn } from "@/ui/cn";
import { ErrorBoundary } from "@/ui/ErrorBoundary";
import { PageSpinner } from "@/ui/Spinner";
import { AdminMenu } from "./AdminMenu";
import { FULL_WIDTH_PATHS, MAIN_NAV_ITEMS, type NavigationEntry } from "./navigation";
import { useEntryLabel } from "./useEntryLabel";
import { UserMenu } from "./UserMenu";

function HeaderLink({ entry, active }: { entry: NavigationEntry; active: boolean }) {
  const label = useEntryLabel();
  return (
    <Link
      to={entry.path}
      aria-current={active ? "page" : undefined}
      className={cn(
        "flex items-center gap-1.5 rounded-lg px-2 py-2 text-sm font-medium whitespace-nowrap text-muted-foreground transition-colors hover:bg-accent hover:text-foreground lg:gap-2 lg:px-3",
        active && "bg-secondary text-foreground",
      )}
    >
      <entry.icon aria-hidden className="size-4" />
      {label(entry)}
    </Link>
  );
}

function BottomLink({ entry, active }: { entry: NavigationEntry; active: boolean }) {
  const label = useEntryLabel();
  return (
    <Link
      to={entry.path}
      aria-current={active ? "page" : undefined}
      className={cn(
        "flex min-w-0 flex-1 flex-col items-center gap-0.5 py-2 max-[22rem]:flex-auto text-[0.6875rem] text-muted-foreground",
        active && "font-medium text-primary",
      )}
    >
      <entry.icon aria-hidden className="size-5.5" strokeWidth={active ? 2.4 : 1.8} />
      <span className="max-w-full truncate">{label(entry)}</span>
    </Link>
  );
}

function Column({ wide, children }: { wide: boolean; children: ReactNode }) {
  return (
    <div
      className={cn(
        "mx-auto w-full",
        !wide && "max-w-6xl",
        // Of a page that could not be loaded there is this notice alone.
        "has-[>[role=alert]]:pt-safe-5",
      )}
    >
      {children}
    </div>
  );
}

/** The frame of every signed-in page: header on wide screens, bottom bar on phones. */
export default function AppLayout() {
  const { pathname } = useLocation();
  const { user, isAuthenticated, isLoadingAuth, navigateToLogin } = useAuth();
  const wide = FULL_WIDTH_PATHS.includes(pathname);
  const mustSignIn = !isLoadingAuth && !isAuthenticated;

  useEffect(() => {
    if (mustSignIn) navigateToLogin();
  }, [mustSignIn, navigateToLogin]);

  return (
    <div className="flex min-h-dvh flex-col">
      <header className="sticky top-0 z-40 hidden h-16 border-b border-border bg-background px-6 md:block">
        <Column wide={wide}>
          <div className="flex h-16 items-center">
            <Link
              to="/"
              className="mr-2 flex shrink-0 items-center gap-2.5 text-lg font-semibold lg:mr-6"
            >
              <img src="/quillmere.svg" alt="" className="size-8" />
              QuillMere
            </Link>
            <nav className="flex items-center lg:gap-1">
              {MAIN_NAV_ITEMS.map((entry) => (
                <HeaderLink key={entry.path} entry={entry} active={pathname === entry.path} />
              ))}
            </nav>
            <div className="ml-auto flex items-center lg:gap-2">
              {hasAdminRole(user) && <AdminMenu active={pathname.startsWith("/admin")} />}
              <UserMenu />
            </div>
          </div>
        </Column>
      </header>

      <main className="flex flex-1 flex-col px-4 pb-safe-20 md:px-6 md:pb-10">
        <Column wide={wide}>
          <ErrorBoundary className="mx-auto max-w-md p-6">
            <Suspense fallback={<PageSpinner />}>
              <Outlet />
            </Suspense>
          </ErrorBoundary>
        </Column>
      </main>

      <nav className="fixed inset-x-0 bottom-0 z-40 flex border-t border-border bg-background px-1 pb-safe-0 max-[22rem]:tracking-tight md:hidden">
        {MAIN_NAV_ITEMS.map((entry) => (
          <BottomLink key={entry.path} entry={entry} active={pathname === entry.path} />
        ))}
        <UserMenu variant="mobileNav" />
      </nav>
    </div>
  );
}
