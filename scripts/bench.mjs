// Builds the page, an empty page and the measurements, then runs them one after the other on a quiet machine.
import "./nodeVersion.mjs";
import { join } from "node:path";
import { pathToFileURL } from "node:url";
import { build } from "vite";

const root = join(import.meta.dirname, "..");
const output = join(root, ".cache", "bench");

await Promise.all([
  build({
    root,
    logLevel: "warn",
    build: { outDir: join(output, "page"), emptyOutDir: true },
  }),
  build({
    root: join(root, "scripts/bench/emptyPage"),
    configFile: false,
    base: "./",
    logLevel: "warn",
    build: { outDir: join(output, "emptyPage"), emptyOutDir: true },
  }),
  build({
    root,
    logLevel: "warn",
    publicDir: false,
    build: { ssr: "scripts/bench/run.ts", outDir: join(output, "run"), emptyOutDir: true, target: "node20" },
  }),
]);

const { run } = await import(pathToFileURL(join(output, "run", "run.js")).href);
await run(output, process.argv.slice(2));
