// @vitest-environment jsdom
import { runInThisContext } from "node:vm";
import { beforeEach, expect, test } from "vitest";
import { readDeployment } from "../src/platform/deployment.ts";
import { hostPageHead } from "./hostPage.ts";

interface HostPageGlobals {
  __QUILLMERE_SEO__?: unknown;
  __APPLY_QUILLMERE_SEO__: () => void;
  quillMereAnalyticsBeforeSend: (type: string, payload: unknown) => unknown;
}

const page = globalThis as unknown as HostPageGlobals;

// The texts that the build writes into the page, not the functions they were made of.
beforeEach(() => {
  document.head.replaceChildren();
  for (const { tag, attrs = {}, children } of hostPageHead(readDeployment({}))) {
    if (tag === "script" && !attrs.type) {
      if (typeof children === "string") runInThisContext(children);
      continue;
    }
    const element = document.createElement(tag);
    for (const [name, value] of Object.entries(attrs)) element.setAttribute(name, String(value));
    if (typeof children === "string") element.textContent = children;
    document.head.append(element);
  }
});

const content = (id: string) => document.getElementById(`quillmere-${id}`)?.getAttribute("content");

test("the backend's settings reach the head, each only as a text", () => {
  const website = document.getElementById("quillmere-website-jsonld");
  website?.removeAttribute("id");
  document.getElementById("quillmere-robots")?.setAttribute("content", "noindex");
  const description = content("description");

  const apply = (settings: unknown) => {
    page.__QUILLMERE_SEO__ = settings;
    page.__APPLY_QUILLMERE_SEO__();
  };
  apply({
    site_name: "Site",
    home_title: "Title",
    home_description: 7,
    canonical_url: "https://site.example/",
    og_image_url: "/share.png",
  });
  expect(document.title).toBe("Title");
  expect(content("og-title")).toBe("Title");
  expect(content("description")).toBe(description);
  expect(content("robots")).toBe("index,follow,max-image-preview:large");
  expect(content("og-image")).toBe("/share.png");
  expect(website?.id).toBe("quillmere-website-jsonld");
  expect(JSON.parse(website?.textContent ?? "")).toMatchObject({
    name: "Site",
    url: "https://site.example/",
  });

  apply({ og_image_url: null });
  expect(content("twitter-image")).toBe("/share.png");
  apply({ og_image_url: "" });
  expect(document.querySelectorAll("[id$=-image]")).toHaveLength(0);
  apply(undefined);
  expect(document.title).toBe("Title");
});

test.each([
  ["/admin", false],
  ["/admin/users?page=2", false],
  ["/administrator", "/administrator"],
  ["/dictionary/abc?from=review", "/dictionary/:id"],
  ["https://elsewhere.example/words/abc/", "/words/:id"],
  ["/words/abc/notes?x=1", "/words/abc/notes?x=1"],
  ["/vocabularies/ielts", "/vocabularies/:slug"],
  ["/testbook-run/u1", "/testbook-run/:testbook_uid"],
  ["http://[", "http://["],
  [undefined, undefined],
])("the analytics filter turns %s into %s", (url, expected) => {
  const payload = { url, title: "T" };
  const sent = page.quillMereAnalyticsBeforeSend("event", payload);
  expect(sent).toEqual(expected === false ? false : { url: expected, title: "T" });
});
