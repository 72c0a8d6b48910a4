/*
 * Simplifies trigonometric functions, their reciprocals and their inverses. An angle is read as a
 * rational multiple q of π; trigRule first looks for an exact value, then uses symmetry and
 * periods to bring the argument into a standard form. The inverse rules go the other way: a double
 * suggests an angle and the exact sine or tangent confirms it. Angles are read and written through
 * piMultiple and angleOf, which depend on the current angle unit.
 */
import { floatToRational } from "../numbers/decimals.ts";
import {
  type Rational,
  rat,
  ratAbs,
  ratAdd,
  ratCmp,
  ratDiv,
  ratEq,
  ratFloor,
  ratIsInt,
  ratIsZero,
  ratMul,
  ratOne,
  ratSign,
  ratSub,
  ratToNumber,
  ratZero,
} from "../numbers/rational.ts";
import { casFail } from "../tree/errors.ts";
import {
  type Expr,
  exactNum,
  fnOf,
  iExpr,
  infExpr,
  isExactAlgebraic,
  isZero,
  minusOneExpr,
  numOf,
  piExpr,
  undefExpr,
} from "../tree/expr.ts";
import { sameExpr } from "../tree/identity.ts";
import { casSettings } from "../tree/settings.ts";
import { hasImaginary, isConstant } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { lnRule } from "./logarithms.ts";
import { looksNegative } from "./numbers.ts";
import { simplifyPower, squareRoot } from "./power.ts";
import { divide, mul, negate } from "./product.ts";
import { add, simplifySum, subtract } from "./sum.ts";
import { sinTable, tanTable } from "./trigTables.ts";

const HALF_TURN = { DEG: rat(180), GRAD: rat(200) } as const;
const HALF = rat(1, 2);
const TWO = rat(2);
/**
 * A half turn has 120 steps, the same division that the tables use; the two must agree.
 */
const STEPS = rat(120);

/** The rational q of an angle q·π, read in the current angle unit. */
export function piMultiple(x: Expr): Rational | null {
  // In degrees and gradians any exact number is such an angle: 30° is q = 1/6. In radians only 0
  // and multiples of π are.
  if (casSettings.angle !== "RAD") return x.k === "num" ? ratDiv(x.q, HALF_TURN[casSettings.angle]) : null;
  if (x.k === "num") return ratIsZero(x.q) ? ratZero : null;
  if (x === piExpr) return ratOne;
  // Relies on the form of a simplified product, with the number first and the one shared π node
  // second. A product in another order isn't recognised.
  if (x.k !== "mul" || x.a.length !== 2 || x.a[1] !== piExpr) return null;
  return x.a[0]!.k === "num" ? x.a[0]!.q : null;
}

/** The angle q·π written in the current angle unit. */
export function angleOf(q: Rational): Expr {
  if (casSettings.angle === "RAD") return mul(numOf(q), piExpr);
  return numOf(ratMul(q, HALF_TURN[casSettings.angle]));
}

/**
 * The floor keeps the result in 0 ≤ r < period for negative q too: -1/6 with period 2 gives 11/6.
 */
function modulo(q: Rational, period: Rational): Rational {
  return ratSub(q, ratMul(period, rat(ratFloor(ratDiv(q, period)))));
}

/** sin(qπ) from the table of the first quarter turn. */
export function sinOfPiMultiple(q: Rational): Expr | null {
  // For q = 7/6 the step is 140. That is in the second half turn, so the sign is negative and n
  // becomes 20, whose table value is 1/2; the answer is -1/2.
  const step = ratMul(modulo(q, TWO), STEPS);
  if (!ratIsInt(step)) return null;
  let n = Number(step.n);
  const isNegative = n >= 120;
  if (isNegative) n -= 120;
  // sin(π-a) equals sin(a), so steps 61 to 120 are mirrored into the quarter that the table
  // covers.
  const value = sinTable(n > 60 ? 120 - n : n);
  return value && isNegative ? negate(value) : value;
}

/**
 * The tangent repeats after a half turn, and in the second quarter it is the mirrored value with
 * its sign changed: 5/8 is step 75, which gives -(√2+1) from step 45.
 */
function tanOfPiMultiple(q: Rational): Expr | null {
  const step = ratMul(modulo(q, ratOne), STEPS);
  if (!ratIsInt(step)) return null;
  const n = Number(step.n);
  const value = tanTable(n > 60 ? 120 - n : n);
  return value && n > 60 ? negate(value) : value;
}

export type TrigName = "sin" | "cos" | "tan";

function exactTrig(name: TrigName, angle: Expr): Expr | null {
  const q = piMultiple(angle);
  if (q === null) return null;
  if (name === "sin") return sinOfPiMultiple(q);
  // cos(a) is sin(a+π/2), so one table serves both.
  if (name === "cos") return sinOfPiMultiple(ratAdd(q, HALF));
  const tangent = tanOfPiMultiple(q);
  if (tangent !== null) return tangent;
  const sine = sinOfPiMultiple(q);
  const cosine = sinOfPiMultiple(ratAdd(q, HALF));
  if (sine === null || cosine === null) return null;
  // Reached when the tangent table has no entry. For π/4 both values are √2/2 and the quotient is
  // 1; at π/2 the cosine is 0 and there is no value.
  return isZero(cosine) ? undefExpr : divide(sine, cosine);
}

const INVERSES = { sin: "asin", cos: "acos", tan: "atan" } as const;

/**
 * The order matters: exact values come first, then sin(asin(v)) gives v, then a leading minus is
 * taken out, and only then is the angle reduced. An argument that no rule changes ends as a plain
 * call.
 */
export function trigRule(name: TrigName, u: Expr): Expr {
  const exact = exactTrig(name, u);
  if (exact !== null) return exact;
  if (u.k === "fn" && u.f === INVERSES[name]) return u.a[0]!;
  // The cosine is even and drops the minus; sine and tangent are odd and pass it outwards.
  if (looksNegative(u)) return name === "cos" ? trigRule(name, negate(u)) : negate(trigRule(name, negate(u)));
  const q = piMultiple(u);
  if (q !== null) {
    const reduced = modulo(q, name === "tan" ? ratOne : TWO);
    // Only angles outside 0 ≤ q < 2 are moved, so 25π/7 becomes 11π/7. The new call gets a reduced
    // angle and can't come back here.
    if (!ratEq(reduced, q) && (ratSign(q) < 0 || ratCmp(q, TWO) >= 0))
      return trigRule(name, angleOf(reduced));
  }
  return shiftAngleSum(name, u) ?? fnOf(name, u);
}

/** sin(R + q·π): whole and quarter turns leave the argument, other angles come into one turn. */
function shiftAngleSum(name: TrigName, sum: Expr): Expr | null {
  if (sum.k !== "add") return null;
  const place = sum.a.findIndex((term) => piMultiple(term) !== null);
  if (place < 0) return null;
  // The multiple of π is split off, and the other terms are simplified again as a sum of their
  // own.
  const q = piMultiple(sum.a[place]!)!;
  const rest = simplifySum(sum.a.filter((_, i) => i !== place));
  const period = name === "tan" ? ratOne : TWO;
  const offset = modulo(q, period);
  // Of the constant sums only those come out: tan(atan(5) + π) is 5.
  const turned = looksNegative(rest) ? negate(rest) : rest;
  // The negated form is examined as well, so that tan(-atan(5)+π) is also undone.
  const isInverse = turned.k === "fn" && turned.f === INVERSES[name];
  const isUndone = isInverse && (ratIsZero(offset) || name !== "tan");
  if (isConstant(rest) && !isUndone) return null;
  if (ratIsZero(offset)) return trigRule(name, rest);
  const quarters = ratMul(offset, TWO);
  // A zero offset has already left, so the count is 1, 2 or 3.
  if (name !== "tan" && ratIsInt(quarters)) return quarterTurn(name, rest, Number(quarters.n));
  // Brings the shift to at most half a period either way: 5/3 of a sine is more than 1 and becomes
  // -1/3, hence sin(x-π/3).
  const shift = ratCmp(offset, ratDiv(period, TWO)) > 0 ? ratSub(offset, period) : offset;
  // If the shift is what was written, null lets trigRule keep the argument as it stands.
  return ratEq(shift, q) ? null : fnOf(name, add(rest, angleOf(shift)));
}

function quarterTurn(name: "sin" | "cos", rest: Expr, quarters: number): Expr {
  if (quarters === 2) return negate(trigRule(name, rest));
  const other = trigRule(name === "sin" ? "cos" : "sin", rest);
  // One quarter turns sin into cos and cos into -sin; three quarters turn sin into -cos and cos
  // into sin.
  const isPositive = (name === "sin") === (quarters === 1);
  return isPositive ? other : negate(other);
}

const RECIPROCALS = { sec: "cos", csc: "sin", cot: "tan" } as const;
export type ReciprocalName = keyof typeof RECIPROCALS;

/**
 * The call below is simplified first and then turned over. If it stays a plain call, its possibly
 * moved argument is taken over: csc(x) stays csc, while csc(-x) meets -sin(x) and becomes
 * -1/sin(x).
 */
export function reciprocalTrigRule(name: ReciprocalName, u: Expr): Expr {
  const quotient = name === "cot" ? exactCotangent(u) : null;
  if (quotient !== null) return quotient;
  const below = trigRule(RECIPROCALS[name], u);
  const isUnevaluated = below.k === "fn" && below.f === RECIPROCALS[name];
  return isUnevaluated ? fnOf(name, below.a[0]!) : simplifyPower(below, minusOneExpr);
}

/** cot(π/2) is 0, though tan(π/2) has no value that could be turned over. */
function exactCotangent(u: Expr): Expr | null {
  const tangent = exactTrig("tan", u);
  return tangent?.k === "undef" ? exactNum(0) : null;
}

export type InverseName = "asin" | "acos" | "atan";

/**
 * Exact angles are tried before the range check. A number beyond ±1 then either gets a complex
 * value, which needs radians, or fails.
 */
export function inverseTrigRule(name: InverseName, u: Expr): Expr {
  if (name === "atan" && u === infExpr) return angleOf(HALF);
  const exact = exactInverseTrig(name, u) ?? inverseOfTrig(name, u);
  if (exact !== null) return exact;
  const isBeyondOne = u.k === "num" && name !== "atan" && ratCmp(ratAbs(u.q), ratOne) > 0;
  if (isBeyondOne && casSettings.complex === "rect" && casSettings.angle === "RAD")
    return complexArcsin(name, u.q);
  if (isBeyondOne || (name !== "atan" && casSettings.complex === "real" && isConstantBeyondOne(u)))
    casFail("Non-real result");
  // asin and atan are odd. acos isn't, as acos(-u) is π-acos(u), so its argument is left alone.
  if (looksNegative(u) && name !== "acos") return negate(inverseTrigRule(name, negate(u)));
  return fnOf(name, u);
}

/** √2 or π, but no value that rounding may have carried over 1. */
const isConstantBeyondOne = (u: Expr): boolean =>
  isConstant(u) && !hasImaginary(u) && Math.abs(evalReal(u)) > 1 + 1e-12;

const ARCS = { asin: Math.asin, acos: Math.acos, atan: Math.atan } as const;

/** The double proposes an angle and the exact value at that angle confirms it. */
function exactInverseTrig(name: InverseName, u: Expr): Expr | null {
  if (!isExactAlgebraic(u) || hasImaginary(u)) return null;
  const value = evalReal(u);
  if (!Number.isFinite(value) || (name !== "atan" && Math.abs(value) > 1 + 1e-12)) return null;
  // A value that rounding carried slightly over 1 is clamped, because Math.asin and Math.acos
  // would give NaN for it.
  const radians = ARCS[name](name === "atan" ? value : Math.max(-1, Math.min(1, value)));
  const q = floatToRational(radians / Math.PI, 12);
  if (q === null || Math.abs(ratToNumber(q) * Math.PI - radians) > 1e-9) return null;
  // For asin(1/2) the double suggests q = 1/6, and sin(π/6) is exactly 1/2, so the answer is π/6.
  // Without this comparison a merely close value would pass as exact.
  return candidates(name, q).some((candidate) => sameExpr(candidate, u)) ? angleOf(q) : null;
}

/**
 * atan gets two candidates, since the table and the quotient may write the same tangent
 * differently and the comparison goes by form.
 */
function candidates(name: InverseName, q: Rational): Expr[] {
  const sine = sinOfPiMultiple(q);
  const cosine = sinOfPiMultiple(ratAdd(q, HALF));
  if (name !== "atan") return [name === "asin" ? sine : cosine].filter((value) => value !== null);
  const tangent = tanOfPiMultiple(q);
  const quotient = sine && cosine && !isZero(cosine) ? divide(sine, cosine) : null;
  return [tangent, quotient].filter((value) => value !== null);
}

const FORWARD = { asin: "sin", acos: "cos", atan: "tan" } as const;

/** asin(sin(2)) is π − 2: the angle is moved into the range of the inverse function. */
function inverseOfTrig(name: InverseName, u: Expr): Expr | null {
  if (u.k !== "fn" || u.f !== FORWARD[name]) return null;
  const angle = u.a[0]!;
  if (!isConstant(angle) || hasImaginary(angle)) return null;
  // The angle is measured in half turns, whichever unit is set.
  const halfTurns = evalReal(angle) / evalReal(angleOf(ratOne));
  if (!Number.isFinite(halfTurns)) return null;
  // acos answers from 0 to π. For acos(cos(4)) there are about 1.27 half turns, which is more than
  // 1, so the angle is mirrored to 2π-4.
  if (name === "acos") {
    const turns = Math.floor(halfTurns / 2);
    const rest = halfTurns - 2 * turns;
    return rest <= 1 + 1e-12
      ? subtract(angle, angleOf(rat(2 * turns)))
      : subtract(angleOf(rat(2 * turns + 2)), angle);
  }
  // asin and atan answer around 0, so the nearest half turn is taken off. For asin(sin(2)) that is
  // one, giving 2-π, and an odd number changes the sign of the sine: π-2. atan needs no such
  // change.
  const turns = Math.round(halfTurns);
  // Halfway between two half turns the tangent has no value, so there is nothing to undo.
  if (name === "atan" && Math.abs(Math.abs(halfTurns - turns) - 0.5) <= 1e-12) return null;
  const shifted = subtract(angle, angleOf(rat(turns)));
  return name === "asin" && turns % 2 !== 0 ? negate(shifted) : shifted;
}

/** asin or acos of a rational beyond ±1. */
function complexArcsin(name: InverseName, q: Rational): Expr {
  const size = ratAbs(q);
  // The size is above 1, so the root is real and positive. For 2 this is ln(2+√3), and asin(2)
  // becomes π/2-i·ln(√3+2).
  const log = lnRule(add(numOf(size), squareRoot(numOf(ratSub(ratMul(size, size), ratOne)))));
  const imaginary = mul(iExpr, log);
  if (name === "asin") {
    const value = subtract(angleOf(HALF), imaginary);
    return ratSign(q) < 0 ? negate(value) : value;
  }
  // acos(2) is i·ln(2+√3), and acos(-2) is π minus that.
  return ratSign(q) > 0 ? imaginary : subtract(angleOf(ratOne), imaginary);
}
