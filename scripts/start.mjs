// Builds the page and serves it as people will use it, also offline.
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { serveFolder } from "./staticServer.mjs";
import { runTool } from "./tasks.mjs";

// A browser keeps a person's work by address, so the port stays the same as long as it is free.
const usualPort = 5173;

// A folder of its own: tests or another start may be building at the same time.
const folder = mkdtempSync(join(tmpdir(), "varnolt-"));
process.on("exit", () => rmSync(folder, { recursive: true, force: true }));

/** @returns {ReturnType<typeof serveFolder>} */
function serveFrom(/** @type {number} */ port) {
  return serveFolder(folder, port).catch((error) => {
    if (error.code !== "EADDRINUSE") throw error;
    if (process.env.PORT) throw new Error(`Port ${port} is in use. Choose another one with PORT.`);
    return serveFrom(port + 1);
  });
}

function fail(/** @type {unknown} */ error) {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
}

const port = Number(process.env.PORT || usualPort);
if (!Number.isInteger(port) || port < 0 || port > 65535)
  fail(`PORT is a whole number up to 65535, not "${process.env.PORT}".`);
// Nobody waits for a build to learn that the port is taken.
await serveFrom(port).then(({ close }) => close(), fail);

console.log("Building the page …");
const { ok, output } = await runTool("vite/bin/vite.js", [
  "build",
  "--logLevel=warn",
  `--outDir=${folder}`,
  "--emptyOutDir",
  // Otherwise Vite refuses to build beside another build of the project.
  "--bypass-lock",
]);
if (!ok) fail(output.trim());

await serveFrom(port).then(({ address }) => console.log(address), fail);
