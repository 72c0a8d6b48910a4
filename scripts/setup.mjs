// Makes a clone ready to run. It stands inside the npm scripts, since npm skips pre-scripts on request.
import "./nodeVersion.mjs";
import { spawnSync } from "node:child_process";
import { readFileSync } from "node:fs";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { findBrowser } from "./browser.mjs";
import { fetchPythonPackages } from "./python/packages.mjs";

const root = join(import.meta.dirname, "..");

function readJson(/** @type {string} */ path) {
  try {
    return JSON.parse(readFileSync(join(root, path), "utf8"));
  } catch {
    return undefined;
  }
}

/** Whether a package is missing or has another version than the lock file's. */
function isOutdated() {
  /** @type {Record<string, {version?: string, optional?: boolean, link?: boolean}>} */
  const locked = readJson("package-lock.json")?.packages ?? {};
  return Object.keys(locked).some((path) => {
    const entry = locked[path];
    if (path === "" || !entry || entry.link) return false;
    const installed = readJson(`${path}/package.json`);
    // Packages for other operating systems are in the lock file, but never installed here.
    if (!installed && entry.optional) return false;
    return installed?.version !== entry.version;
  });
}

export function installPackages() {
  installNodePackages();
  fetchPythonPackages();
}

function installNodePackages() {
  if (!isOutdated()) return;
  console.log("Installing packages …");
  const npm = process.env.npm_execpath;
  const words = ["ci", "--include=dev", "--no-audit", "--no-fund"];
  const result = spawnSync(npm ? process.execPath : "npm", npm ? [npm, ...words] : words, {
    cwd: root,
    stdio: "inherit",
    shell: !npm && process.platform === "win32",
  });
  if (result.status !== 0) throw new Error("The packages could not be installed.");
}

if (import.meta.url === pathToFileURL(process.argv[1] ?? "").href) {
  try {
    installPackages();
    if (process.argv.includes("--browser")) console.log(`Browser: ${await findBrowser()}`);
  } catch (error) {
    console.error(error instanceof Error ? error.message : error);
    process.exitCode = 1;
  }
}
