/*
 * Tests that the guides, manuals, key references, translations and model registry agree with each
 * other. The modules come as tables from path to loader, and nameOf turns a path into a model or
 * course name. Each check gathers what doesn't fit into a list and compares it with an empty one,
 * so a failure prints every misfit at once.
 */
import { expect, test } from "vitest";
import { modelRegistry } from "../../packs/registry.ts";
import { repeated } from "./ids.ts";
import { manualTargets } from "./manualFaults.ts";
import { modelRefFaults } from "./modelRefFaults.ts";
import { guides, loadAll, manuals, nameOf, references, translations } from "./modules.ts";

/*
 * What the pieces of the help centre say about each other and about the keypads. Everything that can be played is
 * played in the other tests of this folder.
 */

for (const [path, load] of Object.entries(references)) {
  test(`models/${nameOf(path)} describes every key`, async () => {
    expect(modelRefFaults(nameOf(path), await load())).toEqual([]);
  });
}

test("every link leads to a guide or into its own manual", async () => {
  const courses = await loadAll(guides);
  const guideIds = courses.flat().map(({ id }) => id);
  const known = new Set(guideIds);
  // Checked on the list, since the set has already dropped the duplicates.
  expect(repeated(guideIds)).toEqual([]);

  // Candidates only: all related ids go in, and from manuals the links that don't stay inside. The
  // filter at the end keeps those that name no guide.
  const lost = courses.flat().flatMap(({ id, related }) => related.map((target) => ({ from: id, target })));
  for (const manual of await loadAll(manuals)) {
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
  const ids = (await loadAll(guides)).flat().map(({ id }) => id);
  for (const [path, load] of Object.entries(translations)) {
    const table = await load();
    // An entry with an empty title or summary counts as missing, so its guide shows up in the
    // comparison.
    const named = Object.entries(table).filter(([, { t, s }]) => t !== "" && s !== "");
    expect(named.map(([id]) => id).sort(), nameOf(path)).toEqual([...ids].sort());
  }
});

test("the models that the help centre knows are those of the registry", () => {
  const known = modelRegistry.map(({ id }) => id);
  // One direction only: a registry model without a manual or reference passes.
  const named = [...Object.keys(manuals), ...Object.keys(references)].map(nameOf);
  expect(named.filter((model) => !known.includes(model))).toEqual([]);
});
