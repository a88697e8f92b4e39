/**
 * What differs from one installation to the next. Each value comes from the build's environment and
 * has a harmless default, so that a plain build works on any machine.
 */
type Environment = Partial<Record<string, string>>;

const list = (value: string | undefined) =>
  (value ?? "")
    .split(",")
    .map((entry) => entry.trim().toLowerCase())
    .filter(Boolean);

/** Also read by the build, which writes some of it into the host page. */
export const readDeployment = (env: Environment) => ({
  /** The service's public site, such as "https://learn.example"; empty: the page's own origin. */
  publicOrigin: (env.VITE_PUBLIC_ORIGIN ?? "").replace(/\/+$/, ""),
  /** Hosts on which advertising tags may load. */
  productionHosts: list(env.VITE_PRODUCTION_HOSTS),
  /** Page analytics stay off until their script has an address. */
  analyticsScriptUrl: env.VITE_ANALYTICS_SCRIPT_URL ?? "",
  analyticsWebsiteId: env.VITE_ANALYTICS_WEBSITE_ID ?? "",
  analyticsAndroidWebsiteId: env.VITE_ANALYTICS_ANDROID_WEBSITE_ID ?? "",
  /** Where the card processor's library comes from; empty: from the processor itself. */
  cardScriptUrl: env.VITE_CARD_SCRIPT_URL ?? "",
  supportEmail: env.VITE_SUPPORT_EMAIL ?? "support@quillmere.example",
  /** The card processor's own policy, which the privacy page refers to. */
  paymentPrivacyUrl: env.VITE_PAYMENT_PRIVACY_URL ?? "https://stripe.com/privacy",
  /** The Android package that is served; the build measures it when it has the file. */
  androidPackage: {
    sizeBytes: Number(env.VITE_ANDROID_PACKAGE_BYTES) || 5_809_134,
    sha256: (env.VITE_ANDROID_PACKAGE_SHA256 ?? "").toUpperCase(),
  },
  operatingCompany: env.VITE_OPERATING_COMPANY ?? "QuillMere",
});

// The build itself reads this file outside of Vite, where there is no such environment.
export const deployment = readDeployment((import.meta.env as Environment | undefined) ?? {});
