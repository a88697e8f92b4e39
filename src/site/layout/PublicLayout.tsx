import type { ReactNode } from "react";
import { Link, useLocation, useSearchParams } from "react-router";
import { deployment } from "@/platform/deployment";
import { isNativeShell } from "@/platform/shell";
import { Button } from "@/ui/Button";
import { cn } from "@/ui/cn";
import { authPath, sanitizeRegisterRedirect } from "../redirects";

const PUBLIC_NAV_LINKS = [
  { to: "/features", label: "功能介绍" },
  { to: "/screenshots", label: "界面截图" },
  { to: "/membership-comparison", label: "会员价格" },
];
const FOOTER_LINKS = [
  ...PUBLIC_NAV_LINKS,
  { to: "/terms", label: "使用条款" },
  { to: "/privacy", label: "隐私政策" },
];

const COLUMN = "mx-auto w-full px-safe-4 md:px-safe-6";
const WIDTHS = {
  card: `${COLUMN} max-w-md`,
  text: `${COLUMN} max-w-3xl`,
  wide: `${COLUMN} max-w-6xl`,
};

interface PublicNavLinkProps {
  to: string;
  label: string;
  active: boolean;
}

function PublicNavLink({ to, label, active }: PublicNavLinkProps) {
  return (
    <Link
      to={to}
      aria-current={active ? "page" : undefined}
      className={cn(
        "touch-target rounded-lg px-3 py-1.5 text-sm whitespace-nowrap text-muted-foreground transition-colors hover:text-foreground",
        active && "bg-secondary font-medium text-secondary-foreground",
      )}
    >
      {label}
    </Link>
  );
}

function PublicHeader() {
  const { pathname } = useLocation();
  const [searchParams] = useSearchParams();
  const target = sanitizeRegisterRedirect(searchParams.get("redirect"));
  const inviteCode = searchParams.get("ref");
  return (
    <header lang="zh-CN" className="border-b border-border pt-safe-0">
      <div className="mx-auto flex max-w-6xl flex-wrap items-center gap-x-6 px-safe-4 md:px-safe-6">
        <Link to="/" className="flex h-16 items-center gap-2.5 text-lg font-semibold">
          <img src="/quillmere.ico" alt="QuillMere" width={32} height={32} />
          <span aria-hidden>QuillMere</span>
        </Link>
        <nav
          aria-label="公开网站导航"
          className="order-last -mx-3 flex w-[calc(100%+1.5rem)] gap-1 overflow-x-auto pb-2.5 [scrollbar-width:none] md:order-none md:mx-0 md:w-auto md:pb-0"
        >
          {PUBLIC_NAV_LINKS.map((link) => (
            <PublicNavLink key={link.to} {...link} active={pathname === link.to} />
          ))}
        </nav>
        <div className="ml-auto flex items-center gap-1">
          <Button asChild variant="ghost" size="sm" className="hidden lg:inline-flex">
            <Link to="/">下载 App</Link>
          </Button>
          <Button asChild variant="ghost" size="sm">
            <Link to={authPath("/register", target, inviteCode)}>注册</Link>
          </Button>
          <Button asChild size="sm">
            <Link to={authPath("/login", target, inviteCode)}>登录</Link>
          </Button>
        </div>
      </div>
    </header>
  );
}

function PublicFooter() {
  const link = "touch-target hover:text-foreground";
  return (
    <footer lang="zh-CN" className="border-t border-border text-sm text-muted-foreground">
      <div className="mx-auto flex max-w-6xl flex-col gap-5 px-safe-4 pt-8 pb-safe-8 md:flex-row md:items-center md:justify-between md:px-safe-6">
        <div>
          <p className="font-medium text-foreground">QuillMere 墨泉阁</p>
          <p>由 {deployment.operatingCompany} 运营</p>
        </div>
        <div className="flex flex-wrap gap-x-5 gap-y-3">
          {FOOTER_LINKS.map(({ to, label }) => (
            <Link key={to} to={to} className={link}>
              {label}
            </Link>
          ))}
          <a href={`mailto:${deployment.supportEmail}`} className={link}>
            联系我们
          </a>
        </div>
      </div>
    </footer>
  );
}

/** For pages outside the learner layout: what floats at a phone's lower edge goes down to it. */
export function NoBottomNavigation() {
  return <style>{":root { --nav-bar: 0rem; }"}</style>;
}

interface PublicLayoutProps {
  width?: keyof typeof WIDTHS;
  className?: string;
  /** A picture behind the main area, placed by itself. */
  backdrop?: ReactNode;
  children: ReactNode;
}

/** The frame of the public site. The Android shell has a frame of its own. */
export function PublicLayout({ width = "wide", className, backdrop, children }: PublicLayoutProps) {
  const native = isNativeShell();
  return (
    <div className={cn("flex min-h-dvh flex-col", native && "pt-safe-0 pb-safe-0")}>
      <NoBottomNavigation />
      {!native && <PublicHeader />}
      <div className="relative isolate flex flex-1 flex-col">
        {backdrop}
        <main className={cn("flex-1", WIDTHS[width], className)}>{children}</main>
      </div>
      {!native && <PublicFooter />}
    </div>
  );
}
