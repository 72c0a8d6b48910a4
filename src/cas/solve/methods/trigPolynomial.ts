/*
 * Solves trigonometric equations by reducing them to polynomials. Several rewritten forms of the
 * equation are tried in turn; each is laid out as a table of coefficients for powers of the sine
 * and cosine of one common angle. Common factors are split off, and the rest becomes a polynomial
 * in the sine or cosine alone, or a single shifted sine. If no form works, the tangent of the half
 * angle is used. A small equation object keeps the angle, unknown, options and depth, and turns
 * the values found back into solutions for x.
 */
import { expandExpr } from "../../factor/expand.ts";
import { numDen } from "../../factor/numDen.ts";
import { toSinCos } from "../../factor/rewriteSearch.ts";
import { trigCollect } from "../../factor/trigCollect.ts";
import { multipleAngle } from "../../factor/trigExpand.ts";
import {
  type Rational,
  rat,
  ratAbs,
  ratDiv,
  ratGcd,
  ratIsInt,
  ratSign,
  ratToNumber,
} from "../../numbers/rational.ts";
import { coeffList } from "../../polynomials/coefficients.ts";
import { autoSimplify } from "../../simplify/autoSimplify.ts";
import { callFunction } from "../../simplify/functions.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { divide, mul, negate } from "../../simplify/product.ts";
import { add, simplifySum, subtract } from "../../simplify/sum.ts";
import { angleOf } from "../../simplify/trigonometry.ts";
import { attempt } from "../../tree/errors.ts";
import {
  type Expr,
  exactNum,
  type FnNode,
  iExpr,
  isZero,
  minusOneExpr,
  numOf,
  oneExpr,
  twoExpr,
  zeroExpr,
} from "../../tree/expr.ts";
import { ExprIndex } from "../../tree/exprMap.ts";
import { freshSymbol } from "../../tree/freshSymbol.ts";
import {
  children,
  containsSymbol,
  freeOf,
  hasFloat,
  isConstant,
  replaceSubexpr,
} from "../../tree/traversal.ts";
import { numericSign } from "../../values/evaluate.ts";
import { waveFunctions } from "../../values/functionTable.ts";
import { forEach, type SolveOptions, type SolverAnswer } from "../answer.ts";
import { dropSubsumedFamilies } from "../families.ts";
import { solveZero } from "../solveZero.ts";
import { withoutShifts } from "./angleShifts.ts";
import { isolate } from "./isolate.ts";

/**
 * An empty list says that there are no roots, while null says that the question stays open, so one
 * must not stand in for the other.
 */
type Roots = readonly Expr[] | null;

const LARGEST_MULTIPLE = 8;
const HIGHEST_DEGREE = 24;

/** The trigonometric calls with x, or null when x also stands in an exponent or another function. */
function trigKernels(e: Expr, x: string): readonly FnNode[] | null {
  const found = new ExprIndex();
  // The walk stops at a call it accepts, so x may stand in its argument in any form. A bare x also
  // gets through here; trigTable rejects it once the calls are replaced.
  const walk = (part: Expr): boolean => {
    if (freeOf(part, x)) return true;
    if (part.k === "fn") {
      if (!waveFunctions.has(part.f) || part.a.length !== 1) return false;
      if (found.indexOf(part) < 0) found.push(part);
      return true;
    }
    if (part.k === "pow" && containsSymbol(part.e, x)) return false;
    return children(part).every(walk);
  };
  return walk(e) ? (found.items as FnNode[]) : null;
}

function writtenBySine(name: string, sine: Expr, cosine: Expr): Expr {
  switch (name) {
    case "sin":
      return sine;
    case "cos":
      return cosine;
    case "tan":
      return divide(sine, cosine);
    case "cot":
      return divide(cosine, sine);
    case "sec":
      return power(cosine, minusOneExpr);
    // Every remaining name is taken as 1/sine, so a wave function of another kind would need its
    // own case.
    default:
      return power(sine, minusOneExpr);
  }
}

/** A polynomial in the sine and the cosine of one angle: h[i][j] belongs to sinⁱ·cosʲ. */
interface TrigTable {
  readonly angle: Expr;
  readonly h: readonly (readonly Expr[])[];
}

function trigTable(e: Expr, x: string): TrigTable | null {
  const calls = trigKernels(e, x);
  const first = calls?.[0]?.a[0];
  if (!calls || first === undefined) return null;
  const ratios: Rational[] = [];
  for (const call of calls) {
    const ratio = autoSimplify(divide(call.a[0]!, first));
    if (ratio.k !== "num") return null;
    ratios.push(ratio.q);
  }
  // The common angle must make every argument a whole multiple. For sin(2x) and cos(3x) the ratios
  // to 2x are 1 and 3/2, their gcd is 1/2, and so the multiples are 2 and 3 of the angle x.
  // Arguments such as x and x + 1 have no numeric ratio and were turned away above.
  const unit = ratios.map(ratAbs).reduce(ratGcd);
  const multiples = ratios.map((ratio) => ratDiv(ratio, unit));
  if (!multiples.every((m) => ratIsInt(m) && Math.abs(ratToNumber(m)) <= LARGEST_MULTIPLE)) return null;
  const s = freshSymbol("s");
  const c = freshSymbol("c");
  const written = calls.reduce<Expr>((rest, call, i) => {
    const m = multiples[i]!;
    // The expansion is made for the positive multiple. A negative one turns the sign of the sine
    // and leaves the cosine as it is.
    const [sine, cosine] = multipleAngle(Math.abs(ratToNumber(m)), s, c);
    return replaceSubexpr(rest, call, writtenBySine(call.f, ratSign(m) < 0 ? negate(sine) : sine, cosine));
  }, e);
  const polynomial = autoSimplify(written);
  if (!freeOf(polynomial, x)) return null;
  // Only the numerator goes into the table: tan(x) − 1 becomes (s − c)/c, and s − c is what gets
  // solved.
  const rows = coeffList(expandExpr(numDen(polynomial)[0]), s.s, HIGHEST_DEGREE);
  const h = rows?.map((row) => coeffList(row, c.s, HIGHEST_DEGREE));
  if (!h || h.includes(null)) return null;
  return { angle: mul(numOf(unit), first), h: h as readonly (readonly Expr[])[] };
}

class TrigEquation {
  private readonly angle: Expr;
  private readonly x: string;
  private readonly options: SolveOptions;
  private readonly depth: number;

  constructor(angle: Expr, x: string, options: SolveOptions, depth: number) {
    this.angle = angle;
    this.x = x;
    this.options = options;
    this.depth = depth;
  }

  angles(name: string, value: Expr): Roots {
    return isolate(callFunction(name, this.angle), value, this.x, this.options, this.depth);
  }

  /** The angles whose sine, cosine or half tangent is a root of the polynomial in t. */
  byPolynomial(p: Expr, t: string, anglesOf: (value: Expr) => Roots): SolverAnswer {
    const values = solveZero(p, t, this.options, this.depth + 1);
    return values === null || values === "all" ? values : forEach(values, anglesOf);
  }

  /** a·sin θ + b·cos θ + c = 0 is sin(θ + φ) = −c/r with the size r and the angle φ of a + b·i. */
  linear(a: Expr, b: Expr, c: Expr): Roots {
    if (!isConstant(a) || !isConstant(b)) return null;
    // For sin θ + cos θ − 1 = 0 the size is √2 and the shift π/4. Then sin t = 1/√2 gives t = π/4
    // and 3π/4 up to full turns, and so θ = 0 and π/2.
    const size = squareRoot(add(mul(a, a), mul(b, b)));
    let shift = callFunction("angle", add(a, mul(b, iExpr)));
    if (shift.k === "fn" && shift.f === "angle") return null;
    // Exact coefficients should not lead to a decimal shift, so the angle is written with atan
    // instead. That covers only the right half plane, so a negative a needs a half turn more: a =
    // −3 and b = 4 give atan(−4/3) + π.
    if (hasFloat(shift) && !hasFloat(a) && !hasFloat(b)) {
      shift = callFunction("atan", divide(b, a));
      if (numericSign(a) === -1) shift = add(shift, angleOf(rat(1)));
    }
    const t = freshSymbol("t");
    const angles = isolate(callFunction("sin", t), negate(divide(c, size)), t.s, this.options, this.depth);
    return (
      angles &&
      forEach(angles, (angle) =>
        isolate(this.angle, subtract(angle, shift), this.x, this.options, this.depth),
      )
    );
  }
}

const isEmpty = (entry: Expr | undefined): boolean => entry === undefined || isZero(entry);

function writeTable(
  h: readonly (readonly Expr[])[],
  sine: (i: number) => Expr,
  cosine: (j: number) => Expr,
): Expr {
  return expandExpr(
    simplifySum(h.flatMap((row, i) => row.map((entry, j) => mul(entry, sine(i), cosine(j))))),
  );
}

/** Solves an equation in functions of multiples of one angle as a polynomial in its sine and cosine. */
function solveTrigPolynomial(e: Expr, x: string, options: SolveOptions, depth: number): Roots {
  const table = trigTable(e, x);
  if (table === null) return null;
  const equation = new TrigEquation(table.angle, x, options, depth);
  const i0 = table.h.findIndex((row) => !row.every(isEmpty));
  if (i0 < 0) return null;
  // The lowest powers found in the table are common factors, each solved as its own equation. From
  // 2·sin·cos − cos, j0 is 1: cos θ = 0 is one part and 2·sin − 1 the other. The test on i0
  // guarantees a row with an entry, so the minimum is finite.
  const j0 = Math.min(
    ...table.h.map((row) => row.findIndex((entry) => !isEmpty(entry))).filter((j) => j >= 0),
  );
  const h = table.h.slice(i0).map((row) => row.slice(j0));
  const found: SolverAnswer[] = [];
  if (i0 > 0) found.push(equation.angles("sin", zeroExpr));
  if (j0 > 0) found.push(equation.angles("cos", zeroExpr));
  if (h.length > 1 || h[0]!.length > 1) found.push(solveReduced(h, equation));
  // One unsolved factor spoils the whole answer, since the roots of the others alone would be an
  // incomplete list.
  if (found.some((roots) => roots === null || roots === "all")) return null;
  return dropSubsumedFamilies((found as (readonly Expr[])[]).flat());
}

function solveReduced(h: readonly (readonly Expr[])[], equation: TrigEquation): SolverAnswer {
  const t = freshSymbol("t");
  const plain = (k: number): Expr => power(t, exactNum(k));
  // Half powers of 1 − t² appear only beside odd powers, whose entries are all zero when this is
  // used. So 2·sin² + cos − 1 becomes 2(1 − t²) + t − 1, with cos θ = 1 or −1/2.
  const other = (k: number): Expr => power(subtract(oneExpr, power(t, twoExpr)), exactNum(k, 2));
  const hasOddSine = h.some((row, i) => i % 2 === 1 && !row.every(isEmpty));
  const hasOddCosine = h.some((row) => row.some((entry, j) => j % 2 === 1 && !isEmpty(entry)));
  if (!hasOddSine)
    return equation.byPolynomial(writeTable(h, other, plain), t.s, (value) => equation.angles("cos", value));
  if (!hasOddCosine)
    return equation.byPolynomial(writeTable(h, plain, other), t.s, (value) => equation.angles("sin", value));
  // Here both an odd sine and an odd cosine power occur. If no entry has i + j above 1, these can
  // only be h[1][0] and h[0][1], so the entries read below exist.
  const isLinear = h.every((row, i) => row.every((entry, j) => i + j <= 1 || isZero(entry)));
  return isLinear ? equation.linear(h[1]![0]!, h[0]![1]!, h[0]![0]!) : null;
}

/** With t = tan(θ/2) every such equation is a polynomial; only θ = π has no t. */
function solveByHalfAngle(e: Expr, x: string, options: SolveOptions, depth: number): Roots {
  const table = options.complex ? null : trigTable(e, x);
  if (table === null) return null;
  const equation = new TrigEquation(table.angle, x, options, depth);
  const t = freshSymbol("t");
  // The sine is 2t/(1 + t²) and the cosine (1 − t²)/(1 + t²). This size is at least any i + j in
  // the table, so multiplying by (1 + t²)^size clears the denominators and leaves no negative
  // exponent.
  const size = table.h.length + Math.max(...table.h.map((row) => row.length)) - 2;
  const square = power(t, twoExpr);
  const below = add(oneExpr, square);
  const polynomial = expandExpr(
    simplifySum(
      table.h.flatMap((row, i) =>
        row.map((entry, j) =>
          mul(
            entry,
            power(mul(twoExpr, t), exactNum(i)),
            power(subtract(oneExpr, square), exactNum(j)),
            power(below, exactNum(size - i - j)),
          ),
        ),
      ),
    ),
  );
  // Where θ is an odd multiple of π, tan(θ/2) has no value and no t can give it, so these angles
  // come from cos θ = −1.
  const halfTurn = equation.angles("cos", minusOneExpr);
  const half = mul(exactNum(1, 2), table.angle);
  const others = equation.byPolynomial(polynomial, t.s, (value) =>
    isolate(callFunction("tan", half), value, x, options, depth),
  );
  return halfTurn === null || others === null || others === "all" ? null : [...halfTurn, ...others];
}

const DEEPEST = 6;

/** Solves as a trigonometric polynomial; products of functions are tried again as sums of them. */
export function solveTrigWithCollect(e: Expr, x: string, options: SolveOptions, depth: number): Roots {
  // Solving a polynomial raises the depth by one, so equations that lead back here come to an end.
  if (depth > DEEPEST) return null;
  const numerator = (): Expr => withoutShifts(numDen(toSinCos(e))[0], x);
  // The forms are functions so that a later rewriting is worked out only after the earlier ones
  // gave no roots, and a failure inside one costs just that form.
  const forms = [() => e, () => trigCollect(e), () => trigCollect(numerator()), numerator];
  const tried = new ExprIndex();
  for (const write of forms) {
    const form = attempt(write);
    if (form === null || tried.indexOf(form) >= 0) continue;
    tried.push(form);
    const roots = solveTrigPolynomial(form, x, options, depth);
    if (roots !== null) return roots;
  }
  // The first form is e itself, so at least one has been tried. The half angle gets the last
  // distinct form.
  return solveByHalfAngle(tried.items.at(-1)!, x, options, depth);
}
