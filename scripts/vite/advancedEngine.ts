import { copyFileSync, createReadStream, mkdirSync, writeFileSync } from "node:fs";
import { basename, extname, join } from "node:path";
import type { Plugin } from "vite";
import versions from "../../src/advanced/runtime.json" with { type: "json" };
import { ADV_WHEELS, RUNTIME_FILES, RUNTIME_FOLDER } from "../../src/advanced/runtime.ts";
import { compilePythonPackages, pythonPackages } from "../python/packages.mjs";

const installed = join(import.meta.dirname, "../../node_modules/pyodide");

const contentTypes: Readonly<Record<string, string>> = {
  ".mjs": "text/javascript",
  ".json": "application/json",
  ".wasm": "application/wasm",
};

/** Where the files of the runtime's folder come from; none without the Python packages. */
function findFiles(): ReadonlyMap<string, string> {
  const packages = new Map(pythonPackages()?.map((path) => [basename(path), path]));
  if (packages.size === 0) return packages;
  return new Map(RUNTIME_FILES.map((name) => [name, packages.get(name) ?? join(installed, name)]));
}

/** Tells whoever finds the folder what lies in it, and under which licences. */
function manifest(): string {
  const { runtime, packages } = versions;
  const wheels = packages.map(({ licence }, place) => ({ file: ADV_WHEELS[place], licence }));
  return `${JSON.stringify({ runtime, wheels }, null, 2)}\n`;
}

/** Serves the notebook's advanced engine and copies it beside the built page. */
export function advancedEngine(): Plugin {
  let compiling: Promise<void> | undefined;
  return {
    name: "varnolt:advanced-engine",
    apply: (_config, { isSsrBuild }) => !isSsrBuild,
    configResolved({ command }) {
      // Started early, so that it runs beside the bundling.
      if (command === "build") compiling = compilePythonPackages();
    },
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const [path = ""] = (request.url ?? "").split("?");
        if (!path.startsWith(`/${RUNTIME_FOLDER}`)) return next();
        const name = basename(path);
        const file = findFiles().get(name);
        // The development server would answer with the start page.
        if (!file) return response.writeHead(404).end();
        response.setHeader("content-type", contentTypes[extname(name)] ?? "application/octet-stream");
        createReadStream(file).pipe(response);
      });
    },
    async writeBundle({ dir = "" }) {
      await compiling;
      const files = findFiles();
      if (files.size === 0) {
        this.warn("The notebook's advanced engine isn't included: its Python packages are missing.");
        return;
      }
      const target = join(dir, RUNTIME_FOLDER);
      mkdirSync(target, { recursive: true });
      for (const [name, path] of files) copyFileSync(path, join(target, name));
      writeFileSync(join(target, "varnolt-advanced.json"), manifest());
    },
  };
}
