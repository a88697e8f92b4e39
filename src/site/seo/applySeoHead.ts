import type { SeoSettings } from "../api/seoDefaults";
import { resolveSeoHead, type SeoHeadData } from "./resolveSeoHead";

type MetaTag = readonly [id: string, attribute: "name" | "property", key: string, content: string];

function setMetaTag([id, attribute, key, content]: MetaTag): void {
  let element = document.getElementById(id);
  if (!element) {
    element = document.createElement("meta");
    element.id = id;
    element.setAttribute(attribute, key);
    document.head.append(element);
  }
  element.setAttribute("content", content);
}

function setOrRemoveMetaTag(tag: MetaTag): void {
  const [id, , , content] = tag;
  if (content) setMetaTag(tag);
  else document.getElementById(id)?.remove();
}

function updateWebsiteJsonLd({ site_name, canonical_url }: SeoSettings): void {
  const element = document.getElementById("quillmere-website-jsonld");
  if (!element) return;
  element.textContent = JSON.stringify({
    "@context": "https://schema.org",
    "@type": "WebSite",
    name: site_name,
    alternateName: site_name,
    url: canonical_url,
  });
}

/** Writes the head for a path. The host page brings most of the elements along. */
export function applySeoHead(path: string, isAuthenticated: boolean): SeoHeadData {
  const head = resolveSeoHead(path, { isAuthenticated });
  const { title, description, robots, canonical, settings } = head;
  const image = settings.og_image_url ?? "";

  document.title = title;
  const tags: readonly MetaTag[] = [
    ["quillmere-description", "name", "description", description],
    ["quillmere-robots", "name", "robots", robots],
    ["quillmere-og-type", "property", "og:type", "website"],
    ["quillmere-og-site-name", "property", "og:site_name", settings.site_name],
    ["quillmere-og-title", "property", "og:title", title],
    ["quillmere-og-description", "property", "og:description", description],
    ["quillmere-og-url", "property", "og:url", canonical],
    ["quillmere-twitter-card", "name", "twitter:card", image ? "summary_large_image" : "summary"],
    ["quillmere-twitter-title", "name", "twitter:title", title],
    ["quillmere-twitter-description", "name", "twitter:description", description],
  ];
  tags.forEach(setMetaTag);
  setOrRemoveMetaTag(["quillmere-og-image", "property", "og:image", image]);
  setOrRemoveMetaTag(["quillmere-twitter-image", "name", "twitter:image", image]);
  document.getElementById("quillmere-canonical")?.setAttribute("href", canonical);
  document.getElementById("quillmere-favicon")?.setAttribute("href", settings.favicon_url);
  if (path === "/" && !isAuthenticated) updateWebsiteJsonLd(settings);
  return head;
}
