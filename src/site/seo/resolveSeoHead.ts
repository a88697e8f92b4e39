import type { SeoSettings } from "../api/seoDefaults";
import { completeSeoSettings, currentSeoSettings, DEFAULT_SEO_SETTINGS } from "../api/seoSettings";

export interface SeoHeadData {
  title: string;
  description: string;
  robots: string;
  canonical: string;
  settings: SeoSettings;
}

interface RouteSeo {
  title: string;
  description: string;
}

const INDEXED = "index,follow,max-image-preview:large";
const NOT_INDEXED = "noindex,nofollow";

const PUBLIC_ROUTE_SEO = new Map<string, RouteSeo>([
  [
    "/features",
    {
      title: "功能介绍 | QuillMere",
      description:
        "了解 QuillMere 的学习、复习、词典、语音、讨论和账户会员功能，包括口语练习、VTT、RTV 与 RTI 模式。",
    },
  ],
  [
    "/screenshots",
    { title: "界面截图 | QuillMere", description: "查看 QuillMere 各功能模块的实际界面。" },
  ],
  [
    "/membership-comparison",
    { title: "会员价格 | QuillMere", description: "比较 QuillMere 不同会员等级的功能与权益。" },
  ],
  [
    "/terms",
    {
      title: "Terms of Service | QuillMere",
      description: "Read the QuillMere Terms of Service.",
    },
  ],
  [
    "/privacy",
    { title: "Privacy Policy | QuillMere", description: "Read the QuillMere Privacy Policy." },
  ],
  [
    "/download/android",
    {
      title: "Download QuillMere for Android | QuillMere",
      description: "Download the official QuillMere Android app.",
    },
  ],
]);

const PRIVATE_ROUTE_SEO = new Map<string, RouteSeo>([
  ["/login", { title: "Login | QuillMere", description: "Sign in to your QuillMere account." }],
  [
    "/register",
    { title: "Create an Account | QuillMere", description: "Create a QuillMere account." },
  ],
  [
    "/admin/seo",
    { title: "SEO Management | QuillMere", description: "Manage QuillMere SEO settings." },
  ],
]);

function otherTitle(path: string): string {
  if (path.startsWith("/admin")) return "Admin | QuillMere";
  return path === "/" ? "Dashboard | QuillMere" : "QuillMere";
}

function canonicalUrlFor(settings: SeoSettings, path: string): string {
  let url: URL;
  try {
    url = new URL(settings.canonical_url);
  } catch {
    url = new URL(DEFAULT_SEO_SETTINGS.canonical_url);
  }
  url.pathname = path;
  url.search = "";
  url.hash = "";
  return url.href;
}

interface SeoHeadOptions {
  isAuthenticated?: boolean;
  settings?: Partial<SeoSettings>;
}

/** Paths match exactly; a trailing slash is another path. */
export function resolveSeoHead(
  path: string,
  { isAuthenticated = false, settings: given = currentSeoSettings() }: SeoHeadOptions = {},
): SeoHeadData {
  const settings = completeSeoSettings(given);
  if (path === "/" && !isAuthenticated) {
    return {
      title: settings.home_title,
      description: settings.home_description,
      robots: INDEXED,
      canonical: settings.canonical_url,
      settings,
    };
  }
  const canonical = canonicalUrlFor(settings, path);
  const indexed = PUBLIC_ROUTE_SEO.get(path);
  if (indexed) return { ...indexed, robots: INDEXED, canonical, settings };
  const { title, description } = PRIVATE_ROUTE_SEO.get(path) ?? {
    title: otherTitle(path),
    description: "QuillMere application page.",
  };
  return { title, description, robots: NOT_INDEXED, canonical, settings };
}
