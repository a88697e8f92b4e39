import type { Maybe } from "@/api/readLike";
import { deployment } from "@/platform/deployment";
import { seoDefaults, type SeoSettings } from "./seoDefaults";

export const DEFAULT_SEO_SETTINGS = seoDefaults(deployment.publicOrigin);

export const SEO_SETTINGS_UPDATED_EVENT = "quillmere:seo-settings-updated";

/** The defaults fill what a record leaves open; null is as good as missing. */
export function completeSeoSettings(given: Maybe<SeoSettings>): SeoSettings {
  const filled = Object.entries(given).filter(([, value]) => value !== null && value !== undefined);
  return { ...DEFAULT_SEO_SETTINGS, ...Object.fromEntries(filled) };
}

/** The backend's settings script may be late or partial. */
export function currentSeoSettings(): SeoSettings {
  const served = (globalThis as { __QUILLMERE_SEO__?: Partial<SeoSettings> }).__QUILLMERE_SEO__;
  return completeSeoSettings(served ?? {});
}
