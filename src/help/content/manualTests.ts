import { expect, test } from "vitest";
import type { ModelFamily } from "../../packs/pack.ts";
import { getModelInfo } from "../../packs/registry.ts";
import { exampleToMethod } from "../manualText.ts";
import type { Manual } from "../records.ts";
import { type Lesson, orderFaults } from "./guideFaults.ts";
import { manualFaults } from "./manualFaults.ts";
import { manuals, nameOf } from "./modules.ts";

/** The manuals whose examples are also played one after the other, as by a person who follows them. */
const followed: readonly string[] = ["hp12c", "casio991"];

/** One counts the person's own programs too, the other leaves no room for the next ones. */
const alone: readonly (string | undefined)[] = ["Count the lines", "The hundredth line"];

function lessonsOf({ model, chapters }: Manual): Lesson[] {
  return chapters
    .flatMap(({ sections }) => sections)
    .map(({ id, blocks }) => ({
      id,
      methods: blocks
        .flatMap((block) => ("example" in block ? [exampleToMethod(model, block.example)] : []))
        .filter(({ label }) => !alone.includes(label)),
    }));
}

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
    if (!followed.includes(model)) continue;
    test(`manual/${model} comes out on one calculator`, async () => {
      expect(await orderFaults(lessonsOf(await load()))).toEqual([]);
    });
  }
}
