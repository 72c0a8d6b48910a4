/*
 * Checks baseEval and baseFormat together: a line is evaluated in a base and its result written in
 * that same base. Errors are compared by their kind, so one table holds both results and failures.
 */
import { expect, test } from "vitest";
import { isCalcError } from "../../../numeric/index.ts";
import { baseEval, baseFormat, type NumberBase } from "./baseNumbers.ts";

/**
 * Ans is 6 in every row: in HEX, A+Ans is 10 + 6 = 16, written 00000010, and AAns is the product
 * 60, written 0000003C.
 */
function answer(source: string, base: NumberBase): string {
  try {
    return baseFormat(baseEval(source, base, 6), base);
  } catch (error) {
    // No row expects "thrown", so any exception other than a calculator error fails its test.
    return isCalcError(error) ? error.kind : "thrown";
  }
}

test.each<[base: NumberBase, source: string, result: string]>([
  ["HEX", "FFFFFFFF+1", "00000000"],
  ["HEX", "Not(0)", "FFFFFFFF"],
  ["HEX", "A+Ans", "00000010"],
  ["HEX", "AAns", "0000003C"],
  ["HEX", "100000000", "DOMAIN"],
  ["HEX", "0xFF+0x10", "0000010F"],
  ["HEX", "10xF", "SYNTAX"],
  ["DEC", "0x10", "SYNTAX"],
  ["DEC", "2147483647+1", "DOMAIN"],
  ["DEC", "‾2147483648", "DOMAIN"],
  ["DEC", "#h80000000", "-2147483648"],
  ["DEC", "Neg(#h80000000)", "DOMAIN"],
  ["DEC", "65536*65536-1", "DOMAIN"],
  ["DEC", "0*‾1", "0"],
  ["DEC", "7/2", "3"],
  ["DEC", "‾7/2", "-3"],
  ["DEC", "1/0", "DOMAIN"],
  ["DEC", "5 and 3 or 8", "9"],
  ["DEC", "12 xnor 10", "-7"],
  ["DEC", "2(3+4", "14"],
  ["DEC", "(3+4)2 xor 1", "15"],
  ["DEC", "2)", "SYNTAX"],
  ["DEC", "(2 3) 4 5 +", "SYNTAX"],
  ["DEC", "", "SYNTAX"],
  ["DEC", "#h", "SYNTAX"],
  ["BIN", "12", "SYNTAX"],
  ["BIN", "#d12", "00000000000000000000000000001100"],
  ["OCT", "Neg(1)", "37777777777"],
])("%s: %s gives %s", (base, source, result) => {
  expect(answer(source, base)).toBe(result);
});

// The parser calls itself for each parenthesis, so this depth must end in a calculator error and
// not in a stack overflow.
test("a line nested deeper than any calculator can follow is an error", () => {
  expect(answer(`${"(".repeat(50_000)}1`, "DEC")).toBe("INVALID");
});
