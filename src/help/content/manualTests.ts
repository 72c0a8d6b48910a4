import { expect, test } from "vitest";
import type { ModelFamily } from "../../packs/pack.ts";
import { getModelInfo } from "../../packs/registry.ts";
import { manualFaults } from "./manualFaults.ts";
import { manuals, nameOf } from "./modules.ts";

/**
 * Plays the manuals of one family; a test file for each lets them run side by side.
 * One manual alone: npx vitest run src/help/content -t manual/ba2
 * One chapter, while it is being written: CHAPTER=memory npx vitest run src/help/content -t manual/ba2
 */
export function testManuals(family: ModelFamily): void {
  for (const [path, load] of Object.entries(manuals)) {
    const model = nameOf(path);
    if (getModelInfo(model)?.family !== family) continue;
    test(`manual/${model} does what it says`, async () => {
      expect(await manualFaults(model, await load(), process.env.CHAPTER)).toEqual([]);
    });
  }
}
