import { spawn } from "node:child_process";
import { join } from "node:path";

const root = join(import.meta.dirname, "..");
/** @type {Set<import("node:child_process").ChildProcess>} */
const running = new Set();

/** A tool's own children (browsers, servers) would outlive it if only the tool were ended. */
function endGroup(/** @type {import("node:child_process").ChildProcess} */ child) {
  if (child.pid === undefined) return;
  try {
    if (process.platform === "win32") child.kill();
    else process.kill(-child.pid, "SIGKILL");
  } catch {
    // Nothing of the group is left.
  }
}

for (const signal of /** @type {const} */ (["SIGINT", "SIGTERM", "SIGHUP"])) {
  process.on(signal, () => {
    for (const child of running) endGroup(child);
    process.exit(1);
  });
}

/**
 * Runs a tool of node_modules and collects what it prints.
 * @param {string} tool the tool's script below node_modules
 * @param {string[]} words
 * @param {Record<string, string>} [env]
 * @returns {Promise<{ok: boolean, output: string}>}
 */
export function runTool(tool, words, env = {}) {
  return new Promise((resolve) => {
    const child = spawn(process.execPath, [join(root, "node_modules", tool), ...words], {
      cwd: root,
      env: { ...process.env, ...env },
      stdio: ["ignore", "pipe", "pipe"],
      detached: process.platform !== "win32",
    });
    running.add(child);
    let output = "";
    const collect = (/** @type {Buffer} */ part) => {
      output += part;
    };
    child.stdout.on("data", collect);
    child.stderr.on("data", collect);
    // A leftover child would hold the pipes open, so the group ends as soon as the tool itself has.
    child.on("exit", () => endGroup(child));
    child.on("error", (error) => resolve({ ok: false, output: String(error) }));
    child.on("close", (code) => {
      running.delete(child);
      resolve({ ok: code === 0, output });
    });
  });
}
