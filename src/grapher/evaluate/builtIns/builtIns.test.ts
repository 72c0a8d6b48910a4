/*
 * Holds the evaluator's function tables and the words of the language to one set of names, so that
 * neither side gains a name the other lacks; `product` is added on the language's side.
 */
import { expect, test } from "vitest";
import { GRAPH_BUILTINS } from "../../language/index.ts";
import { gatheringFunctions, listFunctions, pairFunctions } from "./index.ts";
import { realFunctions } from "./realFunctions.ts";
import { inRadians } from "./trigonometry.ts";

test("the language has a word for each function, and a function for each word", () => {
  const tables = [inRadians, realFunctions, pairFunctions, gatheringFunctions, listFunctions];
  // People write it prod([2,3]).
  expect(new Set(tables.flatMap(Object.keys))).toEqual(new Set([...GRAPH_BUILTINS, "product"]));
});
