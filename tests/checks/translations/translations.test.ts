/*
 * Registers up to three running tests for each entry of languageRules and skips those whose table
 * doesn't exist. The globs supply loaders by path, tableOf picks the one for a language, and the
 * table itself is loaded only inside its test. Guides are first brought into the flat shape of the
 * other tables, so that tableFaults can judge all of them.
 */
import { expect, test } from "vitest";
import type { Guide, GuideTranslationTable } from "../../../src/help/records.ts";
import { english } from "../../../src/locales/en.ts";
import { english as labs } from "../../../src/reference/strings/english/index.ts";
import { citedLabelFaults, searchWordFaults, tableFaults } from "./faults.ts";
import { languageRules } from "./rules.ts";

/*
 * Every language against English: interface, labs and the guides' titles and search words.
 * One language alone: npx vitest run tests/checks/translations -t "^de "
 */

type Table = Readonly<Record<string, string>>;

/**
 * Without `eager`, Vite gives an object from path to a function that imports the file, so a run
 * limited to one language doesn't load the other tables.
 */
const interfaceTables = import.meta.glob<Table>("../../../src/locales/*.json", { import: "default" });
const labTables = import.meta.glob<Table>("../../../src/reference/strings/strings.*.json", {
  import: "default",
});
const guideTables = import.meta.glob<GuideTranslationTable>("../../../src/help/content/i18n/*.json", {
  import: "default",
});
const guides = import.meta.glob<readonly Guide[]>("../../../src/help/guides/*/index.ts", {
  import: "default",
});

/**
 * Flattens each guide into two texts, so a guide `x` yields the keys "x title" and "x summary".
 * Search words stay out, because searchWordFaults compares them by looser rules.
 */
const titles = (table: GuideTranslationTable): Table =>
  Object.fromEntries(
    Object.entries(table).flatMap(([id, { t, s }]) => [
      [`${id} title`, t],
      [`${id} summary`, s],
    ]),
  );

async function englishGuides(): Promise<GuideTranslationTable> {
  const all = (await Promise.all(Object.values(guides).map((load) => load()))).flat();
  // Joined with the same ", " at which searchWordFaults splits, so search words copied from
  // English come out equal and are noticed.
  return Object.fromEntries(
    all.map(({ id, title, summary, tags }) => [id, { t: title, s: summary, w: tags.join(", ") }]),
  );
}

/** The page finds a guide by its id, so their order is free. */
const inOrderOf = (first: Table, table: Table): Table =>
  Object.fromEntries(
    [...Object.keys(first).filter((key) => key in table), ...Object.keys(table)].map((key) => [
      key,
      table[key] ?? "",
    ]),
  );

/**
 * The slash that callers put before the name makes it match whole: "/es.json" can't hit a longer
 * file name with that ending. Gives undefined if there is no such file.
 */
const tableOf = <Content>(tables: Readonly<Record<string, () => Promise<Content>>>, end: string) =>
  Object.entries(tables).find(([path]) => path.endsWith(end))?.[1];

for (const [code, rules] of Object.entries(languageRules)) {
  const ownInterface = tableOf(interfaceTables, `/${code}.json`);
  const ownLabs = tableOf(labTables, `/strings.${code}.json`);
  const ownGuides = tableOf(guideTables, `/${code}.json`);
  test.runIf(ownInterface)(`${code} interface`, async () => {
    const table = (await ownInterface?.()) ?? {};
    // Comparing the whole list with an empty one shows all faults of a table in one failure.
    expect([...tableFaults(english, table, rules), ...citedLabelFaults(table)]).toEqual([]);
  });
  test.runIf(ownLabs)(`${code} labs`, async () => {
    const table = (await ownLabs?.()) ?? {};
    expect([...tableFaults(labs, table, rules), ...citedLabelFaults(table)]).toEqual([]);
  });
  test.runIf(ownGuides)(`${code} guides`, async () => {
    const first = await englishGuides();
    const table = (await ownGuides?.()) ?? {};
    // Puts the titles into English order first, or tableFaults would report a displaced key. Keys
    // unknown to English move to the end and are still reported.
    const ownTitles = inOrderOf(titles(first), titles(table));
    expect([...tableFaults(titles(first), ownTitles, rules), ...searchWordFaults(first, table)]).toEqual([]);
  });
}
