import { deployment } from "@/platform/deployment";
import {
  getMarketingTrackingPublicSettings,
  type MarketingTrackingSettings,
} from "./marketingTracking";

const GOOGLE_TAG_ELEMENT_ID = "quillmere-google-tag";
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

/** Also in the address to come back to, where it stands encoded. */
const TOKEN = /(token|secret)(=|%(25)*3D)/i;

let waitingLoader: HTMLScriptElement | undefined;

/**
 * Loads the tag's script, as soon as there is something to load. It reports the page's address and the
 * one before, and whoever reads a token there can act for its owner: then it waits for another page.
 */
export function loadGoogleTag(): void {
  if (!waitingLoader || TOKEN.test(`${location.href} ${document.referrer}`)) return;
  document.head.append(waitingLoader);
  waitingLoader = undefined;
}

/** With the script at work, an address with a token must be opened by a page load of its own. */
export const isGoogleTagLoaded = () => document.getElementById(GOOGLE_TAG_ELEMENT_ID) !== null;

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
  if (!isGoogleTagLoaded()) {
    waitingLoader = document.createElement("script");
    waitingLoader.id = GOOGLE_TAG_ELEMENT_ID;
    waitingLoader.async = true;
    waitingLoader.src = `${LOADER_URL}?id=${encodeURIComponent(first)}`;
    loadGoogleTag();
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
