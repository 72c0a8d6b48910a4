/*
 * Checks the matrix functions, the vector functions and the zero test through tables of cases.
 * Most inputs are written as text and go through the parser and autoSimplify, and results are
 * compared in their text form. A change in how terms are ordered or numbers are printed can
 * therefore fail these tests, too.
 */
import { expect, test } from "vitest";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { toText } from "../text/linearText.ts";
import { parse } from "../text/parser.ts";
import { type Expr, exactNum, flt, listOf, matOf } from "../tree/expr.ts";
import { identityMatrix, matScale, trace } from "./algebra.ts";
import { determinant } from "./determinant.ts";
import { matRank, rref } from "./elimination.ts";
import { assembleBlocks, elementwise, indexValue, rangeRow } from "./indexing.ts";
import { inverse, leftDivide } from "./inverse.ts";
import { crossProduct, dotProduct, norm } from "./vectors.ts";
import { isIdenticallyZero } from "./zeroTest.ts";

/**
 * Simplifies at once, so operators between matrices in the text are already carried out, or
 * refused, while it is read.
 */
const read = (text: string): Expr => autoSimplify(parse(text));
/**
 * Makes every entry a decimal node, even whole numbers such as 0 and 1, so that the paths for
 * doubles are taken.
 */
const decimals = (...rows: number[][]): Expr => matOf(rows.map((row) => row.map(flt)));

test("matrix commands", () => {
  const det = (text: string) => determinant(read(text));
  // The cases are functions, so that they run in the loop and their source can name the one that
  // failed. Several aim at a certain path: the 20 by 20 matrix of halves is large enough for
  // elimination in doubles and gives 0.5 to the power of 20, while 1.6e-19 must be kept as a pivot
  // however small it is.
  const cases: [() => Expr, string][] = [
    [() => det("[1,2;3,4]"), "-2"],
    [() => det("[0,1,0;1,0,0;0,0,5]"), "-5"],
    [() => det("[1,2,3;4,5,6;7,8,9]"), "0"],
    [() => det("[a,b;c,d]"), "a*d-b*c"],
    [() => determinant(matScale(identityMatrix(20), flt(0.5))), "9.53674E-7"],
    [() => rref(read("[1/2,1/3,1;1/3,1/4,1;5/6,7/12,2]"), false), "[[1,7/10,12/5][0,1,12][0,0,0]]"],
    [() => det("[a,0,0;0,b,0;1,2,c]"), "a*b*c"],
    [() => rref(read("[2,4;1,3]")), "[[1,0][0,1]]"],
    [() => rref(read("[2,4;1,3]"), false), "[[1,2][0,1]]"],
    [() => rref(read("[1,2,3;2,4,6]")), "[[1,2,3][0,0,0]]"],
    [() => matRank(read("[x+1,x^2-1;1,x-1]")), "1"],
    [() => matRank(read("[sin(2x),2;sin(x)*cos(x),1]")), "1"],
    [() => inverse(read("[1,2;3,4]")), "[[-2,1][3/2,-1/2]]"],
    [() => inverse(read("[a,0;0,b]")), "[[1/a,0][0,1/b]]"],
    [() => inverse(decimals([1.6e-19, 0], [0, 1])), "[[6.25E18,0][0,1]]"],
    [() => matRank(decimals([0.1, 0.2], [0.3, 0.6])), "1"],
    [() => leftDivide(read("[1,1;1,-1]"), read("{2,0}")), "{1,1}"],
    [() => leftDivide(read("[1;1]"), read("[1;3]")), "[[2]]"],
    [() => matRank(read("[a,b,c,d;f,g,h,j;k,l,m,n;o,p,q,r]")), "4"],
    [() => trace(read("[1,2;3,x]")), "x+1"],
    [() => indexValue(read("[1,2,3;4,5,6]"), [[1]]), "4"],
    [() => indexValue(read("[1,2,3;4,5,6]"), [null, [2, 0]]), "[[3,1][6,4]]"],
    [() => elementwise("^", read("[1,2]"), read("{3,2}")), "[[1,4]]"],
    [() => assembleBlocks(read("[[1,2;3,4],[5;6];{7},8,9]")), "[[1,2,5][3,4,6][{7},8,9]]"],
    [() => rangeRow(exactNum(1), exactNum(1, 2), exactNum(3)), "[[1,3/2,2,5/2,3]]"],
    [() => rangeRow(exactNum(3), exactNum(1), exactNum(1)), "{}"],
    [() => crossProduct(read("{1,0,0}"), read("{0,1,0}")), "{0,0,1}"],
    [() => dotProduct(read("{1,x}"), read("[3;4]")), "4*x+3"],
    [() => norm(read("{3,4}")), "5"],
  ];
  for (const [run, text] of cases) expect(toText(run()), String(run)).toBe(text);
});

test("what dies out among the doubles isn't zero", () => {
  // The false cases are near zero or equal to it on part of the line only. atan(e^(x^2)) differs
  // from π/2 by about e^-49 at x = 7, which doubles can't show. abs(x)-x is 0 from 0 upward but 2
  // at -1, and the last one is 0 near the origin but -π at x = 1.
  const cases: [string, boolean][] = [
    ["asinh(1/sinh(x^3+x^2))", false],
    ["atan(e^(-1000*x^2))", false],
    ["atan(e^(x^2))-pi/2", false],
    ["sinh(2x)-2*sinh(x)*cosh(x)", true],
    ["√(x-3)*√(x-2)-√((x-3)*(x-2))", true],
    ["asin(x)+acos(x)-π/2", true],
    ["abs(x)-x", false],
    ["asin(2x*√(1-x^2))-2*asin(x)", false],
  ];
  for (const [text, isZero] of cases) expect(isIdenticallyZero(read(text)), text).toBe(isZero);
});

test("matrices that don't fit are refused", () => {
  // Each call must stay wrapped in a function, or it would throw before `expect` could catch it.
  // The two leftDivide cases hold the same contradiction, 1 = 2, but only the square one is
  // reported as singular. The last range would have 20000 items, above the limit of 10000.
  const cases: [() => Expr, string][] = [
    [() => determinant(read("[1,2]")), "Dimension error"],
    [() => inverse(read("[1,2;2,4]")), "Singular matrix"],
    [() => inverse(read("[x,x^2;1,x]")), "Singular matrix"],
    [() => leftDivide(read("[1,1;1,1]"), read("[1;2]")), "Singular matrix"],
    [() => leftDivide(read("[1,1,0;1,1,0]"), read("[1;2]")), "No solution found"],
    [() => read("[1,2]*[1,2]"), "Dimension error"],
    [() => read("[1,2;3,4]^(1/2)"), "Argument error"],
    [() => indexValue(listOf([exactNum(1)]), [[3]]), "Invalid index"],
    [() => rangeRow(exactNum(1), exactNum(0), exactNum(3)), "Argument error"],
    [() => rangeRow(exactNum(1), exactNum(1), exactNum(20000)), "Too complex"],
  ];
  // A string given to toThrow need only be part of the message.
  for (const [run, message] of cases) expect(run, String(run)).toThrow(message);
});
