// The notebook's advanced engine needs two Python packages that no npm package brings. They are fetched once into
// the project's cache. Without them everything else works, and the notebook says that the engine isn't included.
import { execFile, spawnSync } from "node:child_process";
import { createHash } from "node:crypto";
import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from "node:fs";
import { join } from "node:path";

const root = join(import.meta.dirname, "..", "..");
const cache = join(root, ".cache", "python");
const failureNote = join(cache, "not-available.txt");
const timeLimit = 60_000;
const retryAfter = 24 * 60 * 60 * 1000;

/** @type {{runtime: {version: string}, packages: {name: string, version: string, sha256: string}[]}} */
const { runtime, packages } = JSON.parse(readFileSync(join(root, "src", "advanced", "runtime.json"), "utf8"));
const names = packages.map(({ name, version }) => `${name}-${version}-py3-none-any.whl`);
const compiled = join(cache, `compiled-${runtime.version}`);

/** @returns {string[] | undefined} the packages' archives in a folder, if all are there */
function archivesIn(/** @type {string} */ folder) {
  const paths = names.map((name) => join(folder, name));
  return paths.every((path) => existsSync(path)) ? paths : undefined;
}

/** The packages' archives, if they could be fetched; those with bytecode once a build has made them. */
export const pythonPackages = () => archivesIn(compiled) ?? archivesIn(cache);

const runPip = (/** @type {string} */ python, /** @type {string[]} */ words) =>
  spawnSync(python, ["-m", "pip", ...words], { stdio: "ignore", timeout: timeLimit }).status === 0;

/**
 * @param {string} folder
 * @param {string[]} pythons those with pip
 * @returns {string | undefined} why it didn't work
 */
function download(folder, pythons) {
  const wanted = packages.map(({ name, version }) => `${name}==${version}`);
  const options =
    "--no-deps --only-binary :all: --retries 0 --timeout 10 --disable-pip-version-check --quiet";
  const words = ["download", ...options.split(" "), "--dest", folder, ...wanted];
  const hasWorked = pythons.some((python) => runPip(python, words));
  if (!hasWorked || !archivesIn(folder)) return "Python's pip could not download them";
  const isSound = packages.every(({ sha256 }, place) => {
    const bytes = readFileSync(join(folder, names[place] ?? ""));
    return createHash("sha256").update(bytes).digest("hex") === sha256;
  });
  return isSound ? undefined : "what was downloaded has another checksum";
}

/** Fetches the packages, unless they are there or a try has failed within the last day. */
export function fetchPythonPackages() {
  if (archivesIn(cache)) return;
  const lastFailure = statSync(failureNote, { throwIfNoEntry: false })?.mtimeMs ?? 0;
  if (Date.now() - lastFailure < retryAfter) return;
  const pythons = ["python3", "python"].filter((python) => runPip(python, ["--version"]));
  if (pythons.length === 0) {
    // Without a note of it: whoever installs Python now has the engine at the next start.
    console.log(
      "The notebook's advanced engine isn't included: Python's pip is missing. Everything else works.",
    );
    return;
  }
  const folder = join(cache, `download-${process.pid}`);
  mkdirSync(folder, { recursive: true });
  console.log("Fetching the Python packages of the notebook's advanced engine …");
  const problem = download(folder, pythons);
  if (problem) {
    const message = `The notebook's advanced engine isn't included: ${problem}.`;
    writeFileSync(
      failureNote,
      `${message}\nThe next try is made after a day, or once this file is deleted.\n`,
    );
    console.log(`${message} Everything else works.`);
  } else {
    for (const name of names) renameSync(join(folder, name), join(cache, name));
    rmSync(failureNote, { force: true });
  }
  rmSync(folder, { recursive: true, force: true });
}

/** Adds bytecode to the packages, in a process of its own since it takes some 20 seconds, once. */
export async function compilePythonPackages() {
  const archives = archivesIn(cache);
  if (!archives || archivesIn(compiled)) return;
  const script = join(import.meta.dirname, "compilePackages.mjs");
  // Without bytecode the engine only starts more slowly.
  await new Promise((done) => {
    execFile(process.execPath, [script, compiled, ...archives], { timeout: 5 * timeLimit }, done);
  });
}
