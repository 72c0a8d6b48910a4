/*
 * Compares stack objects and combines truth values. A name or an algebraic usually turns a
 * comparison into a relation, while other operands are decided at once by areEqual or compared.
 * Both of these fold a real into a word when it meets a binary integer. The logical commands work
 * on bits if an operand is binary, else on zero and non-zero reals.
 */
import { type RelationOperator, relOf } from "../../../cas/index.ts";
import { rplSame } from "../objects/compare.ts";
import { rplRaise } from "../objects/errors.ts";
import {
  binaryInteger,
  type RplObject,
  realArg,
  rplReal,
  rplTypeNumber,
  truthValue,
  untag,
} from "../objects/objects.ts";
import type { RplRuntime } from "../runtime/runtime.ts";
import { algebraic, objectToExpr } from "../symbolic/convert.ts";
import { isSymbolic } from "./arguments.ts";
import { toWord, wordMask } from "./arithmetic.ts";
import { type Command, type CommandFamily, command } from "./command.ts";
import { partsOf } from "./complexArrays.ts";

/**
 * At least one side has to be binary. Two reals do not count, as they are compared with their
 * fractions and signs.
 */
const isWord = (x: RplObject, y: RplObject): boolean =>
  (x.t === "b" && (y.t === "b" || y.t === "r")) || (x.t === "r" && y.t === "b");

function areEqual(rpl: RplRuntime, x: RplObject, y: RplObject): boolean {
  const [a, b] = [partsOf(x), partsOf(y)];
  // A real number has the imaginary part 0 here, so 2 equals (2,0).
  if (a && b) return a.re.eq(b.re) && a.im.eq(b.im);
  // The real is folded into the word before the test: with 8 bits, −1 equals the binary integer
  // 255.
  return isWord(x, y) ? toWord(rpl, x) === toWord(rpl, y) : rplSame(x, y);
}

const relation = (sign: RelationOperator, x: RplObject, y: RplObject): RplObject =>
  algebraic(relOf(sign, objectToExpr(x), objectToExpr(y)));

/** With a name or an algebraic the answer is a relation, which can be evaluated later. */
const equality = (sign: "=" | "≠"): Command =>
  command(2, (rpl, first, second) => {
    const [x, y] = [untag(first), untag(second)];
    // Beside a string or a list a name is not left open: the two are compared now as objects.
    const isOpen = [x, y].some(isSymbolic) && ![x, y].some(({ t }) => t === "s" || t === "l");
    // For "≠" the inner comparison is false, which turns the result of areEqual around.
    return isOpen ? relation(sign, x, y) : truthValue(areEqual(rpl, x, y) === (sign === "="));
  });

/** Negative where x comes before y. */
function compared(rpl: RplRuntime, x: RplObject, y: RplObject): number {
  if (x.t === "r" && y.t === "r") return x.v.cmp(y.v);
  // Strings are ordered by character codes, so "B" comes before "a". Equal strings give
  // Number(false), which is 0.
  if (x.t === "s" && y.t === "s") return x.s < y.s ? -1 : Number(x.s > y.s);
  if (!isWord(x, y)) return rplRaise("Bad Argument Type");
  const [a, b] = [toWord(rpl, x), toWord(rpl, y)];
  return a < b ? -1 : Number(a > b);
}

const order = (sign: "<" | ">" | "≤" | "≥", holds: (difference: number) => boolean): Command =>
  command(2, (rpl, first, second) => {
    const [x, y] = [untag(first), untag(second)];
    return [x, y].some(isSymbolic) ? relation(sign, x, y) : truthValue(holds(compared(rpl, x, y)));
  });

/** Works on the bits of binary integers, else on truth values. */
const logic = (bits: (a: bigint, b: bigint) => bigint): Command =>
  command(2, (rpl, first, second) => {
    const [x, y] = [untag(first), untag(second)];
    if (x.t === "b" || y.t === "b")
      return binaryInteger(bits(toWord(rpl, x), toWord(rpl, y)) & wordMask(rpl));
    // Reals become 0 or 1, so that the same bit function serves for truth values: 5 XOR 0 turns
    // into 1 ^ 0 and is true.
    const truth = (object: RplObject) => (realArg(object).isZero() ? 0n : 1n);
    return truthValue(bits(truth(x), truth(y)) !== 0n);
  });

export const comparisonCommands: CommandFamily = {
  "==": equality("="),
  "≠ <> !=": equality("≠"),
  "<": order("<", (difference) => difference < 0),
  ">": order(">", (difference) => difference > 0),
  "≤ <=": order("≤", (difference) => difference <= 0),
  "≥ >=": order("≥", (difference) => difference >= 0),
  SAME: command(2, (_, x, y) => truthValue(rplSame(untag(x), untag(y)))),
  AND: logic((a, b) => a & b),
  OR: logic((a, b) => a | b),
  XOR: logic((a, b) => a ^ b),
  NOT: command(1, (rpl, object) => {
    const x = untag(object);
    // Inverting a bigint gives a negative number, ~5n is −6n, and the mask brings it back into the
    // word: 250 with 8 bits. A real is true afterwards only if it was 0.
    return x.t === "b" ? binaryInteger(~x.v & wordMask(rpl)) : truthValue(realArg(x).isZero());
  }),
  TYPE: command(1, (_, x) => rplReal(rplTypeNumber(x))),
};
