import { angleFactor } from "../calculus/angleFactor.ts";
import { differentiate } from "../calculus/differentiate.ts";
import { expandExpr } from "../factor/expand.ts";
import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { bigFactorial } from "../numbers/integers.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { callFunction } from "../simplify/functions.ts";
import { power } from "../simplify/power.ts";
import { divide, mul, negate } from "../simplify/product.ts";
import { simplifySum, subtract } from "../simplify/sum.ts";
import {
  callOf,
  type Expr,
  eExpr,
  exactNum,
  type FnNode,
  isZero,
  minusOneExpr,
  oneExpr,
  smallInt,
  sym,
  zeroExpr,
} from "../tree/expr.ts";
import { type ExprIndex, ExprMap } from "../tree/exprMap.ts";
import { sameExpr } from "../tree/identity.ts";
import { isSearchOver } from "../tree/searchTime.ts";
import { casSettings } from "../tree/settings.ts";
import { children, containsCall, freeOf, substitute } from "../tree/traversal.ts";
import type { GrowthSearch } from "./growthSearch.ts";
import {
  addSeries,
  binomialSeries,
  compose,
  constantSeries,
  multiplySeries,
  type Series,
  splitAtZero,
  splitFirst,
  timesTerm,
  withoutZeros,
} from "./series.ts";
import { NotReal, Undecided } from "./undecided.ts";

/** The quantity ω = e^(−size) in whose powers a function of t is written while t grows. */
export interface Scale {
  readonly t: string;
  /** Positive and growing: ln(t) for ω = 1/t. */
  readonly size: Expr;
  /** The exponentials that are powers of ω but for slower factors; null when t itself is one. */
  readonly members: ExprIndex | null;
}

/** Longer powers of a sum come from the binomial series. */
const MULTIPLIED_OUT = 6;

const reciprocalFactorial = (k: number): Expr => exactNum(1, bigFactorial(k));
const sineCoefficient = (k: number): Expr =>
  k % 2 === 0 ? zeroExpr : exactNum(k % 4 === 1 ? 1 : -1, bigFactorial(k));
const cosineCoefficient = (k: number): Expr =>
  k % 2 === 1 ? zeroExpr : exactNum(k % 4 === 0 ? 1 : -1, bigFactorial(k));
const logCoefficient = (k: number): Expr => (k === 0 ? zeroExpr : exactNum(k % 2 === 0 ? -1 : 1, k));

/** Functions that have a Taylor series wherever their argument stays within the domain. */
const ANALYTIC: ReadonlySet<string> = new Set(
  "tan sec atan asin acos sinh cosh tanh asinh acosh atanh".split(" "),
);

const ARGUMENT = "u";

/** Writes a function of t as a series in ω whose coefficients grow or shrink more slowly than any power of ω. */
export class Expansion {
  private readonly search: GrowthSearch;
  private readonly scale: Scale;
  private readonly length: number;
  private readonly known = new ExprMap<Series>();

  constructor(search: GrowthSearch, scale: Scale, length: number) {
    this.search = search;
    this.scale = scale;
    this.length = length;
  }

  of(e: Expr): Series {
    if (this.isSlow(e)) return constantSeries(e);
    const known = this.known.get(e);
    if (known !== undefined) return known;
    if (isSearchOver()) throw new Undecided();
    const series = this.expand(e);
    this.known.set(e, series);
    return series;
  }

  /** No power of ω comes from this expression, so it's a coefficient. */
  private isSlow(e: Expr): boolean {
    const { t, members } = this.scale;
    if (freeOf(e, t)) return true;
    if (members === null) return false;
    return members.indexOf(e) < 0 && children(e).every((child) => this.isSlow(child));
  }

  private expand(e: Expr): Series {
    switch (e.k) {
      case "sym":
        return { terms: [{ coefficient: exactNum(1), power: minusOneExpr }], order: null };
      case "add":
        return addSeries(
          e.a.map((term) => this.of(term)),
          this.length,
        );
      case "mul":
        return e.a
          .map((factor) => this.of(factor))
          .reduce((product, factor) => multiplySeries(product, factor, this.length));
      case "pow":
        return e.b === eExpr ? this.exponential(this.of(e.e)) : this.powerOf(this.of(e.b), e.e);
      case "fn":
        return this.call(e);
      default:
        throw new Undecided();
    }
  }

  private call(e: FnNode): Series {
    if (e.f === "integral") return this.integral(e.a);
    if (e.a.length !== 1) throw new Undecided();
    const u = this.of(e.a[0]!);
    if (e.f === "ln") return this.logarithm(u);
    if (e.f === "sin" || e.f === "cos") return this.wave(e.f, u);
    if (ANALYTIC.has(e.f)) return this.taylor((argument) => callFunction(e.f, argument), u);
    throw new Undecided();
  }

  private exponential(u: Series): Series {
    const { infinite, constant, vanishing } = splitAtZero(u);
    if (infinite.length > 0) throw new Undecided();
    const [exponent, rest] = this.splitExponent(constant);
    return timesTerm(compose(reciprocalFactorial, vanishing, this.length), {
      coefficient: power(eExpr, rest),
      power: exponent,
    });
  }

  /** e^u as ω^power·e^rest, where the rest grows more slowly than the size of the scale. */
  private splitExponent(u: Expr): [power: Expr, rest: Expr] {
    const { size, t } = this.scale;
    if (freeOf(u, t)) return [zeroExpr, u];
    if (sameExpr(u, size)) return [minusOneExpr, zeroExpr];
    if (sameExpr(u, negate(size))) return [oneExpr, zeroExpr];
    const ratio = this.search.finiteLimit(divide(u, size), t);
    if (isZero(ratio)) return [zeroExpr, u];
    const rest = expandExpr(subtract(u, mul(ratio, size)));
    return [negate(ratio), isIdenticallyZero(rest) ? zeroExpr : rest];
  }

  private logarithm(given: Series): Series {
    const u = withoutZeros(given);
    if (u === null) throw new NotReal();
    const { first, delta } = splitFirst(u);
    this.requirePositive(first.coefficient);
    const logs = [callFunction("ln", first.coefficient), mul(minusOneExpr, first.power, this.scale.size)];
    return addSeries(
      [constantSeries(simplifySum(logs)), compose(logCoefficient, delta, this.length)],
      this.length,
    );
  }

  /** Symbols of the user may have any sign: where they have the wrong one, there is no real function at all. */
  private requirePositive(coefficient: Expr): void {
    const sign = this.search.sign(coefficient, this.scale.t);
    if (sign === -1) throw new NotReal();
    if (sign !== 1 && this.search.swings(coefficient)) throw new Undecided();
  }

  private powerOf(base: Series, exponent: Expr): Series {
    const count = smallInt(exponent);
    if (count !== null && count > 0 && count <= MULTIPLIED_OUT) {
      let product = base;
      for (let k = 1; k < count; k++) product = multiplySeries(product, base, this.length);
      return product;
    }
    const u = withoutZeros(base);
    if (u === null) {
      if (this.search.sign(exponent, this.scale.t) === 1) return constantSeries(zeroExpr);
      throw new NotReal();
    }
    const { first, delta } = splitFirst(u);
    if (count === null) this.requireRoot(first.coefficient, exponent);
    else this.requireSteady(first.coefficient);
    return timesTerm(binomialSeries(exponent, delta, this.length), {
      coefficient: this.settled(power(first.coefficient, exponent)),
      power: mul(exponent, first.power),
    });
  }

  /** What swings through 0 has no reciprocal that could be a coefficient. */
  private requireSteady(coefficient: Expr): void {
    if (this.search.swings(coefficient) && this.search.sign(coefficient, this.scale.t) === null)
      throw new Undecided();
  }

  /** Odd roots of negative numbers are real in the real mode. */
  private requireRoot(coefficient: Expr, exponent: Expr): void {
    const isOddRoot = exponent.k === "num" && exponent.q.d % 2n === 1n && casSettings.complex === "real";
    if (!isOddRoot) this.requirePositive(coefficient);
    else this.requireSteady(coefficient);
  }

  /** The root of a square comes back as an absolute value. */
  private settled(e: Expr): Expr {
    return containsCall(e, "abs") ? this.search.settle(e, this.scale.t) : e;
  }

  private wave(name: "sin" | "cos", u: Series): Series {
    const { infinite, constant, vanishing } = splitAtZero(u);
    const { size } = this.scale;
    const angle = simplifySum([
      constant,
      ...infinite.map((term) => mul(term.coefficient, power(eExpr, mul(minusOneExpr, term.power, size)))),
    ]);
    const waveOf = (wave: "sin" | "cos"): Expr =>
      infinite.length === 0 ? callFunction(wave, angle) : this.search.swing(callFunction(wave, angle));
    const small = timesTerm(vanishing, { coefficient: angleFactor(), power: zeroExpr });
    const part = (coefficients: (k: number) => Expr, factor: Expr): Series =>
      isZero(factor)
        ? constantSeries(zeroExpr)
        : timesTerm(compose(coefficients, small, this.length), { coefficient: factor, power: zeroExpr });
    // The theorems of addition, because the angle need not be small.
    const [sine, cosine] = [waveOf("sin"), waveOf("cos")];
    return addSeries(
      name === "sin"
        ? [part(cosineCoefficient, sine), part(sineCoefficient, cosine)]
        : [part(cosineCoefficient, cosine), part(sineCoefficient, negate(sine))],
      this.length,
    );
  }

  /** An integral without an antiderivative, as a function of its upper bound. */
  private integral([f, variable, from, to]: readonly Expr[]): Series {
    if (!f || !variable || !from || !to) throw new Undecided();
    if (!freeOf(f, this.scale.t) || !freeOf(from, this.scale.t)) throw new Undecided();
    const upTo = (bound: Expr): Expr =>
      sameExpr(bound, from) ? zeroExpr : callOf("integral", [f, variable, from, bound]);
    return this.taylor(upTo, this.of(to));
  }

  private taylor(build: (argument: Expr) => Expr, u: Series): Series {
    const { infinite, constant, vanishing } = splitAtZero(u);
    if (infinite.length > 0) throw new Undecided();
    const at = new Map([[ARGUMENT, constant]]);
    let derivative = build(sym(ARGUMENT));
    return compose(
      (k) => {
        if (k > 0) derivative = differentiate(derivative, ARGUMENT);
        const value = k > 0 ? autoSimplify(substitute(derivative, at)) : build(constant);
        if (value.k === "undef") throw new Undecided();
        return mul(reciprocalFactorial(k), value);
      },
      vanishing,
      this.length,
    );
  }
}
