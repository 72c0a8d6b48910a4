// Writes every language's tables anew, with the keys of the English ones: node scripts/texts.mjs
// A new text stands there in English until someone translates it; the language tests name each such text.
// An English text that now means something else loses its old translations by its key:
// node scripts/texts.mjs settings.stackView
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { runnerImport } from "vite";

const root = join(import.meta.dirname, "..");
const outdated = new Set(process.argv.slice(2));
/** @type {Set<string>} */
const known = new Set();

/** @param {string} path */
const load = async (path) => (await runnerImport(join(root, path), { root, logLevel: "warn" })).module;

/**
 * Every JSON table of the folder gets what English has, in the same order.
 * @param {string} folder
 * @param {Record<string, unknown>} english
 */
function fillTables(folder, english) {
  for (const key of Object.keys(english)) known.add(key);
  for (const file of readdirSync(join(root, folder)).filter((name) => name.endsWith(".json"))) {
    const path = join(root, folder, file);
    const old = JSON.parse(readFileSync(path, "utf8"));
    const texts = Object.entries(english).map(([key, text]) => [
      key,
      outdated.has(key) ? text : (old[key] ?? text),
    ]);
    writeFileSync(path, `${JSON.stringify(Object.fromEntries(texts), null, 2)}\n`);
  }
}

fillTables("src/locales", (await load("src/locales/en.ts")).english);
fillTables("src/reference/strings", (await load("src/reference/strings/english/index.ts")).english);

const courses = readdirSync(join(root, "src/help/guides"), { withFileTypes: true });
const guides = await Promise.all(
  courses.filter((entry) => entry.isDirectory()).map(({ name }) => load(`src/help/guides/${name}/index.ts`)),
);
fillTables(
  "src/help/content/i18n",
  Object.fromEntries(
    guides.flatMap(({ default: course }) =>
      course.map((/** @type {{id: string, title: string, summary: string, tags: string[]}} */ guide) => [
        guide.id,
        { t: guide.title, s: guide.summary, w: guide.tags.join(", ") },
      ]),
    ),
  ),
);

const unknown = [...outdated].filter((key) => !known.has(key));
if (unknown.length > 0) {
  console.error(`No text has this key: ${unknown.join(", ")}`);
  process.exitCode = 1;
}
