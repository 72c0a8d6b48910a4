import { randomBytes } from "node:crypto";
import { join } from "node:path";
import { build, type Plugin, type Rolldown } from "vite";
import { precachedFiles } from "./precache.ts";

const workerSource = join(import.meta.dirname, "../../src/ui/pwa/worker/main.ts");

/** The service worker is one plain script of its own, so it gets a build of its own. */
async function bundleWorker(id: string, files: readonly string[]): Promise<string> {
  const result = (await build({
    configFile: false,
    publicDir: false,
    logLevel: "warn",
    define: { __VARNOLT_BUILD__: JSON.stringify({ id, files }) },
    build: { write: false, rolldownOptions: { input: workerSource, output: { format: "iife" } } },
  })) as Rolldown.RolldownOutput;
  return result.output[0].code;
}

/** Writes the service worker `sw.js` with the build's id and the list of files to keep, and the id into the page. */
export function offline(): Plugin {
  const id = randomBytes(5).toString("hex");
  return {
    name: "varnolt:offline",
    enforce: "post",
    apply: (_config, { command, isSsrBuild }) => command === "build" && !isSsrBuild,
    transformIndexHtml: () => [{ tag: "meta", attrs: { name: "version", content: id } }],
    async generateBundle(_options, bundle) {
      const source = await bundleWorker(id, precachedFiles(bundle));
      this.emitFile({ type: "asset", fileName: "sw.js", source });
    },
  };
}
