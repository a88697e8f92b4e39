import { deployment } from "@/platform/deployment";
import { seoDefaults, type SeoSettings } from "./seoDefaults";

export const DEFAULT_SEO_SETTINGS = seoDefaults(deployment.publicOrigin);

export const SEO_SETTINGS_UPDATED_EVENT = "quillmere:seo-settings-updated";

/** The backend's settings script may be late or partial: the defaults fill what it leaves open. */
export function currentSeoSettings(): SeoSettings {
  const served = (globalThis as { __QUILLMERE_SEO__?: Partial<SeoSettings> }).__QUILLMERE_SEO__;
  return { ...DEFAULT_SEO_SETTINGS, ...served };
}
