/*
 * Percentages, remainders, rounding, roots and constants, and the joining and splitting of complex
 * objects. Most rules are plain functions of two decimals; one wrapper gives them their operands,
 * spreads them over elements and rounds each result. A rule that also has a symbolic form answers
 * with an expression as soon as one operand is symbolic.
 */
import { callFunction, callOf, type Expr, eExpr, piExpr } from "../../../cas/index.ts";
import { DEC_ONE, DEC_ZERO, type DecimalRounding, DecNum, noteDouble } from "../../../numeric/index.ts";
import { modulo } from "../../value42/arithmetic.ts";
import { v42Comb, v42Perm, v42Pow, v42Real } from "../../value42/index.ts";
import { rplRaise } from "../objects/errors.ts";
import { type RplObject, realArg, realArray, untag } from "../objects/objects.ts";
import { algebraic, objectToExpr } from "../symbolic/convert.ts";
import { simplifiedWaiting } from "../symbolic/waiting.ts";
import { isSymbolic, roundedReal, valueContext } from "./arguments.ts";
import { elementwise } from "./arithmetic.ts";
import { type Command, type CommandFamily, command } from "./command.ts";
import { imaginaryParts, realParts } from "./complexArrays.ts";

type RealRule = (x: DecNum, y: DecNum) => DecNum;

/** A function of two real numbers; `x` is the deeper one. */
const realRule = (compute: RealRule, symbolic?: (x: Expr, y: Expr) => Expr): Command =>
  command(2, (rpl, first, second) => {
    // Without a symbolic form, as for MIN, symbolic operands go on to the numeric path below,
    // where `realArg` decides about them.
    if (symbolic && (isSymbolic(first) || isSymbolic(second))) {
      const [x, y] = [objectToExpr(first), objectToExpr(second)];
      return rpl.objectOf(rpl.cas(() => symbolic(x, y)));
    }
    // Tags come off first, so that `elementwise` sees the bare kind of each operand.
    return elementwise(untag(first), untag(second), (x, y) => roundedReal(compute(realArg(x), realArg(y))));
  });

/**
 * Guards rules that divide by the deeper number. %CH of 50 and 60 is (60 − 50) · 100 / 50 = 20;
 * from 0 there is no such ratio.
 */
const ofNonzero =
  (compute: RealRule): RealRule =>
  (x, y) =>
    x.isZero() ? rplRaise("Infinite Result") : compute(x, y);

const MOST_DECIMALS = 11;
const MOST_DIGITS = 12;

/** To so many decimals, or for a negative count to so many digits. */
const rounding =
  (mode: DecimalRounding): RealRule =>
  (x, y) => {
    noteDouble();
    // The fraction of the count is cut, so −0.5 means zero decimals, not digits. RND of 123.456
    // gives 123.5 for 1 and 120 for −2.
    const count = y.trunc().toNumber();
    if (count >= 0) return x.toDecimalPlaces(Math.min(count, MOST_DECIMALS), mode);
    return x.toSignificantDigits(Math.min(-count, MOST_DIGITS), mode);
  };

/** The root of the deeper number; an odd root of a negative one is real. */
const root = command(2, (rpl, radicand, index) => {
  // The symbolic case comes first, because `realArg` below is for numbers.
  if (isSymbolic(radicand) || isSymbolic(index)) {
    const [y, x] = [objectToExpr(radicand), objectToExpr(index)];
    return rpl.objectOf(rpl.cas(() => simplifiedWaiting(callOf("root", [y, x]))));
  }
  const [y, x] = [realArg(radicand), realArg(index)];
  // A zero index is refused before 1 is divided by it.
  if (x.isZero()) return rplRaise("Bad Argument Value");
  // A zero radicand is settled here: a negative index would mean dividing by zero, and any other
  // gives 0.
  if (y.isZero()) return x.isNeg() ? rplRaise("Infinite Result") : v42Real(DEC_ZERO);
  const exponent = v42Real(DEC_ONE.div(x));
  // The remainder of a negative odd index is −1, which isn't zero either, so −3 counts as odd.
  const isOdd = x.isInteger() && !x.mod(2).isZero();
  if (!y.isNeg() || !isOdd) return v42Pow(v42Real(y), exponent, valueContext(rpl));
  // For −8 and 3 the root of 8 is taken and its sign turned. A power with the fractional exponent
  // 1/3 wouldn't give the real root of −8.
  const size = v42Pow(v42Real(y.neg()), exponent, valueContext(rpl));
  // The power needn't come back as a real; only a real has a `v` to negate.
  return size.t === "r" ? v42Real(size.v.neg()) : size;
});

function joinParts(first: RplObject, second: RplObject): RplObject {
  const [x, y] = [untag(first), untag(second)];
  // Unless both are arrays, both must be real: an array beside a number ends in `realArg`.
  if (x.t !== "m" || y.t !== "m") return { t: "c", re: realArg(x), im: realArg(y) };
  // The negations make a missing `vec` equal to false. A vector doesn't join with a matrix, even
  // of the same size.
  if (x.r !== y.r || x.c !== y.c || !x.vec !== !y.vec) return rplRaise("Invalid Dimension");
  return { t: "cm", r: x.r, c: x.c, re: x.d, im: y.d, ...(x.vec && { vec: true }) };
}

/**
 * Undoes `joinParts`, and also takes real objects: their imaginary part is zero, in the same shape
 * as the real one.
 */
function splitParts(object: RplObject): RplObject[] {
  const z = untag(object);
  switch (z.t) {
    case "r":
      return [z, v42Real(DEC_ZERO)];
    case "c":
      return [v42Real(z.re), v42Real(z.im)];
    case "m":
      return [
        z,
        realArray(
          z.r,
          z.c,
          z.d.map(() => DEC_ZERO),
          z.vec,
        ),
      ];
    case "cm":
      return [realParts(z), imaginaryParts(z)];
    default:
      return rplRaise("Bad Argument Type");
  }
}

const HALF_UP = 4;
const TOWARD_ZERO = 1;

export const realFunctionCommands: CommandFamily = {
  "%": realRule((x, y) => x.times(y).div(100)),
  "%T": realRule(ofNonzero((x, y) => y.times(100).div(x))),
  "%CH": realRule(ofNonzero((x, y) => y.minus(x).times(100).div(x))),
  MOD: realRule(modulo, (x, y) => callFunction("mod", x, y)),
  MIN: realRule((x, y) => DecNum.min(x, y)),
  MAX: realRule((x, y) => DecNum.max(x, y)),
  COMB: realRule(v42Comb),
  PERM: realRule(v42Perm),
  RND: realRule(rounding(HALF_UP)),
  TRNC: realRule(rounding(TOWARD_ZERO)),
  XROOT: root,
  π: command(0, () => algebraic(piExpr)),
  e: command(0, () => algebraic(eExpr)),
  i: command(0, () => ({ t: "c", re: DEC_ZERO, im: DEC_ONE })),
  MAXR: command(0, () => v42Real(new DecNum("9.99999999999e499"))),
  MINR: command(0, () => v42Real(new DecNum("1e-499"))),
  "R→C": command(2, (_, x, y) => joinParts(x, y)),
  "C→R": command(1, (_, z) => splitParts(z)),
};
