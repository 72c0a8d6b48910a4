/*
 * Checks the import structure of `src` from its text, without loading the files. The sources are
 * read once when the module loads, and their relative imports become links from file to file; the
 * rules about folders, pages and models filter these links and expect an empty list, so a failure
 * names the imports at fault. Package imports make no link, so the rule about packages goes back
 * to the sources. Two tests follow value imports further: one gathers what the start loads, the
 * other searches for circles.
 */
import { dirname } from "node:path/posix";
import { expect, test } from "vitest";
import { importedPath, readSources, type SourceFile, type SourceImport, scanImports } from "./sources.ts";

/**
 * A folder in this list is open to `ui` and every page, and it falls under the package rule. Its
 * own imports still need an entry in `allowedFolders`.
 */
const engines = ["base", "numeric", "cas", "packs", "machines", "locales"];
const pages = ["grapher", "notebook", "advanced", "teaching", "reference", "help"];

/** What the files of each folder of `src` may import besides their own folder. */
const allowedFolders: Readonly<Record<string, readonly string[]>> = {
  base: [],
  numeric: ["base"],
  cas: ["base", "numeric"],
  packs: ["base"],
  machines: ["base", "numeric", "cas", "packs"],
  locales: [],
  ui: [...engines, "keypad"],
  keypad: ["base", "packs", "ui"],
  ...Object.fromEntries(pages.map((page) => [page, [...engines, "ui", ...pages]])),
  help: [...engines, "ui", "keypad", ...pages],
};

/** The packages that engines may use. All others belong to the interface. */
const enginePackages: Readonly<Record<string, readonly string[]>> = { numeric: ["decimal.js"] };

/** The only file outside the calculator page that may open it. */
const start = "src/ui/main.tsx";

/**
 * Folders with mathematics that is recursive by nature: sums, products, powers, integrals and limits that need
 * each other. Their function declarations may call in a circle.
 */
const recursiveFolders: readonly string[] = ["src/cas"];

const sources = readSources("src");

interface Link {
  readonly file: SourceFile;
  readonly target: string;
  readonly kind: SourceImport["kind"];
}

const links: Link[] = sources.flatMap((file) =>
  file.imports.flatMap(({ from, kind }) => {
    const target = importedPath(file.path, from);
    return target ? [{ file, target, kind }] : [];
  }),
);

const folderOf = (path: string): string => path.split("/")[1] ?? "";
const isCalculatorPage = (path: string): boolean => path.startsWith("src/ui/app/");
const show = ({ file, target }: Link): string => `${file.path} imports ${target}`;

test("the scanner finds every kind of import", () => {
  const text = `import "./a.css";
import type { B } from "./b.ts";
import C, { type D } from "./c.ts";
import {
  e, // the "natural" one
  f,
} from "./e.ts";
export * from "./g.ts";
export type { H } from "./h.ts";
export const from = "./no.ts";
const later = () => import("./i.ts");
`;
  expect(scanImports(text).map(({ from, kind }) => `${from} ${kind}`)).toEqual([
    "./a.css value",
    "./b.ts type",
    "./c.ts value",
    "./e.ts value",
    "./g.ts value",
    "./h.ts type",
    "./i.ts onDemand",
  ]);
});

test("folders import only what lies below them", () => {
  const wrong = links.filter(({ file, target }) => {
    const [from, to] = [folderOf(file.path), folderOf(target)];
    if (from === to) return false;
    const mayOpenPages = isCalculatorPage(file.path) || file.path === start;
    // A folder without an entry gives undefined, which counts as not allowed, so a new folder
    // can't import another until it is listed.
    return !allowedFolders[from]?.includes(to) && !(mayOpenPages && pages.includes(to));
  });
  expect(wrong.map(show)).toEqual([]);
});

test("pages are imported through their index.ts or on demand", () => {
  const wrong = links.filter(({ file, target, kind }) => {
    const page = folderOf(target);
    if (!pages.includes(page) || folderOf(file.path) === page) return false;
    const fromPage = pages.includes(folderOf(file.path));
    // From another page the way must go through the index, even on demand. From elsewhere, say
    // `src/ui`, an inner file of a page passes if it is loaded on demand.
    return !/^src\/\w+\/index\.tsx?$/.test(target) && (fromPage || kind !== "onDemand");
  });
  expect(wrong.map(show)).toEqual([]);
});

test("nothing but the start imports the calculator page", () => {
  const wrong = links.filter(
    ({ file, target }) => isCalculatorPage(target) && !isCalculatorPage(file.path) && file.path !== start,
  );
  expect(wrong.map(show)).toEqual([]);
});

test("engines use no package of the interface", () => {
  const wrong = sources
    .filter(({ path }) => engines.includes(folderOf(path)))
    .flatMap(({ path, imports }) =>
      imports
        .filter(({ from }) => !from.startsWith(".") && !enginePackages[folderOf(path)]?.includes(from))
        .map(({ from }) => `${path} imports ${from}`),
    );
  expect(wrong).toEqual([]);
});

test("a model is imported by no other model and by shared pieces only on demand", () => {
  // A folder counts as a model if its `index.ts` has both words, `create` and `pack`. The slash at
  // the end keeps a folder `a` from claiming the files of `ab`.
  const models = sources
    .filter(
      ({ path, text }) =>
        /^src\/machines\/\w+\/index\.ts$/.test(path) && /\bcreate\b/.test(text) && /\bpack\b/.test(text),
    )
    .map(({ path }) => `${dirname(path)}/`);
  const modelOf = (path: string) => models.find((folder) => path.startsWith(folder));
  const wrong = links.filter(({ file, target, kind }) => {
    const [from, to] = [modelOf(file.path), modelOf(target)];
    // Between two models every kind of import is wrong. A file of `machines` outside the models
    // has no `from` and may import a model on demand.
    return (
      folderOf(file.path) === "machines" &&
      to !== undefined &&
      from !== to &&
      (from !== undefined || kind !== "onDemand")
    );
  });
  expect(wrong.map(show)).toEqual([]);
});

test("the first key waits for no texts but its own", () => {
  const firstPage = new Set([start, "src/ui/app/App.tsx"]);
  // A set's loop also visits what is added during it, and each path once, so this follows imports
  // of imports and ends even in a circle. Types and imports on demand don't load with the start.
  for (const path of firstPage)
    for (const { file, target, kind } of links)
      if (file.path === path && kind === "value") firstPage.add(target);
  expect([...firstPage]).not.toContain("src/ui/services/texts.ts");
});

/** Groups of files that all reach each other through value imports. */
function findTangles(): string[][] {
  const next = new Map(
    sources.map(({ path, imports }) => [
      path,
      imports.filter(({ kind }) => kind === "value").map(({ from }) => importedPath(path, from) ?? ""),
    ]),
  );
  const groups: string[][] = [];
  const order = new Map<string, number>();
  const open: string[] = [];
  // Tarjan's walk: a file that reaches nothing opened before it closes a group.
  const walk = (path: string): number => {
    const number = order.size;
    order.set(path, number);
    open.push(path);
    let lowest = number;
    for (const target of next.get(path) ?? []) {
      // A file already put in a group is no longer in `open`. Its number must not count, or a file
      // that merely imports a finished group would never close its own.
      const seen = order.get(target);
      if (seen === undefined) lowest = Math.min(lowest, walk(target));
      else if (open.includes(target)) lowest = Math.min(lowest, seen);
    }
    // With a, b, c open as 0, 1, 2 and c importing b, c returns 1 and stays open. For b the lowest
    // is its own number 1, so b and c leave together and a stays.
    if (lowest === number) groups.push(open.splice(open.indexOf(path)));
    return lowest;
  };
  for (const path of next.keys()) if (!order.has(path)) walk(path);
  return groups.filter((group) => group.length > 1);
}

test("no imports go in a circle", () => {
  // A circle is let through only if all its files lie in the same recursive folder; one that
  // leaves `src/cas` is reported.
  const wrong = findTangles()
    .filter(
      (group) => !recursiveFolders.some((folder) => group.every((path) => path.startsWith(`${folder}/`))),
    )
    .map((group) =>
      links
        .filter(
          ({ file, target, kind }) => kind === "value" && group.includes(file.path) && group.includes(target),
        )
        .map(show),
    );
  expect(wrong).toEqual([]);
});
