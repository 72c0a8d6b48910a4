/*
 * Guards the id references that the type checker can't verify, since ids are plain strings:
 * prefixes, start keys and section entries of each pack must match its rows.
 */
import { expect, test } from "vitest";
import { packModelIds, packsByModel } from "./allPacks.ts";
import { modelKeyInfo } from "./modelKeyInfo.ts";

test("what a pack says about its keys names keys that it has", () => {
  const unknown = packModelIds.flatMap((model) => {
    const pack = packsByModel[model];
    const { prefixes = {}, start = [] } = modelKeyInfo[model] ?? expect.fail(`${model} has no keyInfo`);
    const { assign = {}, numpad = [] } = pack?.sections ?? {};
    // Drops the size suffix, so `enter:w2` is looked up as `enter`.
    const cells = numpad.flatMap((row) => row.split(" ")).map((cell) => cell.replace(/:.*/, ""));
    const named = [...Object.keys(prefixes), ...start, ...Object.values(assign).flat(), ...cells];
    const known = new Set(["_", ...(pack?.rows.flat().map(({ id }) => id) ?? [])]);
    return named.filter((id) => !known.has(id)).map((id) => `${model}: ${id}`);
  });
  // Comparing the whole list makes a failure show every unknown id with its model.
  expect(unknown).toEqual([]);
});
