import { readFileSync } from "node:fs";
import { join } from "node:path";
import { gzipSync } from "node:zlib";

/**
 * The files that a built page needs before the first key can be pressed, the largest first, with their gzipped bytes;
 * fonts and pictures are left out. The start page names them all.
 * @param {string} page the folder of the build
 */
export function startFiles(page) {
  const html = readFileSync(join(page, "index.html"), "utf8");
  const named = html.matchAll(/(?:src|href)="\.\/([^"]+\.(?:js|css))"/g);
  return ["index.html", ...Array.from(named, ([, file = ""]) => file)]
    .map((file) => ({ file, size: gzipSync(readFileSync(join(page, file))).length }))
    .sort((a, b) => b.size - a.size);
}
