/*
 * Adds the routes for the app download details and for the marketing settings. The public read,
 * the admin read and the admin write all reach the settings through `marketingSettings` with the
 * request's world, so a saved change shows in later reads of that world.
 */
import type { BackendApp } from "./functions/types";
import { type Fields, fields } from "./readers";
import { worldState } from "./world";

/**
 * The settings sit under `current` so that a write can swap the whole object while the holder
 * stays the same.
 */
const marketingSettings = worldState(() => ({
  current: {
    google_tag_enabled: false,
    google_ads_tag_id: "",
    ga4_measurement_id: "",
    paid_conversion_enabled: false,
    paid_conversion_event_name: "ads_conversion_Subscribe_1",
    debug_mode: false,
  } as Fields,
}));

/** What the site itself reads at its start. */
export function addSiteRoutes(app: BackendApp): void {
  app.get("/api/app-distribution", (c) =>
    c.json({
      ok: true,
      version: "0.1.0",
      version_code: 1,
      released_at: "2026-07-13",
      // No package is served here, so there is no digest to vouch for one.
      apk: { url: "/download/quillmere.apk", size_bytes: 5_809_134, sha256: "" },
      google_play_url: null,
      country_code: null,
      primary_channel: "apk",
    }),
  );

  app.get("/api/marketing-tracking/public", (c) =>
    c.json({ ok: true, settings: marketingSettings(c.var.context.world).current }),
  );

  app.get("/api/marketing-tracking/admin/settings", (c) => {
    c.var.context.requireAdmin();
    const settings = marketingSettings(c.var.context.world).current;
    return c.json({ ok: true, settings, migration_required: false });
  });

  app.put("/api/marketing-tracking/admin/settings", async (c) => {
    const { world, requireAdmin, now } = c.var.context;
    const { email } = requireAdmin();
    const state = marketingSettings(world);
    const given = fields(fields(await c.req.json()).settings);
    // Later spreads win: a field missing from the request keeps its stored value, and `updated_by`
    // and `updated_at` come last so that the request body cannot set them.
    state.current = {
      ...state.current,
      ...given,
      updated_by: email,
      updated_at: now().toISOString(),
    };
    return c.json({ ok: true, settings: state.current, migration_required: false });
  });
}
