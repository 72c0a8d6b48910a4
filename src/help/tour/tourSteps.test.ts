/*
 * Guards the tour's selectors: none may be empty for the model id "preview", and the answer key
 * must be right for each registered model outside the hp family.
 */
import { expect, test } from "vitest";
import { modelRegistry } from "../../packs/registry.ts";
import { tourSteps } from "./tourSteps.ts";

test("every step of a preview's tour has a target", () => {
  const targets = (["ti", "casio", "hp"] as const).flatMap((family) => tourSteps(family, "preview"));
  // A selector made from no key ids joins to an empty string.
  expect(targets.filter(({ target }) => target === "")).toEqual([]);
});

test("the tour frames the key that gives the answer, on every model that works sums out", () => {
  const answerKeys = modelRegistry
    .filter(({ family }) => family !== "hp")
    .map(({ id, family }) => {
      // Steps are classicEnter for ti and naturalEq for casio.
      const step = tourSteps(family, id).find((candidate) => /(classicEnter|naturalEq)/.test(candidate.id));
      return `${id} ${step?.target.match(/data-key="(\w+)"/)?.[1]}`;
    });
  expect(answerKeys).toEqual([
    "ti84 enter",
    "ti30 enter",
    "casio991 eq",
    "ba2 eq",
    "nspire enter",
    "casiocg exe",
  ]);
});
