import { expect, test } from "vitest";
import { resolveSeoHead } from "./resolveSeoHead";

const settings = { home_title: "Home", canonical_url: "https://site.example:8443/start?x=1" };

test.each([
  ["/", false, "Home", true, "https://site.example:8443/start?x=1"],
  ["/", true, "Dashboard | QuillMere", false, "https://site.example:8443/"],
  ["/terms", true, "Terms of Service | QuillMere", true, "https://site.example:8443/terms"],
  ["/terms/", false, "QuillMere", false, "https://site.example:8443/terms/"],
  ["/login", false, "Login | QuillMere", false, "https://site.example:8443/login"],
  ["/admin/users", true, "Admin | QuillMere", false, "https://site.example:8443/admin/users"],
  ["//evil.example", false, "QuillMere", false, "https://site.example:8443//evil.example"],
])("%s, signed in %s, is %s", (path, isAuthenticated, title, indexed, canonical) => {
  expect(resolveSeoHead(path, { isAuthenticated, settings })).toMatchObject({
    title,
    canonical,
    robots: indexed ? "index,follow,max-image-preview:large" : "noindex,nofollow",
    settings: { site_name: "QuillMere" },
  });
});

test("damaged and missing settings leave the default ones", () => {
  const { canonical } = resolveSeoHead("/terms", { settings: { canonical_url: "site" } });
  expect(canonical).toBe("https://quillmere.example/terms");
  // As JSON from the backend may have it.
  const settings = { home_title: null } as unknown as { home_title: string };
  expect(resolveSeoHead("/", { settings }).title).toMatch(/^QuillMere /);
});
