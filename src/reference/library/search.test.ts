/*
 * Fixes what a search finds, using the real texts of the library. Strict matching is tested by its
 * complete list of results, the ranked search only by its first one, since further results may
 * follow. Changed names, notes or tags can therefore break these tests.
 */
import { expect, test } from "vitest";
import { setLanguage } from "../../ui/services/texts.ts";
import { libraryItems } from "./findItem.ts";
import { LABS } from "./labs.ts";
import { matchesEntry, matchesItem, searchLibrary } from "./search.ts";
import { SHAPES } from "./shapes.ts";

const withVolume = SHAPES.filter(({ formulas }) => formulas.some(({ id }) => id === "volume"));

test.each([
  [" HERON ", ["triangle"]],
  ["rule log", ["log-product", "log-quotient", "log-power"]],
  ["volume", withVolume.map(({ id }) => id)],
  ["volume of a cylinder", ["cylinder", "oblique-cylinder", "capsule"]],
  ["quadratic equation", ["quadratic"]],
  ["", libraryItems.map(({ id }) => id)],
  ["$&", []],
  ["?!", []],
])("a search for '%s'", (query, ids) => {
  // The order counts too: ids are expected as the library lists them, shapes before cards. An
  // empty query lists everything, while one of mere signs finds nothing.
  expect(libraryItems.filter((item) => matchesItem(item, query)).map(({ id }) => id)).toEqual(ids);
});

test.each([
  ["gradient", "slope"],
  ["trapezium", "trapezoid"],
  ["sine rule", "triangle-solver"],
  ["distance between two points", "distance"],
  ["speed of light", "lab-units"],
  ["unit converter", "lab-units"],
  ["arithmetic sequence", "arithmetic-series"],
  ["exponent rules", "exp-product"],
  ["finding the area of a circle", "circle"],
  ["converting units", "lab-units"],
  ["pounds", "lab-units"],
  ["inches to cm", "lab-units"],
  ["change pounds to kg", "lab-units"],
  ["moles", "chemistry"],
  ["second degree", "unit-circle"],
  ["how do I find the volume of a sphere", "sphere"],
  ["rombus", "rhombus"],
])("who calls it '%s' finds the %s", (query, id) => {
  // A set keeps the order of insertion, so this is the top result.
  expect([...searchLibrary(query)][0]).toBe(id);
});

test("labs are found by their search words", () => {
  expect(LABS.filter((lab) => matchesEntry(lab, "precalculus exam")).map(({ id }) => id)).toEqual([
    "ref-sheets",
  ]);
});

test("languages without blanks have little words too", async () => {
  // The language is shared state, hence the return to English at the end. Polling repeats the
  // search until the Chinese texts answer it.
  setLanguage("zh");
  await expect.poll(() => SHAPES.find((shape) => matchesItem(shape, "圆的面积"))?.id).toBe("circle");
  setLanguage("en");
});
