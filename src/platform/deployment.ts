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
  supportEmail: env.VITE_SUPPORT_EMAIL ?? "support@quillmere.example",
  operatingCompany: env.VITE_OPERATING_COMPANY ?? "QuillMere",
});

// The build itself reads this file outside of Vite, where there is no such environment.
export const deployment = readDeployment((import.meta.env as Environment | undefined) ?? {});
