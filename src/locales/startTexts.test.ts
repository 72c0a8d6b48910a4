import { expect, test } from "vitest";
import { importedPath, readSources } from "../../tests/checks/sources.ts";
import { english } from "./en.ts";
import { startTexts } from "./startTexts.ts";

const calculatorPage = "src/ui/app/";
/** Explanations come with an engine that is larger than all texts, and the settings and the library wait for all texts. */
const laterParts = /^src\/ui\/app\/(steps\/|sync\/|sheets\/LibraryPanel)/;

// Packs and key names don't count: a key is called by its label until its name is there.

/** The start script and the calculator page with its sheets. */
function startSources() {
  const sources = new Map(readSources("src").map((file) => [file.path, file]));
  const paths = new Set(["src/ui/main.tsx", `${calculatorPage}App.tsx`]);
  for (const path of paths)
    for (const { from, kind } of sources.get(path)?.imports ?? []) {
      const target = importedPath(path, from);
      if (!target || kind === "type" || laterParts.test(target)) continue;
      if (kind === "value" || target.startsWith(calculatorPage)) paths.add(target);
    }
  return [...paths].flatMap((path) => sources.get(path) ?? []);
}

test("the calculator page never shows a key in place of a text that is still on its way", () => {
  const laterKeys = Object.keys(english).filter((key) => !(key in startTexts));
  const isLater = (name: string, isWhole: boolean) =>
    laterKeys.some((key) => (isWhole ? key === name : key.startsWith(name)));
  const shown = startSources()
    .filter(({ path }) => !/^src\/(locales|packs)\/|keyNames/.test(path))
    .flatMap(({ path, text }) =>
      // A whole key, or the beginning that a key is built from.
      Array.from(text.matchAll(/["`]([a-z]\w*\.[\w.-]*)(["`]|\$\{)/g))
        .filter(([, name = "", end]) => isLater(name, end !== "${"))
        .map(([, name]) => `${path}: ${name}`),
    );
  expect(shown, "these texts belong into src/locales/english/shell.ts").toEqual([]);
});
