import { expect, test } from "vitest";
import { modelRegistry } from "../../packs/registry.ts";
import type { Guide, GuideTranslationTable, Manual, ModelRef } from "../records.ts";
import { courseFaults, manualFaults, manualTargets, modelRefFaults } from "./faults.ts";

/*
 * Everything that the help centre says is tried here: each method and example on a new calculator of its model.
 * One file alone: npx vitest run src/help/content -t guides/algebra
 * One chapter alone, while it is being written: CHAPTER=memory npx vitest run src/help/content -t manual/ba2
 */

type Modules<Content> = Readonly<Record<string, () => Promise<Content>>>;

const guides: Modules<readonly Guide[]> = import.meta.glob<readonly Guide[]>("../guides/*.ts", {
  import: "default",
});
const manuals: Modules<Manual> = import.meta.glob<Manual>("../manual/*/index.ts", { import: "default" });
const references: Modules<ModelRef> = import.meta.glob<ModelRef>("../models/*.ts", { import: "default" });
const translations: Modules<GuideTranslationTable> = import.meta.glob<GuideTranslationTable>(
  "./i18n/*.json",
  { import: "default" },
);

/** "../manual/ba2/index.ts" → "ba2". */
const nameOf = (path: string): string => path.replace(/(\/index)?\.\w+$/, "").replace(/^.*\//, "");

const all = <Content>(modules: Modules<Content>): Promise<Content[]> =>
  Promise.all(Object.values(modules).map((load) => load()));

for (const [path, load] of Object.entries(guides)) {
  test(`guides/${nameOf(path)} does what it says`, async () => {
    expect(await courseFaults(nameOf(path), await load())).toEqual([]);
  });
}

for (const [path, load] of Object.entries(manuals)) {
  test(`manual/${nameOf(path)} does what it says`, async () => {
    expect(await manualFaults(nameOf(path), await load(), process.env.CHAPTER)).toEqual([]);
  });
}

for (const [path, load] of Object.entries(references)) {
  test(`models/${nameOf(path)} describes every key`, async () => {
    expect(modelRefFaults(nameOf(path), await load())).toEqual([]);
  });
}

test("every link leads to a guide or into its own manual", async () => {
  const courses = await all(guides);
  const guideIds = courses.flat().map(({ id }) => id);
  const known = new Set(guideIds);
  expect(guideIds.filter((id, index) => guideIds.indexOf(id) < index)).toEqual([]);

  const lost = courses.flat().flatMap(({ id, related }) => related.map((target) => ({ from: id, target })));
  for (const manual of await all(manuals)) {
    const targets = manualTargets(manual);
    for (const section of manual.chapters.flatMap(({ sections }) => sections)) {
      const links = section.blocks.flatMap((block) => ("see" in block ? block.see : []));
      const outside = links.filter((target) => !targets.has(target));
      lost.push(...outside.map((target) => ({ from: `${manual.model} ${section.id}`, target })));
    }
  }
  expect(
    lost.filter(({ target }) => !known.has(target)).map(({ from, target }) => `${from} → ${target}`),
  ).toEqual([]);
});

test("every translation names the guides that there are, and all of them", async () => {
  const ids = (await all(guides)).flat().map(({ id }) => id);
  for (const [path, load] of Object.entries(translations)) {
    const table = await load();
    const named = Object.entries(table).filter(([, { t, s }]) => t !== "" && s !== "");
    expect(named.map(([id]) => id).sort(), nameOf(path)).toEqual([...ids].sort());
  }
});

test("the models that the help centre knows are those of the registry", () => {
  const known = modelRegistry.map(({ id }) => id);
  const named = [...Object.keys(manuals), ...Object.keys(references)].map(nameOf);
  expect(named.filter((model) => !known.includes(model))).toEqual([]);
});
