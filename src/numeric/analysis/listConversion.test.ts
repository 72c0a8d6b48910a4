/*
 * Checks both directions of the list conversion, including what happens to items that have no
 * counterpart on the other side.
 */
import { expect, test } from "vitest";
import { DecNum } from "../decimal.ts";
import { makeComplex, realValue } from "../values.ts";
import { listToNumbers, numbersToList } from "./index.ts";

test("lists travel as doubles and come back with 15 digits", () => {
  const complex = makeComplex(new DecNum(1), new DecNum(2));
  expect(listToNumbers([realValue("0.25"), complex])).toEqual([0.25, Number.NaN]);
  expect(listToNumbers()).toEqual([]);
  // 0.1 + 0.2 is 0.30000000000000004 as a double and 0.3 at 15 digits; NaN is dropped, leaving two
  // items.
  const items = numbersToList([0.1 + 0.2, Number.NaN, 1e-7]);
  expect(items.map((item) => item.k === "real" && item.v.toString())).toEqual(["0.3", "0.0000001"]);
});
