import { deployment } from "@/platform/deployment";
import {
  getMarketingTrackingPublicSettings,
  type MarketingTrackingSettings,
} from "./marketingTracking";

const LOADER_ID = "quillmere-google-tag";
const LOADER_URL = "https://www.googletagmanager.com/gtag/js";

/** What the tag's own script and ours share on the page. */
interface GoogleTagWindow {
  dataLayer?: unknown[];
  gtag?: (...command: unknown[]) => void;
  __quillmereGoogleTagInitialized?: boolean;
  __quillmereGoogleTagDestinations?: Set<string>;
}

const page = () => window as unknown as GoogleTagWindow;

/** The tag's command queue, once the tag has been installed on this page. */
export const googleTagQueue = () => page().gtag;

type Settings = MarketingTrackingSettings | null;

let publicSettings: Promise<Settings> | undefined;
let installation: Promise<Settings> | undefined;

function loadPublicMarketingSettings(): Promise<Settings> {
  publicSettings ??= getMarketingTrackingPublicSettings().catch((error: unknown) => {
    console.warn("[marketing-tracking] public settings unavailable", error);
    return null;
  });
  return publicSettings;
}

const isGoogleTagHostAllowed = (settings: MarketingTrackingSettings) =>
  settings.debug_mode === true ||
  deployment.productionHosts.includes(location.hostname.toLowerCase());

/** Safe to repeat: no second script, start command or configuration. */
async function installGoogleTag(): Promise<Settings> {
  const settings = await loadPublicMarketingSettings();
  if (settings?.google_tag_enabled !== true || !isGoogleTagHostAllowed(settings)) return settings;
  const destinations = [settings.google_ads_tag_id, settings.ga4_measurement_id].filter(Boolean);
  const [first] = destinations;
  if (!first) return settings;

  const shared = page();
  const dataLayer = (shared.dataLayer ??= []);
  const queue = (shared.gtag ??= function gtag() {
    // The tag's script tells commands from plain data by the arguments object; a list does nothing.
    // oxlint-disable-next-line prefer-rest-params
    dataLayer.push(arguments);
  });
  if (!shared.__quillmereGoogleTagInitialized) {
    queue("js", new Date());
    shared.__quillmereGoogleTagInitialized = true;
  }
  const configured = (shared.__quillmereGoogleTagDestinations ??= new Set());
  for (const destination of destinations) {
    if (configured.has(destination)) continue;
    queue("config", destination);
    configured.add(destination);
  }
  if (!document.getElementById(LOADER_ID)) {
    const loader = document.createElement("script");
    loader.id = LOADER_ID;
    loader.async = true;
    loader.src = `${LOADER_URL}?id=${encodeURIComponent(first)}`;
    document.head.append(loader);
  }
  return settings;
}

/** Installs the tag once for the page's life. `force` loads the settings anew. */
export function initMarketingTracking({ force = false } = {}): Promise<Settings> {
  if (force) {
    publicSettings = undefined;
    installation = undefined;
  }
  installation ??= installGoogleTag();
  return installation;
}
