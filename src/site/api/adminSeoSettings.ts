import { queryOptions } from "@tanstack/react-query";
import { maybe } from "@/api/readLike";
import { callService } from "@/api/serviceReply";
import { write } from "@/api/write";
import type { SeoSettings } from "./seoDefaults";
import { completeSeoSettings, SEO_SETTINGS_UPDATED_EVENT } from "./seoSettings";

const REPLY_EXAMPLE = {
  // The defaults take the place of what is missing.
  settings: maybe({
    site_name: "",
    home_title: "",
    home_description: "",
    canonical_url: "",
    favicon_url: "",
    og_image_url: "",
    updated_at: "",
    updated_by: "",
    storage_available: true,
  } satisfies SeoSettings),
};

async function callSeoSettings(payload: Record<string, unknown>): Promise<SeoSettings> {
  const { settings } = await callService("seoSettingsService", payload, REPLY_EXAMPLE);
  if (!settings) throw new Error("");
  return completeSeoSettings(settings);
}

const fetchAdminSeoSettings = () => callSeoSettings({ action: "getAdmin" });

const saveSeoSettings = (settings: SeoSettings) => callSeoSettings({ action: "save", settings });

/** Hands new settings to the running page, whose head follows at once. */
function publishSeoSettings(settings: SeoSettings): void {
  (globalThis as { __QUILLMERE_SEO__?: SeoSettings }).__QUILLMERE_SEO__ = Object.freeze(
    completeSeoSettings(settings),
  );
  window.dispatchEvent(new Event(SEO_SETTINGS_UPDATED_EVENT));
}

const SEO_SETTINGS_QUERY_KEY = ["seo-site-settings"];

export const adminSeoSettingsQuery = () =>
  queryOptions({
    queryKey: SEO_SETTINGS_QUERY_KEY,
    queryFn: fetchAdminSeoSettings,
    staleTime: 0,
  });

export const seoSettingsWrite = write(
  async (settings: SeoSettings, client) => {
    const saved = await saveSeoSettings(settings);
    client.setQueryData(adminSeoSettingsQuery().queryKey, saved);
    publishSeoSettings(saved);
    return saved;
  },
  () => [SEO_SETTINGS_QUERY_KEY],
);
