/*
 * Sends results through toSavedValue, JSON text and fromSavedValue and expects equal values back,
 * then tries records that can't be read.
 */
import { expect, test } from "vitest";
import {
  type CalcValue,
  DecNum,
  listValue,
  matrixValue,
  realValue,
  stringValue,
} from "../../numeric/index.ts";
import { fromSavedValue, toSavedValue } from "./savedValue.ts";

/**
 * Its digits have no end, so a text that lost some of them would give an unequal number.
 */
const third = new DecNum(1).div(3);

test.each<[string, CalcValue]>([
  ["a real number with all its digits and its hint", realValue(third, "frac")],
  ["a complex number", { k: "cplx", re: third, im: new DecNum("-1e-90"), hint: "polar" }],
  ["a list, each item with its own hint", listValue([realValue(third, "dms"), realValue(2)])],
  ["a matrix", matrixValue([[third, new DecNum(0)]])],
  ["a text", stringValue("3x")],
  ["no value to show", { k: "done" }],
])("a saved state keeps %s", (_, value) => {
  expect(fromSavedValue(JSON.parse(JSON.stringify(toSavedValue(value))))).toEqual(value);
});

// An unknown kind gives a value with nothing to show, whereas a known kind with an unreadable
// number throws.
test("a record that no calculator wrote never becomes a number", () => {
  expect(toSavedValue(null)).toBeNull();
  expect(fromSavedValue(null)).toBeNull();
  expect(fromSavedValue({ k: "x", v: "1" })).toEqual({ k: "done" });
  for (const text of ["one", "NaN", "Infinity", "1e999999"]) {
    expect(() => fromSavedValue({ k: "r", v: text }), text).toThrow();
  }
});
