/*
 * Stores the site's SEO settings per world and publishes them to the page as a script.
 * Administrators read and save them through the service; the route turns the saved object into a
 * global variable and calls the page's apply function if there is one.
 */
import { type Fields, fields, text } from "../../readers";
import { Refusal } from "../../refusal";
import { worldState } from "../../world";
import { byAction, type FunctionTable, type Routes } from "../types";

/** Empty until an administrator saves: every text then stays as the application has it. */
const seoSettings = worldState(() => ({ saved: {} as Fields }));

export const publicSiteFunctions: FunctionTable = {
  seoSettingsService: byAction({
    getAdmin: (_payload, { world, requireAdmin }) => {
      requireAdmin();
      return { settings: { storage_available: true, ...seoSettings(world).saved } };
    },
    save: (payload, { world, requireAdmin, now }) => {
      const { email } = requireAdmin();
      const given = fields(payload.settings);
      if (!text(given.home_title)) throw new Refusal(400, { error: "首页标题不能为空" });
      // The server's own fields come after the spread, so they override values sent under the same
      // names. The result replaces the earlier settings whole: a field left out is gone.
      const settings = {
        ...given,
        storage_available: true,
        updated_at: now().toISOString(),
        updated_by: email,
      };
      seoSettings(world).saved = settings;
      return { settings };
    },
  }),
};

export const publicSiteRoutes: Routes = (app) => {
  app.get("/api/local/seo-config.js", (c) => {
    // The script needs no sign-in, so the administrator's e-mail is taken out first.
    const { updated_by: _private, ...settings } = seoSettings(c.var.context.world).saved;
    return c.body(
      `window.__QUILLMERE_SEO__ = ${JSON.stringify(settings)};\n` +
        "if (window.__APPLY_QUILLMERE_SEO__) window.__APPLY_QUILLMERE_SEO__();\n",
      200,
      { "Content-Type": "text/javascript; charset=utf-8", "Cache-Control": "no-store" },
    );
  });
};
