/*
 * Joins the backend from app.ts to Vite's development and preview servers, or sets up a proxy when
 * `BACKEND_URL` is given. Without a proxy, `answer` passes matching HTTP requests to `serve`,
 * which converts them to a Fetch `Request` and writes the backend's `Response` back, while
 * `connect` hands over upgrade requests. These paths and the printed account list share one
 * `backend` promise, made at first need and dropped when a file in this folder changes.
 */
import type { IncomingMessage, ServerResponse } from "node:http";
import { type Duplex, Readable } from "node:stream";
import { pipeline } from "node:stream/promises";
import type { ReadableStream } from "node:stream/web";
import { fileURLToPath } from "node:url";
import {
  type Connect,
  type Plugin,
  type PreviewServer,
  type ProxyOptions,
  runnerImport,
  type ViteDevServer,
} from "vite";
import type { Backend } from "./app";

const folder = fileURLToPath(new URL(".", import.meta.url));

/** Loaded by a running server only, so that builds and unit tests do without it. */
const loadBackend = async (): Promise<Backend> => {
  const { module } = await runnerImport<typeof import("./app")>(`${folder}app.ts`);
  return module.createBackend();
};

/**
 * Serves /api and /__dev from memory in the development and preview servers, or passes /api on to
 * the server at `BACKEND_URL`.
 */
export function embeddedBackend(): Plugin {
  const target = process.env.BACKEND_URL;
  if (target) {
    // A key that starts with `^` is read by Vite as a regular expression. `ws` makes the proxy
    // carry WebSocket upgrades too.
    const proxy: Record<string, ProxyOptions> = {
      "^/api/": { target, changeOrigin: true, ws: true, cookieDomainRewrite: "" },
    };
    return {
      name: "embedded-backend",
      config: () => ({ server: { proxy }, preview: { proxy } }),
    };
  }

  // Holds the promise rather than the finished backend, so requests that arrive during loading
  // wait for the same one instead of starting another.
  let backend: Promise<Backend> | undefined;
  const answer: Connect.NextHandleFunction = (req, res, next) => {
    // The slash after the name is required: `/api/x` is answered here, while `/api` and `/apix` go
    // on to Vite.
    if (!/^\/(api|__dev)\//.test(req.url ?? "")) return next();
    backend ??= loadBackend();
    void serve(backend, req, res, next);
  };
  const connect = (req: IncomingMessage, connection: Duplex, head: Buffer) => {
    // Vite has a live connection of its own.
    if (!req.url?.startsWith("/api/")) return;
    backend ??= loadBackend();
    backend.then(
      (loaded) => loaded.connect(req, connection, head),
      () => connection.destroy(),
    );
  };
  const mount = (server: ViteDevServer | PreviewServer) => {
    server.middlewares.use(answer);
    server.httpServer?.on("upgrade", connect);
    // The original is bound before it is replaced; calling `server.printUrls` inside the new
    // function would call itself without end.
    const printUrls = server.printUrls.bind(server);
    server.printUrls = () => {
      printUrls();
      backend ??= loadBackend();
      backend.then(
        ({ accounts }) => server.config.logger.info(`\nSample accounts\n${accounts}\n`),
        (error: unknown) => server.config.logger.error(String(error)),
      );
    };
  };
  return {
    name: "embedded-backend",
    config: (_config, { command, isPreview }) => {
      // What is built for others must not ask this backend for the card processor's library.
      if (command === "serve" && !isPreview) {
        // `??=` leaves a URL that the environment already sets.
        process.env.VITE_CARD_SCRIPT_URL ??= "/api/billing/dev-card/script.js";
      }
    },
    configureServer: (server) => {
      mount(server);
      server.watcher.on("change", (file) => {
        // The next use loads a new backend. Requests already in `serve` keep the promise they were
        // given.
        if (file.startsWith(folder)) backend = undefined;
      });
    },
    configurePreviewServer: mount,
  };
}

async function serve(
  backend: Promise<Backend>,
  req: IncomingMessage,
  res: ServerResponse,
  next: Connect.NextFunction,
): Promise<void> {
  try {
    const request = await toRequest(req);
    const response = await (await backend).fetch(request);
    res.statusCode = response.status;
    for (const [name, value] of response.headers) {
      if (name !== "set-cookie") res.setHeader(name, value);
    }
    // Each cookie needs its own header, and `setHeader` replaces an earlier value of the same
    // name, so the loop above skips cookies and they are set here as one array.
    const cookies = response.headers.getSetCookie();
    if (cookies.length > 0) res.setHeader("Set-Cookie", cookies);
    if (response.body) await pipeline(Readable.fromWeb(response.body as ReadableStream), res);
    else res.end();
  } catch (error) {
    // After the headers it can only be a browser that has gone away.
    if (!res.headersSent && !res.destroyed) next(error);
  }
}

async function toRequest(req: IncomingMessage): Promise<Request> {
  const headers = new Headers();
  for (const [name, value] of Object.entries(req.headers)) {
    // Names that start with a colon are HTTP/2 pseudo-headers, which `Headers` rejects with an
    // error.
    if (value !== undefined && !name.startsWith(":")) headers.set(name, String(value));
  }
  const method = req.method ?? "GET";
  const chunks: Buffer[] = [];
  for await (const chunk of req) chunks.push(chunk as Buffer);
  // The `Request` constructor throws if a GET or HEAD has a body, even an empty one.
  const body = method === "GET" || method === "HEAD" ? undefined : Buffer.concat(chunks);
  // Node gives only the path and query in `req.url`, so the host header supplies the base that
  // `URL` needs.
  return new Request(new URL(req.url ?? "/", `http://${req.headers.host}`), {
    method,
    headers,
    body,
  });
}
