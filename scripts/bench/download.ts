import { readFileSync } from "node:fs";
import { join } from "node:path";
import { gzipSync } from "node:zlib";
import type { Manifest } from "vite";
import { printTable, verdict } from "./report.ts";

/** Kilobytes. */
const AIM = 230;

/** Modules that load on demand, yet before the first key can be pressed. */
const onDemandAtStart = ["src/ui/app/App.tsx", "src/machines/ti84/index.ts"];

/** The files that the calculator needs before its first key can be pressed; fonts and pictures are left out. */
function neededFiles(manifest: Manifest): Set<string> {
  const needed = new Set(["index.html"]);
  const follow = (name: string): void => {
    const chunk = manifest[name];
    if (!chunk) throw new Error(`The build has no chunk ${name}.`);
    if (needed.has(chunk.file)) return;
    for (const file of [chunk.file, ...(chunk.css ?? [])]) needed.add(file);
    for (const imported of chunk.imports ?? []) follow(imported);
  };
  for (const name of ["index.html", ...onDemandAtStart]) follow(name);
  return needed;
}

export function measureDownload(page: string): void {
  const manifest: Manifest = JSON.parse(readFileSync(join(page, ".vite/manifest.json"), "utf8"));
  const sizes = [...neededFiles(manifest)]
    .map((file) => ({ file, size: gzipSync(readFileSync(join(page, file))).length }))
    .sort((a, b) => b.size - a.size);
  const total = sizes.reduce((sum, { size }) => sum + size, 0);
  const inKilobytes = (size: number) => (size / 1000).toFixed(1);
  printTable("Download before the first key, without fonts and pictures", [
    ["", "gzipped KB"],
    ["together", inKilobytes(total), verdict(total < AIM * 1000, `under ${AIM} KB`)],
    ...sizes.map(({ file, size }) => [file, inKilobytes(size)]),
  ]);
}
