import { differentiate } from "../../calculus/differentiate.ts";
import { divide, factorsOf } from "../../simplify/product.ts";
import { subtract } from "../../simplify/sum.ts";
import { type Expr, isZero, minusOneExpr, powOf, productOf, sym } from "../../tree/expr.ts";
import { freeOf, replaceSubexpr, substitute } from "../../tree/traversal.ts";
import { slopeIntercept } from "../derivatives/slopeIntercept.ts";
import { tryExactValue } from "../engine.ts";

/** The expression that gets a name of its own, and the integrand in terms of that name. */
export interface FoundSubstitution {
  readonly inner: Expr;
  readonly body: Expr;
}

/** What stands inside a function, a bracket or an exponent; a linear inside needs no substitution. */
function insideOf(factor: Expr, x: string): Expr | null {
  let inside: Expr | null = null;
  if (factor.k === "fn" && factor.a.length === 1) inside = factor.a[0]!;
  else if (factor.k === "pow" && freeOf(factor.e, x)) inside = factor.b.k === "add" ? factor.b : null;
  else if (factor.k === "pow" && freeOf(factor.b, x)) inside = factor.e;
  return inside && !freeOf(inside, x) && !slopeIntercept(inside, x) ? inside : null;
}

/** Functions that may stand beside their own derivative: ln(x)/x, sin(x)^2·cos(x), (1 − cos(x)^2)·sin(x). */
function functionsIn(factor: Expr, x: string): readonly Expr[] {
  if (factor.k === "add" || factor.k === "mul") return factor.a.flatMap((term) => functionsIn(term, x));
  if (factor.k === "pow" && freeOf(factor.e, x)) return functionsIn(factor.b, x);
  return factor.k === "fn" && factor.a.length === 1 && !freeOf(factor, x) ? [factor] : [];
}

/** An inner expression whose derivative makes up the rest of the integrand. */
export function findUSubstitution(f: Expr, x: string, name: string): FoundSubstitution | null {
  const factors = factorsOf(f);
  const insides = factors.map((factor) => insideOf(factor, x));
  const functions = factors.length > 1 ? factors.flatMap((factor) => functionsIn(factor, x)) : [];
  for (const inner of [...insides, ...functions]) {
    const slope = inner && differentiate(inner, x);
    if (!slope || isZero(slope)) continue;
    const rest = tryExactValue(productOf([f, powOf(slope, minusOneExpr)]));
    const body = rest && tryExactValue(replaceSubexpr(rest, inner, sym(name)));
    if (body && freeOf(body, x)) return { inner, body };
  }
  return null;
}

/** x·√(x + 1): the bracket gets the name, and x is written in terms of it. */
export function findBracketSubstitution(f: Expr, x: string, name: string): FoundSubstitution | null {
  for (const bracket of factorsOf(f)) {
    const linear = bracket.k === "pow" && bracket.b.k === "add" ? slopeIntercept(bracket.b, x) : null;
    if (bracket.k !== "pow" || !linear) continue;
    const [slope, intercept] = linear;
    const u = sym(name);
    const old = new Map([[x, divide(subtract(u, intercept), slope)]]);
    const factors = factorsOf(f).map((factor) =>
      factor === bracket ? powOf(u, bracket.e) : substitute(factor, old),
    );
    const body = tryExactValue(divide(productOf(factors), slope));
    if (body) return { inner: bracket.b, body };
  }
  return null;
}
