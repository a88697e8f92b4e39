import { createHash } from "node:crypto";
import { readFileSync, statSync } from "node:fs";
import { join } from "node:path";
import { fileURLToPath } from "node:url";
import { renderSVG } from "uqr";
import {
  type Connect,
  type Plugin,
  type PreviewServer,
  type ResolvedConfig,
  runnerImport,
  type ViteDevServer,
} from "vite";
import { seoDefaults } from "../src/site/api/seoDefaults.ts";

const PACKAGE_PATH = "download/quillmere.apk";
const INDEXED_PATHS = ["", "download/android", "terms", "privacy"];

const isFile = (path: string) => statSync(path, { throwIfNoEntry: false })?.isFile() === true;

/** What the download page says about the package: by the file that is served, when there is one. */
function packageSettings(publicFolder: string): Record<string, string> {
  const path = join(publicFolder, PACKAGE_PATH);
  if (!isFile(path)) return {};
  const file = readFileSync(path);
  const sha256 = createHash("sha256").update(file).digest("hex").toUpperCase();
  return {
    "import.meta.env.VITE_ANDROID_PACKAGE_BYTES": JSON.stringify(String(file.length)),
    "import.meta.env.VITE_ANDROID_PACKAGE_SHA256": JSON.stringify(sha256),
  };
}

/** Files that name the site's own address. */
function addressedFiles(siteUrl: string): Record<string, string> {
  const locations = INDEXED_PATHS.map((path) => `  <url><loc>${siteUrl}${path}</loc></url>\n`);
  return {
    "robots.txt": `User-agent: *
Allow: /
Allow: /api/local/seo-config.js
Disallow: /api/

Sitemap: ${siteUrl}sitemap.xml
`,
    "sitemap.xml": `<?xml version="1.0" encoding="UTF-8"?>
<urlset xmlns="http://www.sitemaps.org/schemas/sitemap/0.9">
${locations.join("")}</urlset>
`,
    "landing/android-download-qr.svg": renderSVG(`${siteUrl}${PACKAGE_PATH}`, {
      ecc: "M",
      border: 2,
      blackColor: "#16243a",
    }),
  };
}

async function renderLanding(config: ResolvedConfig, styles: readonly string[]): Promise<string> {
  const { module } = await runnerImport<typeof import("./landingPage")>(
    fileURLToPath(new URL("landingPage.tsx", import.meta.url)),
    {
      resolve: { alias: config.resolve.alias },
      define: Object.fromEntries(
        Object.entries(config.env).map(([name, value]) => [
          `import.meta.env.${name}`,
          JSON.stringify(value),
        ]),
      ),
    },
  );
  return module.landingPage({ siteUrl: siteUrlOf(config), styles });
}

const siteUrlOf = ({ env }: ResolvedConfig) => seoDefaults(env.VITE_PUBLIC_ORIGIN).canonical_url;

const pathOf = ({ url }: Connect.IncomingMessage) => (url ?? "").replace(/[?#].*/s, "").slice(1);

/** The host page under a package's name would be saved as one. */
function refuseMissingDownloads(server: ViteDevServer | PreviewServer, folder: string): void {
  server.middlewares.use((req, res, next) => {
    const path = pathOf(req);
    const isPage = /^download\/android\/?$/.test(path);
    if (!path.startsWith("download/") || isPage || isFile(join(folder, path))) return next();
    res.writeHead(404, { "Content-Type": "text/plain; charset=utf-8" });
    res.end("这里还没有可下载的文件。\nThere is nothing to download here yet.\n");
  });
}

/** Served files that are made of other sources: the site's address, the package, the landing page. */
export function publicFiles(): Plugin {
  let config: ResolvedConfig;
  return {
    name: "public-files",
    config: ({ root = process.cwd() }) => ({ define: packageSettings(join(root, "public")) }),
    configResolved(resolved) {
      config = resolved;
    },
    async generateBundle(_options, bundle) {
      const files = addressedFiles(siteUrlOf(config));
      const styles = Object.keys(bundle).filter((file) => file.endsWith(".css"));
      files["landing/index.html"] = await renderLanding(
        config,
        styles.map((file) => `/${file}`),
      );
      for (const [fileName, source] of Object.entries(files)) {
        this.emitFile({ type: "asset", fileName, source });
      }
    },
    configureServer(server) {
      refuseMissingDownloads(server, config.publicDir);
      const files = addressedFiles(siteUrlOf(config));
      server.middlewares.use((req, res, next) => {
        const path = pathOf(req);
        const answer = (type: string, body: string) =>
          res.writeHead(200, { "Content-Type": `${type}; charset=utf-8` }).end(body);
        if (/^landing\/(index\.html)?$/.test(path)) {
          renderLanding(config, ["/src/styles.css"]).then(
            (page) => answer("text/html", page),
            next,
          );
        } else if (Object.hasOwn(files, path)) {
          const type = { txt: "text/plain", xml: "text/xml", svg: "image/svg+xml" };
          answer(type[path.slice(-3) as keyof typeof type], files[path] ?? "");
        } else next();
      });
    },
    configurePreviewServer(server) {
      refuseMissingDownloads(server, join(config.root, config.build.outDir));
    },
  };
}
