import { readdirSync, readFileSync } from "node:fs";
import { dirname, join } from "node:path/posix";

export interface SourceImport {
  /** What the source names: a relative path or a package. */
  readonly from: string;
  readonly kind: "value" | "type" | "onDemand";
}

export interface SourceFile {
  /** From the project's root, with "/" between folders. */
  readonly path: string;
  readonly text: string;
  readonly imports: readonly SourceImport[];
}

const names = String.raw`(?:[\w$*{},\s]|//.*|/\*[\s\S]*?\*/)+?`;
// The formatter puts every import and re-export at the start of a line and its path in double quotes.
const fixedImport = new RegExp(
  String.raw`^(?:import|export)\s+(?:(type)\s+(?!from\b))?(?:${names}\bfrom\s+)?"([^"\n]+)"`,
  "gm",
);
const importOnDemand = /\bimport\(\s*(?:\/\*[\s\S]*?\*\/\s*)?["'`]([^"'`\n]+)["'`]/g;

export function scanImports(text: string): SourceImport[] {
  return [
    ...Array.from(
      text.matchAll(fixedImport),
      ([, type, from = ""]) => ({ from, kind: type ? "type" : "value" }) as const,
    ),
    ...Array.from(text.matchAll(importOnDemand), ([, from = ""]) => ({ from, kind: "onDemand" }) as const),
  ];
}

/** Every TypeScript file below the folder, but for unit tests and measurements, which may import anything. */
export function readSources(folder: string): SourceFile[] {
  return readdirSync(folder, { recursive: true, encoding: "utf8" })
    .map((name) => join(folder, name.replaceAll("\\", "/")))
    .filter((path) => /\.tsx?$/.test(path) && !/\.(?:test|bench|d)\.tsx?$/.test(path))
    .sort()
    .map((path) => {
      const text = readFileSync(path, "utf8");
      return { path, text, imports: scanImports(text) };
    });
}

/** The imported file's path from the project's root; nothing for a package. */
export function importedPath(importer: string, from: string): string | undefined {
  return from.startsWith(".") ? join(dirname(importer), from.replace(/\?.*$/, "")) : undefined;
}
