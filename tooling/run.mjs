/** The project's commands: each sets up what it needs, then runs its steps. */
import { spawn, spawnSync } from "node:child_process";
import { existsSync, statSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { ensureChromium } from "./chromium.mjs";

const root = fileURLToPath(new URL("..", import.meta.url));
process.chdir(root);

function installPackages() {
  const installed = "node_modules/.package-lock.json";
  const isCurrent =
    existsSync(installed) && statSync(installed).mtimeMs >= statSync("package-lock.json").mtimeMs;
  if (isCurrent) return;
  console.log("Installing packages …");
  const { status } = spawnSync("npm", ["ci", "--no-audit", "--no-fund"], {
    stdio: ["ignore", "ignore", "inherit"],
    shell: process.platform === "win32",
  });
  if (status !== 0) process.exit(status ?? 1);
}

const bin = (name) => `node_modules/.bin/${name}${process.platform === "win32" ? ".cmd" : ""}`;

/** Runs a tool and yields its exit code. Side by side, tools print only when they end. */
function run(label, tool, args, { quiet = false, env = {} } = {}) {
  return new Promise((resolve) => {
    const started = Date.now();
    const child = spawn(bin(tool), args, {
      stdio: ["ignore", quiet ? "pipe" : "inherit", quiet ? "pipe" : "inherit"],
      env: { ...process.env, ...env },
      shell: process.platform === "win32",
    });
    const output = [];
    child.stdout?.on("data", (chunk) => output.push(chunk));
    child.stderr?.on("data", (chunk) => output.push(chunk));
    child.on("error", (error) => output.push(Buffer.from(String(error))));
    child.on("close", (code) => {
      const seconds = ((Date.now() - started) / 1000).toFixed(1);
      console.log(`${code === 0 ? "ok  " : "FAIL"} ${label} (${seconds} s)`);
      if (code !== 0) process.stdout.write(Buffer.concat(output));
      resolve(code ?? 1);
    });
  });
}

const stopOnFailure = (codes) => {
  if (codes.some((code) => code !== 0)) process.exit(1);
};

async function check() {
  const quiet = { quiet: true };
  stopOnFailure(
    await Promise.all([
      run("types", "tsc", ["-p", "."], quiet),
      run("lint", "oxlint", ["--deny-warnings"], quiet),
      run("format", "oxfmt", ["--check"], quiet),
      run("unused code", "knip", [], quiet),
    ]),
  );
}

const commands = {
  async start() {
    process.exit(await run("server", "vite", process.argv.slice(3)));
  },
  check,
  async test() {
    const browser = { env: { CHROMIUM_PATH: ensureChromium() } };
    await check();
    stopOnFailure([await run("unit tests", "vitest", ["run"])]);
    stopOnFailure([await run("production build", "vite", ["build"], { quiet: true })]);
    stopOnFailure([await run("browser tests", "playwright", ["test"], browser)]);
  },
  async bench() {
    process.env.CHROMIUM_PATH = ensureChromium();
    const { bench } = await import("./bench/bench.mjs");
    await bench();
  },
};

installPackages();
await commands[process.argv[2]]();
