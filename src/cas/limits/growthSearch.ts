import { callFunction } from "../simplify/functions.ts";
import { divide, negate } from "../simplify/product.ts";
import { type Expr, eExpr, oneExpr, sym, zeroExpr } from "../tree/expr.ts";
import { ExprIndex, ExprMap } from "../tree/exprMap.ts";
import { isSearchOver } from "../tree/searchTime.ts";
import { children, freeOf, replaceSubexpr, symbolSet } from "../tree/traversal.ts";
import { definiteSign } from "./definiteSign.ts";
import { Expansion, type Scale } from "./expansion.ts";
import { slowerVariable } from "./growingVariables.ts";
import { type Series, signOfPower, withoutZeros } from "./series.ts";
import { settleFarOut } from "./settle.ts";
import { SwingingValues } from "./swingingValues.ts";
import { NeedsMoreTerms, Undecided } from "./undecided.ts";

/**
 * What a function tends to while its variable grows. A finite value may hold swinging symbols: then the
 * function never settles on one number.
 */
export type Tendency =
  | { readonly kind: "finite"; readonly value: Expr }
  | { readonly kind: "infinite"; readonly sign: -1 | 1 }
  /** It reaches beyond every bound and comes back again and again. */
  | { readonly kind: "unbounded" };

/** coefficient·ω^power, and the variable that the coefficient still depends on. */
interface Leader {
  readonly coefficient: Expr;
  readonly power: Expr;
  readonly t: string;
}

const SHORTEST_SERIES = 4;
const LONGEST_SERIES = 64;
const DEEPEST = 40;

/**
 * Limits by comparing growth: the fastest exponential of a function, or its variable, is the scale in which the
 * function becomes a series; its first term decides, or leaves a coefficient that grows more slowly.
 */
export class GrowthSearch {
  private readonly swinging = new SwingingValues();
  private readonly leaders = new ExprMap<Leader | null>();
  private readonly tendencies = new ExprMap<Tendency>();
  private depth = 0;

  /** Rewrites the functions that have no series far out. Everything else here expects such an expression. */
  settle(e: Expr, t: string): Expr {
    return settleFarOut(e, t, this);
  }

  limit(e: Expr, t: string): Tendency {
    if (freeOf(e, t)) return { kind: "finite", value: e };
    const known = this.tendencies.get(e);
    if (known) return known;
    const found = this.findLimit(e, t);
    this.tendencies.set(e, found);
    return found;
  }

  private findLimit(e: Expr, t: string): Tendency {
    const leader = this.leaderOf(e, t);
    if (leader === null) return { kind: "finite", value: zeroExpr };
    const { coefficient, power } = leader;
    const direction = signOfPower(power);
    if (direction > 0) return { kind: "finite", value: zeroExpr };
    if (direction === 0) return this.limit(coefficient, leader.t);
    const last = this.lastCoefficient(coefficient, leader.t);
    const sign = definiteSign(last, this.isSwing);
    if (sign === 1 || sign === -1) return { kind: "infinite", sign };
    if (this.swinging.hasBothSigns(last)) return { kind: "unbounded" };
    throw new Undecided();
  }

  finiteLimit(e: Expr, t: string): Expr {
    const tendency = this.limit(e, t);
    if (tendency.kind !== "finite" || this.swings(tendency.value)) throw new Undecided();
    return tendency.value;
  }

  /** The sign that the function keeps from some point on; null when that depends on symbols or never ends. */
  sign(e: Expr, t: string): -1 | 0 | 1 | null {
    return definiteSign(this.lastCoefficient(e, t), this.isSwing);
  }

  /** What is left when all growth is taken out of the function. */
  private lastCoefficient(e: Expr, t: string): Expr {
    if (freeOf(e, t)) return e;
    const leader = this.leaderOf(e, t);
    return leader === null ? zeroExpr : this.lastCoefficient(leader.coefficient, leader.t);
  }

  private leaderOf(e: Expr, t: string): Leader | null {
    if (e.k === "sym") return { coefficient: oneExpr, power: exactMinusOne, t };
    const known = this.leaders.get(e);
    if (known !== undefined) return known;
    if (this.depth > DEEPEST || isSearchOver()) throw new Undecided();
    this.depth++;
    try {
      const found = this.findLeader(e, this.scaleOf(e, t));
      this.leaders.set(e, found);
      return found;
    } finally {
      this.depth--;
    }
  }

  private findLeader(e: Expr, scale: Scale): Leader | null {
    const first = this.expand(e, scale, withoutZeros)?.terms[0];
    if (first === undefined) return null;
    const { t } = scale;
    if (scale.members !== null) return { ...first, t };
    const slower = slowerVariable(t);
    const coefficient = replaceSubexpr(first.coefficient, scale.size, sym(slower));
    if (!freeOf(coefficient, t)) throw new Undecided();
    return { ...first, coefficient, t: slower };
  }

  /** Asks a series for something, with more and more terms until it can answer. */
  expand<Answer>(e: Expr, scale: Scale, ask: (series: Series) => Answer, start = SHORTEST_SERIES): Answer {
    for (let length = start; length <= LONGEST_SERIES; length *= 2) {
      try {
        return ask(new Expansion(this, scale, length).of(e));
      } catch (failure) {
        if (!(failure instanceof NeedsMoreTerms)) throw failure;
      }
    }
    throw new Undecided();
  }

  /** The fastest exponential in the expression, or the variable where that is faster. */
  scaleOf(e: Expr, t: string): Scale {
    const byVariable: Scale = { t, size: callFunction("ln", sym(t)), members: null };
    let fastest = byVariable.size;
    let members: { node: Expr; size: Expr }[] = [];
    for (const node of exponentials(e, t).items) {
      const exponent = (node as Expr & { k: "pow" }).e;
      const tendency = this.limit(exponent, t);
      if (tendency.kind === "unbounded") throw new Undecided();
      if (tendency.kind === "finite") continue;
      const size = tendency.sign > 0 ? exponent : negate(exponent);
      const comparison = this.limit(divide(size, fastest), t);
      if (comparison.kind === "unbounded") throw new Undecided();
      if (comparison.kind === "infinite") {
        fastest = size;
        members = [];
      } else if (comparison.value === zeroExpr) continue;
      members.push({ node, size });
    }
    if (fastest === byVariable.size) return byVariable;
    // The smallest exponent holds none of the other exponentials.
    const { size } = members.reduce((least, member) => (member.size.size < least.size.size ? member : least));
    const index = new ExprIndex();
    for (const { node } of members) index.push(node);
    return { t, size, members: index };
  }

  readonly isSwing = (name: string): boolean => this.swinging.has(name);

  /** Holds a part that never comes to rest. */
  swings(e: Expr): boolean {
    return !this.swinging.isEmpty && [...symbolSet(e)].some(this.isSwing);
  }

  /** A symbol between −1 and 1 in place of an expression that never settles. */
  swing(e: Expr): Expr {
    return this.swinging.symbolFor(e);
  }

  neverSettles(value: Expr): boolean {
    return this.swinging.varies(value);
  }
}

const exactMinusOne = negate(oneExpr);

/** Every e^u in which u depends on t. */
function exponentials(e: Expr, t: string, found = new ExprIndex()): ExprIndex {
  if (freeOf(e, t)) return found;
  if (e.k === "pow" && e.b === eExpr && found.indexOf(e) < 0) found.push(e);
  for (const child of children(e)) exponentials(child, t, found);
  return found;
}
