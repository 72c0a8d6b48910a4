/*
 * Finds the path of a Chromium or Chrome program, and installs one if need be. The search goes
 * from CHROME_PATH over the folders of PATH to a path noted in the cache by an earlier install.
 * Only when all three give nothing does it try apt, then Playwright's download, and note the
 * result for later runs.
 */
import { spawnSync } from "node:child_process";
import { existsSync, mkdirSync, readFileSync, statSync, writeFileSync } from "node:fs";
import { delimiter, join } from "node:path";

const root = join(import.meta.dirname, "..");
const rememberedFile = join(root, ".cache", "browser");
const programs = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable", "chrome"];

function isFile(/** @type {string} */ path) {
  return statSync(path, { throwIfNoEntry: false })?.isFile() ?? false;
}

/**
 * The order of folders counts before the order of names: a chrome in the first folder wins over a
 * chromium in the second.
 */
function browserOnPath() {
  const names = process.platform === "win32" ? programs.map((name) => `${name}.exe`) : programs;
  return (process.env.PATH ?? "")
    .split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
    .find(isFile);
}

/**
 * The noted path is checked again, since the browser may have been removed meanwhile.
 */
function rememberedBrowser() {
  const path = existsSync(rememberedFile) ? readFileSync(rememberedFile, "utf8") : "";
  return isFile(path) ? path : undefined;
}

/** The browser for tests and measurements, as far as one is installed. */
export function installedBrowser() {
  const chosen = process.env.CHROME_PATH;
  // A wrong CHROME_PATH ends in an error instead of a silent switch to another browser.
  if (chosen && !isFile(chosen)) throw new Error(`CHROME_PATH names no file: ${chosen}`);
  return chosen || browserOnPath() || rememberedBrowser();
}

function run(/** @type {string} */ program, /** @type {string[]} */ words) {
  const env = { ...process.env, DEBIAN_FRONTEND: "noninteractive" };
  return spawnSync(program, words, { cwd: root, env, stdio: ["ignore", "inherit", "inherit"] }).status === 0;
}

function installDebianPackage() {
  // Windows has no getuid, so the optional call gives undefined there and apt is skipped.
  if (process.getuid?.() !== 0 || !existsSync("/usr/bin/apt-get")) return undefined;
  console.log("Installing Debian's chromium …");
  // Old package lists name files that the mirror no longer has, but lists that can't be renewed may still do.
  run("apt-get", ["-qq", "update"]);
  run("apt-get", ["-qq", "install", "--yes", "--no-install-recommends", "chromium"]);
  // PATH decides whether the install worked, not apt's exit status; undefined leads on to the
  // download.
  return browserOnPath();
}

async function downloadBrowser() {
  console.log("Downloading a browser for the tests …");
  run(process.execPath, [join(root, "node_modules/@playwright/test/cli.js"), "install", "chromium"]);
  // Imported only here, so that this module also loads before the packages are installed.
  const { chromium } = await import("@playwright/test");
  const path = chromium.executablePath();
  return isFile(path) ? path : undefined;
}

/** Finds a browser or installs one. Needs the installed packages. */
export async function findBrowser() {
  const installed = installedBrowser();
  if (installed) return installed;
  const path = installDebianPackage() ?? (await downloadBrowser());
  if (!path)
    throw new Error("No browser found. Install Chromium or Chrome, or set CHROME_PATH to its program.");
  mkdirSync(join(root, ".cache"), { recursive: true });
  writeFileSync(rememberedFile, path);
  return path;
}
