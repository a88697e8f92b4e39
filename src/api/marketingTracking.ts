import { resolveApiUrl } from "@/platform/shell";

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

interface MarketingTrackingReply {
  settings: MarketingTrackingSettings;
  /** The backend has no table for the record yet. */
  migration_required?: boolean;
}

export class MarketingTrackingError extends Error {
  override name = "MarketingTrackingError";

  constructor(
    message: string,
    readonly status: number,
    readonly data: unknown,
  ) {
    super(message);
  }
}

async function request(path: string, options?: RequestInit): Promise<MarketingTrackingReply> {
  const response = await fetch(resolveApiUrl(`/api/marketing-tracking${path}`), {
    ...options,
    headers: { Accept: "application/json", ...(options?.headers as Record<string, string>) },
  });
  const body = ((await response.json().catch(() => null)) ?? {
    ok: false,
    error: `Marketing tracking API returned ${response.status}`,
  }) as MarketingTrackingReply & { ok?: boolean; error?: string };
  if (!response.ok || body.ok === false) {
    const message = body.error || "Marketing tracking request failed";
    throw new MarketingTrackingError(message, response.status, body);
  }
  return body;
}

export const getMarketingTrackingPublicSettings = async () => (await request("/public")).settings;

export const getMarketingTrackingAdminSettings = () =>
  request("/admin/settings", { cache: "no-store" });

export const saveMarketingTrackingAdminSettings = (settings: MarketingTrackingSettings) =>
  request("/admin/settings", {
    method: "PUT",
    headers: { "Content-Type": "application/json" },
    body: JSON.stringify({ settings }),
  });
