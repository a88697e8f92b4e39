import {
  type HtmlTagDescriptor,
  type IndexHtmlTransformContext,
  minifySync,
  type Plugin,
} from "vite";
import { analyticsBeforeSend } from "../src/app/host/analyticsBeforeSend.ts";
import { ANALYTICS_FILTER, analyticsScriptAttributes } from "../src/app/host/analyticsScript.ts";
import { applySeo } from "../src/app/host/applySeo.ts";
import { beginVisit, type VisitFiles } from "../src/app/host/beginVisit.ts";
import { readDeployment } from "../src/platform/deployment.ts";
import { seoDefaults } from "../src/site/api/seoDefaults.ts";
import { applyThemeBeforePaint } from "../src/theme/applyThemeBeforePaint.ts";

type Deployment = ReturnType<typeof readDeployment>;

const meta = (id: string, key: "name" | "property", name: string, content: string) => ({
  tag: "meta",
  attrs: { id: `quillmere-${id}`, [key]: name, content },
});

/** The very functions that the unit tests call, as text that runs before any module. */
function inlineScript(code: string): HtmlTagDescriptor {
  return { tag: "script", children: minifySync("inline.js", code).code.trim() };
}

function analyticsScript(settings: Deployment, siteUrl: string): HtmlTagDescriptor[] {
  if (!settings.analyticsScriptUrl) return [];
  const { hostname } = new URL(siteUrl);
  const attrs = analyticsScriptAttributes({
    src: settings.analyticsScriptUrl,
    websiteId: settings.analyticsWebsiteId,
    domains: settings.productionHosts.join(",") || `${hostname},www.${hostname}`,
  });
  return [
    { tag: "script", attrs: { defer: true, ...attrs, "data-before-send": ANALYTICS_FILTER } },
  ];
}

/** The head of the host page, in document order, ahead of the application's own files. */
export function hostPageHead(settings: Deployment): HtmlTagDescriptor[] {
  const seo = seoDefaults(settings.publicOrigin);
  const website = {
    "@context": "https://schema.org",
    "@type": "WebSite",
    name: "QuillMere",
    alternateName: "QuillMere 墨泉阁",
    url: seo.canonical_url,
  };
  return [
    { tag: "meta", attrs: { charset: "UTF-8" } },
    {
      tag: "link",
      attrs: {
        id: "quillmere-favicon",
        rel: "icon",
        type: "image/x-icon",
        href: seo.favicon_url,
      },
    },
    { tag: "meta", attrs: { name: "viewport", content: "width=device-width, initial-scale=1.0" } },
    { tag: "title", children: seo.home_title },
    meta("description", "name", "description", seo.home_description),
    meta("robots", "name", "robots", "index,follow,max-image-preview:large"),
    {
      tag: "link",
      attrs: { id: "quillmere-canonical", rel: "canonical", href: seo.canonical_url },
    },
    meta("og-type", "property", "og:type", "website"),
    meta("og-site-name", "property", "og:site_name", seo.site_name),
    meta("og-title", "property", "og:title", seo.home_title),
    meta("og-description", "property", "og:description", seo.home_description),
    meta("og-url", "property", "og:url", seo.canonical_url),
    meta("twitter-card", "name", "twitter:card", "summary"),
    meta("twitter-title", "name", "twitter:title", seo.home_title),
    meta("twitter-description", "name", "twitter:description", seo.home_description),
    {
      tag: "script",
      attrs: { id: "quillmere-website-jsonld", type: "application/ld+json" },
      children: JSON.stringify(website),
    },
    inlineScript(`window.__APPLY_QUILLMERE_SEO__=${applySeo.toString()}`),
    { tag: "script", attrs: { async: true, src: "/api/local/seo-config.js" } },
    inlineScript(`(${applyThemeBeforePaint.toString()})()`),
    inlineScript(`window.${ANALYTICS_FILTER}=${analyticsBeforeSend.toString()}`),
    ...analyticsScript(settings, seo.canonical_url),
  ];
}

/** Where visits begin: who opens which path, and the modules that draw its page. */
const FIRST_PAGES = {
  "^\\w+/login/?$": ["/site/sign-in/LoginPage.tsx"],
  "^\\w+/(s\\w{8}|c/[^/]+)/?$": ["/study/challenge/ChallengeLandingPage.tsx"],
  "^guest/$": ["/site/public/GuestHomePage.tsx"],
  "^learner/$": ["/app/layout/AppLayout.tsx", "/study/dashboard/DashboardPage.tsx"],
};
const MESSAGES = {
  en: "/messages/en.ts",
  "zh-CN": "/messages/zh-CN.ts",
  "zh-TW": "/messages/zh-TW.ts",
};

/** The built files that hold these modules and what they import, without the application's own. */
function visitFiles({ bundle = {}, chunk }: IndexHtmlTransformContext): VisitFiles {
  const withImports = (file: string, found = new Set<string>()): Set<string> => {
    const output = bundle[file];
    if (found.has(file) || output?.type !== "chunk") return found;
    found.add(file);
    for (const imported of output.imports) withImports(imported, found);
    return found;
  };
  const known = withImports(chunk?.fileName ?? "");
  const filesOf = (modules: readonly string[]) => {
    const chunks = Object.values(bundle).filter(
      (output) =>
        output.type === "chunk" &&
        output.moduleIds.some((id) => modules.some((module) => id.endsWith(module))),
    );
    const files = new Set(chunks.flatMap(({ fileName }) => [...withImports(fileName)]));
    return [...files].filter((file) => !known.has(file));
  };
  return {
    pages: Object.entries(FIRST_PAGES).map(([path, modules]) => [path, filesOf(modules)] as const),
    messages: Object.fromEntries(
      Object.entries(MESSAGES).map(([locale, module]) => [locale, filesOf([module])]),
    ),
  };
}

/** Fills the head of `index.html`, which itself holds only the application module. */
export function hostPage(): Plugin {
  let settings = readDeployment({});
  return {
    name: "host-page",
    configResolved(config) {
      settings = readDeployment(config.env);
    },
    transformIndexHtml: {
      order: "post",
      handler: (_html, context) =>
        [
          ...hostPageHead(settings),
          inlineScript(`(${beginVisit.toString()})(${JSON.stringify(visitFiles(context))})`),
        ].map((tag) => ({ ...tag, injectTo: "head-prepend" })),
    },
  };
}
