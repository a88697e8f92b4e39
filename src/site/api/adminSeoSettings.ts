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

const callSeoSettings = async (payload: Record<string, unknown>) =>
  (await callService("seoSettingsService", payload, REPLY_EXAMPLE)).settings;

async function fetchAdminSeoSettings(): Promise<SeoSettings> {
  const settings = await callSeoSettings({ action: "getAdmin" });
  if (!settings) throw new Error("");
  return completeSeoSettings(settings);
}

/** A backend that says no more than that it has stored them has stored what was sent. */
const saveSeoSettings = async (settings: SeoSettings) =>
  completeSeoSettings((await callSeoSettings({ action: "save", settings })) ?? settings);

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
  async (changes: Partial<SeoSettings>, client) => {
    // Stored as a whole, and so over the latest: a colleague may have changed it meanwhile.
    const saved = await saveSeoSettings({ ...(await fetchAdminSeoSettings()), ...changes });
    client.setQueryData(adminSeoSettingsQuery().queryKey, saved);
    publishSeoSettings(saved);
    return saved;
  },
  () => [SEO_SETTINGS_QUERY_KEY],
);
