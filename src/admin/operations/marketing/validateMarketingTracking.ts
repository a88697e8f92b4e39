import type { MarketingTrackingSettings } from "@/api/marketingTracking";
import { maybe, readLike } from "@/api/readLike";

export const MARKETING_TRACKING_DEFAULTS: MarketingTrackingSettings = {
  google_tag_enabled: false,
  google_ads_tag_id: "",
  ga4_measurement_id: "",
  paid_conversion_enabled: false,
  paid_conversion_event_name: "ads_conversion_Subscribe_1",
  debug_mode: false,
};

/** The stored record, with what it lacks. Fields that are new to this page stay and go back with it. */
export function fillSettings(
  stored: Partial<MarketingTrackingSettings> | null | undefined,
): MarketingTrackingSettings {
  const known: Record<string, unknown> = {
    ...readLike(stored, maybe(MARKETING_TRACKING_DEFAULTS)),
  };
  const missing = Object.entries(MARKETING_TRACKING_DEFAULTS).filter(
    ([field]) => (known[field] ?? null) === null,
  );
  return { ...MARKETING_TRACKING_DEFAULTS, ...known, ...Object.fromEntries(missing) };
}

/** As it is stored: a blank in an identifier would end up in the tag. */
export const trimSettings = (settings: MarketingTrackingSettings): MarketingTrackingSettings => ({
  ...settings,
  google_ads_tag_id: settings.google_ads_tag_id.trim(),
  ga4_measurement_id: settings.ga4_measurement_id.trim(),
  paid_conversion_event_name: settings.paid_conversion_event_name.trim(),
});

/** The first thing that is wrong, or an empty text. */
export function validateMarketingTrackingSettings(settings: MarketingTrackingSettings): string {
  const adsId = settings.google_ads_tag_id.trim().toUpperCase();
  const measurementId = settings.ga4_measurement_id.trim().toUpperCase();
  if (adsId && !/^AW-[0-9]{6,20}$/.test(adsId)) return "Google Ads Tag ID 格式不正确。";
  if (measurementId && !/^G-[A-Z0-9]{6,20}$/.test(measurementId)) {
    return "GA4 Measurement ID 格式不正确。";
  }
  if (!/^[A-Za-z][A-Za-z0-9_]{0,39}$/.test(settings.paid_conversion_event_name.trim())) {
    return "转化事件名称格式不正确。";
  }
  if (settings.google_tag_enabled && !adsId && !measurementId) {
    return "启用 Google Tag 前至少填写一个 Google Ads 或 GA4 标识。";
  }
  return settings.paid_conversion_enabled && !settings.google_tag_enabled
    ? "启用付费转化前必须先启用 Google Tag。"
    : "";
}
