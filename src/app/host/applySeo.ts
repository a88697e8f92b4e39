/**
 * The build writes this function as text into the head of the host page, where the backend's settings
 * script calls it by its global name. It therefore stands alone: no imports, nothing from outside of it.
 */
export function applySeo(): void {
  try {
    const settings = (window as { __QUILLMERE_SEO__?: unknown }).__QUILLMERE_SEO__;
    if (typeof settings !== "object" || settings === null) return;
    const { home_title, home_description, site_name, canonical_url, favicon_url, og_image_url } =
      settings as Record<string, unknown>;

    const setAttribute = (id: string, name: string, value: unknown) => {
      if (typeof value === "string") document.getElementById(id)?.setAttribute(name, value);
    };
    if (typeof home_title === "string") document.title = home_title;
    setAttribute("quillmere-description", "content", home_description);
    setAttribute("quillmere-robots", "content", "index,follow,max-image-preview:large");
    setAttribute("quillmere-og-site-name", "content", site_name);
    setAttribute("quillmere-og-title", "content", home_title);
    setAttribute("quillmere-og-description", "content", home_description);
    setAttribute("quillmere-og-url", "content", canonical_url);
    setAttribute("quillmere-twitter-title", "content", home_title);
    setAttribute("quillmere-twitter-description", "content", home_description);
    setAttribute("quillmere-canonical", "href", canonical_url);
    setAttribute("quillmere-favicon", "href", favicon_url);

    const website =
      document.getElementById("quillmere-website-jsonld") ??
      document.querySelector('script[type="application/ld+json"]');
    // Settings that were never saved name no site: what the page has brought along stays.
    if (website && typeof site_name === "string" && typeof canonical_url === "string") {
      website.id = "quillmere-website-jsonld";
      website.textContent = JSON.stringify({
        "@context": "https://schema.org",
        "@type": "WebSite",
        name: site_name,
        alternateName: site_name,
        url: canonical_url,
      });
    }

    if (typeof og_image_url === "string") {
      const images = [
        ["quillmere-og-image", "property", "og:image"],
        ["quillmere-twitter-image", "name", "twitter:image"],
      ] as const;
      for (const [id, key, name] of images) {
        let image = document.getElementById(id);
        if (og_image_url === "") {
          image?.remove();
          continue;
        }
        if (!image) {
          image = document.createElement("meta");
          image.id = id;
          image.setAttribute(key, name);
          document.head.append(image);
        }
        image.setAttribute("content", og_image_url);
      }
    }

    // On a slow network the application runs already, perhaps on a page that no search engine may list:
    // it then puts that page's own head back.
    window.dispatchEvent(new Event("quillmere:seo-settings-updated"));
  } catch {
    // The page works with whatever head it has.
  }
}
