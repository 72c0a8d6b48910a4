// Writes every language's tables anew, with the keys of the English ones: node scripts/texts.mjs
// A new text stands there in English until someone translates it; the language tests name each such text.
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { runnerImport } from "vite";

const root = join(import.meta.dirname, "..");
const tables = [
  { english: "src/locales/en.ts", folder: "src/locales" },
  { english: "src/reference/strings/english/index.ts", folder: "src/reference/strings" },
];

for (const { english, folder } of tables) {
  /** @type {{module: {english: Record<string, string>}}} */
  const { module } = await runnerImport(join(root, english), { root, logLevel: "warn" });
  for (const file of readdirSync(join(root, folder)).filter((name) => name.endsWith(".json"))) {
    const path = join(root, folder, file);
    const old = JSON.parse(readFileSync(path, "utf8"));
    const texts = Object.entries(module.english).map(([key, text]) => [key, old[key] ?? text]);
    writeFileSync(path, `${JSON.stringify(Object.fromEntries(texts), null, 2)}\n`);
  }
}
