import { queryOptions } from "@tanstack/react-query";
import { createRequest, readJson } from "./request";
import { write } from "./write";

export interface MarketingTrackingSettings {
  google_tag_enabled: boolean;
  google_ads_tag_id: string;
  ga4_measurement_id: string;
  paid_conversion_enabled: boolean;
  paid_conversion_event_name: string;
  /** Loads the tag on every host and marks its events as tests. */
  debug_mode: boolean;
  updated_by?: string | null;
  updated_at?: string | null;
}

export interface MarketingTrackingReply {
  settings: MarketingTrackingSettings;
  /** The backend has no table for the record yet. */
  migration_required?: boolean;
}

const request = createRequest({
  base: "/api/marketing-tracking",
  headers: () => ({ Accept: "application/json" }),
  credentials: "same-origin",
  read: async (response) =>
    (await readJson(response)) ?? {
      ok: false,
      error: `Marketing tracking API returned ${response.status}`,
    },
  failure: () => "Marketing tracking request failed",
});

export const getMarketingTrackingPublicSettings = async () =>
  (await request<MarketingTrackingReply>("/public")).settings;

const readSettings = () =>
  request<MarketingTrackingReply>("/admin/settings", { cache: "no-store" });

export const marketingTrackingSettingsQuery = () =>
  queryOptions({
    queryKey: ["admin-marketing-tracking-settings"],
    queryFn: readSettings,
  });

type Edit = (latest: MarketingTrackingSettings) => MarketingTrackingSettings;

/** The record is stored as a whole: an edit of the latest one puts nothing back that a colleague has changed. */
export const marketingTrackingWrite = write(async (edit: Edit) => {
  const settings = edit((await readSettings()).settings);
  const json = { settings };
  const reply = await request<MarketingTrackingReply>("/admin/settings", { method: "PUT", json });
  return { ...settings, ...reply.settings };
});
