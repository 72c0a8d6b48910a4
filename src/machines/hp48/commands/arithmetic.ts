/*
 * Gives the five arithmetic signs their meaning for any two stack objects. arithOp strips the tags
 * and tries the kinds in a fixed order: lists, strings, symbolic objects, binary integers, complex
 * arrays, and last plain numbers and real arrays. That order decides mixed pairs, so a string
 * added to a name is joined as text and does not become a sum. Signs other than + send list items
 * back through arithOp, which makes nested and mixed lists work.
 */
import { add, divide, type Expr, mul, powOf, subtract } from "../../../cas/index.ts";
import {
  type Value42,
  v42Add,
  v42Div,
  v42MatMul,
  v42Matrix,
  v42Mul,
  v42Pow,
  v42Sub,
} from "../../value42/index.ts";
import { rplRaise } from "../objects/errors.ts";
import {
  binaryInteger,
  type RealArray,
  type RplObject,
  realArray,
  rplList,
  rplString,
  untag,
} from "../objects/objects.ts";
import { objectText } from "../objects/text.ts";
import type { RplRuntime } from "../runtime/runtime.ts";
import { objectToExpr } from "../symbolic/convert.ts";
import { counted } from "../symbolic/truth.ts";
import { simplifiedWaiting } from "../symbolic/waiting.ts";
import { isSymbolic, valueContext } from "./arguments.ts";
import { type Command, type CommandFamily, command } from "./command.ts";
import { type ArithmeticSign, complexArrayArith } from "./complexArrays.ts";

/**
 * With a word size of 8 this is 2^8 − 1 = 255. It is worked out at each call, so a changed word
 * size takes effect at once.
 */
export const wordMask = (rpl: RplRuntime): bigint => (1n << BigInt(rpl.modes.ws)) - 1n;

/** A whole number as the bits of a word: −1 has all of them. */
export function toWord(rpl: RplRuntime, object: RplObject): bigint {
  if (object.t === "b") return object.v;
  if (object.t !== "r") return rplRaise("Bad Argument Type");
  // The fraction is dropped before the mask folds the number into the word: with 8 bits, −2.7
  // becomes 254 and 256 becomes 0.
  return BigInt(object.v.trunc().toFixed()) & wordMask(rpl);
}

const symbolicRules: Readonly<Record<ArithmeticSign, (a: Expr, b: Expr) => Expr>> = {
  "+": add,
  "-": subtract,
  "*": mul,
  "/": divide,
  "^": (x, y) => simplifiedWaiting(powOf(x, y)),
};

function binaryArith(sign: ArithmeticSign, a: bigint, b: bigint): bigint {
  switch (sign) {
    case "+":
      return a + b;
    case "-":
      // This may be negative or, as with sums and products, too large for a word. The mask in
      // arithOp wraps it: with 8 bits, 3 − 5 gives 254.
      return a - b;
    case "*":
      return a * b;
    case "/":
      // Zero has to be caught here, since dividing a bigint by zero throws an error of the
      // language instead of an RPL one. The quotient is whole: 7 / 2 gives 3.
      return b === 0n ? rplRaise("Infinite Result") : a / b;
    default:
      return rplRaise("Bad Argument Type");
  }
}

export type NumericObject = Exclude<Value42, { t: "s" | "m" }> | RealArray;

export const isNumeric = (object: RplObject): object is NumericObject =>
  object.t === "r" || object.t === "c" || object.t === "m";

/** The same entries as a vector. */
const toVector = (value: Value42): RplObject =>
  value.t === "m" ? realArray(1, value.d.length, value.d, true) : value;
/**
 * A vector is stored as one row. Products and divisions with a matrix need it upright, as c rows
 * of one entry.
 */
const toColumn = (vector: RealArray): RealArray => v42Matrix(vector.c, 1, vector.d);

/** The results of the value layer know no vectors: they are what their operands were. */
const markedLike = (value: Value42, ...operands: readonly RplObject[]): RplObject =>
  value.t === "m" && operands.some((operand) => operand.t === "m" && operand.vec) ? toVector(value) : value;

const isZero = (x: RplObject): boolean => x.t === "r" && x.v.isZero();

function numericArith(rpl: RplRuntime, sign: ArithmeticSign, x: NumericObject, y: NumericObject): RplObject {
  const isVector = { x: x.t === "m" && x.vec, y: y.t === "m" && y.vec };
  switch (sign) {
    case "+":
    case "-":
      // A sum or difference needs two numbers or two arrays; a number is not added to each entry
      // of an array.
      if ((x.t === "m") !== (y.t === "m")) return rplRaise("Bad Argument Type");
      return markedLike(sign === "+" ? v42Add(x, y) : v42Sub(x, y), x, y);
    case "*":
      if (x.t !== "m" || y.t !== "m") return markedLike(v42Mul(x, y), x, y);
      if (isVector.x) return rplRaise("Invalid Dimension");
      // A 2×3 matrix times a vector of 3 entries is worked out as 2×3 by 3×1. The 2×1 result is
      // then turned back into a vector of 2 entries.
      return isVector.y ? toVector(v42MatMul(x, toColumn(y))) : v42MatMul(x, y);
    case "/":
      if (y.t === "m") {
        if (isVector.y) return rplRaise("Bad Argument Type");
        // The vector is divided as a column, and the column that comes back becomes a vector
        // again.
        return isVector.x ? toVector(v42Div(toColumn(x as RealArray), y)) : v42Div(x, y);
      }
      // Tested ahead of the division so that 0 / 0 gets its own error, apart from other divisions
      // by zero.
      if (isZero(x) && isZero(y)) return rplRaise("Undefined Result");
      return markedLike(v42Div(x, y), x);
    case "^":
      if (isZero(x) && y.t === "r" && !y.v.isPos()) {
        return rplRaise(isZero(y) ? "Undefined Result" : "Infinite Result");
      }
      return v42Pow(x, y, valueContext(rpl));
  }
}

function isForComplexArrays(sign: ArithmeticSign, x: RplObject, y: RplObject): boolean {
  if (x.t === "cm" || y.t === "cm") return true;
  // A real array meets a complex number here only when it is multiplied or divided by it. A sum of
  // the two goes on to numericArith, which raises an error.
  if (x.t === "m" && y.t === "c") return sign === "*" || sign === "/";
  return x.t === "c" && y.t === "m" && sign === "*";
}

/** Works with each element of a list; two lists must have the same length. */
export function elementwise(
  x: RplObject,
  y: RplObject,
  combine: (x: RplObject, y: RplObject) => RplObject,
): RplObject {
  if (x.t === "l" && y.t === "l") {
    if (x.a.length !== y.a.length) return rplRaise("Invalid Dimension");
    return rplList(x.a.map((item, place) => combine(item, y.a[place]!)));
  }
  // A single object is combined with every item of the list, on the side where it stood: for a
  // difference, {5 7} and 2 give {3 5}.
  if (x.t === "l") return rplList(x.a.map((item) => combine(item, y)));
  return y.t === "l" ? rplList(y.a.map((item) => combine(x, item))) : combine(x, y);
}

/** The meaning of a sign between any two objects; `first` is the deeper one. */
export function arithOp(
  rpl: RplRuntime,
  sign: ArithmeticSign,
  first: RplObject,
  second: RplObject,
): RplObject {
  const [x, y] = [untag(first), untag(second)];
  if (x.t === "l" || y.t === "l") {
    if (sign !== "+") return elementwise(x, y, (a, b) => arithOp(rpl, sign, a, b));
    // The untouched argument is inserted where only one side is a list, so an added item keeps its
    // tag. {1 2} + 3 gives {1 2 3}, and 3 + {1 2} gives {3 1 2}.
    return rplList([...(x.t === "l" ? x.a : [first]), ...(y.t === "l" ? y.a : [second])]);
  }
  if (sign === "+" && (x.t === "s" || y.t === "s")) {
    // One string is enough: the other object is written out as text under the current modes and
    // joined in stack order.
    return rplString(objectText(x, rpl.modes) + objectText(y, rpl.modes));
  }
  if (isSymbolic(x) || isSymbolic(y)) {
    const [a, b] = [counted(objectToExpr(x)), counted(objectToExpr(y))];
    return rpl.objectOf(rpl.cas(() => symbolicRules[sign](a, b)));
  }
  if (x.t === "b" || y.t === "b") {
    // One binary integer makes the result binary, and a real beside it is folded into the word
    // first. The mask drops what overflows: with 8 bits, 255 + 1 gives 0.
    return binaryInteger(binaryArith(sign, toWord(rpl, x), toWord(rpl, y)) & wordMask(rpl));
  }
  if (isForComplexArrays(sign, x, y)) return complexArrayArith(sign, x, y);
  if (!isNumeric(x) || !isNumeric(y)) return rplRaise("Bad Argument Type");
  return numericArith(rpl, sign, x, y);
}

const arithmetic = (sign: ArithmeticSign): Command => command(2, (rpl, x, y) => arithOp(rpl, sign, x, y));

export const arithmeticCommands: CommandFamily = {
  "+": arithmetic("+"),
  "- −": arithmetic("-"),
  "* ×": arithmetic("*"),
  "/ ÷": arithmetic("/"),
  "^": arithmetic("^"),
  // Adds lists element by element, where + joins them.
  ADD: command(2, (rpl, x, y) => elementwise(untag(x), untag(y), (a, b) => arithOp(rpl, "+", a, b))),
};
