/** One record for the whole site; administrators edit it, the backend serves it with every page. */
export interface SeoSettings {
  site_name: string;
  home_title: string;
  home_description: string;
  /** Address of the home page. Its origin is the base of every other canonical address. */
  canonical_url: string;
  favicon_url: string;
  /** A path of the site or an https address; empty or null: link previews carry no picture. */
  og_image_url: string | null;
  updated_at?: string | null;
  updated_by?: string | null;
  storage_available?: boolean;
}

/** The build writes the same record into the host page, so this file runs outside the browser too. */
export function seoDefaults(publicOrigin: string | undefined): Readonly<SeoSettings> {
  const origin = publicOrigin?.replace(/\/+$/, "") || "https://quillmere.example";
  return Object.freeze({
    site_name: "QuillMere",
    home_title: "QuillMere 墨泉阁｜把英语单词学透",
    home_description:
      "墨泉阁是为中文母语者打造的英语词汇学习服务：按记忆规律安排复习，逐个义项讲透单词，还能开口练习。",
    canonical_url: `${origin}/`,
    favicon_url: "/quillmere.ico",
    og_image_url: null,
  });
}
