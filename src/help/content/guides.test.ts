/*
 * Plays the guides of each course by themselves, then those of all courses in search order on one
 * calculator per model, where leftovers of one guide can spoil another.
 */
import { expect, test } from "vitest";
import { modelRegistry } from "../../packs/registry.ts";
import { orderGuides } from "../search/guides.ts";
import { courseFaults, orderFaults } from "./guideFaults.ts";
import { guides, loadAll, nameOf } from "./modules.ts";

// One course alone: npx vitest run src/help/content -t guides/algebra
for (const [path, load] of Object.entries(guides)) {
  test(`guides/${nameOf(path)} does what it says`, async () => {
    expect(await courseFaults(nameOf(path), await load())).toEqual([]);
  });
}

for (const { id } of modelRegistry) {
  test(`all courses come out one after the other on one ${id}`, async () => {
    // The id limits the run to one model, so a failure names the calculator.
    expect(await orderFaults(orderGuides(await loadAll(guides)), id)).toEqual([]);
  });
}
