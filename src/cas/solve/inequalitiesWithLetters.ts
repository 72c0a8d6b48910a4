/*
 * Solves equations and inequalities in x whose other letters stay symbolic, and gives up with null
 * as soon as a letter's unknown sign would matter. A single relation becomes a difference compared
 * with zero; an absolute value in it is split into two relations first, and the zeros then come
 * from solveZero. Polynomial differences get a sign table over the ordered zeros, others need a
 * slope of one proven sign. Compound conditions are solved part by part, except that an equation
 * inside an "and" supplies candidates that the remaining parts filter.
 */
import { differentiate } from "../calculus/differentiate.ts";
import { factorsIn } from "../calculus/factorsIn.ts";
import { expandExpr } from "../factor/expand.ts";
import { isIdenticallyZero } from "../matrices/zeroTest.ts";
import { coeffList } from "../polynomials/coefficients.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { divide, mul, negate } from "../simplify/product.ts";
import { mirrored, simplifyLogic, simplifyRelation } from "../simplify/relations.ts";
import { add, subtract } from "../simplify/sum.ts";
import { positiveSymbol } from "../tree/assumedSymbol.ts";
import { attempt } from "../tree/errors.ts";
import {
  type Expr,
  exactNum,
  halfExpr,
  type LogicOperator,
  oneExpr,
  type RelNode,
  relOf,
  sym,
  trueExpr,
  zeroExpr,
} from "../tree/expr.ts";
import { containsSymbol, freeOf, isConstant, substitute } from "../tree/traversal.ts";
import { provenSign, weakSign } from "../values/range.ts";
import { realOnly } from "./answer.ts";
import { cleanRoot } from "./cleanRoot.ts";
import { conjuncts } from "./inequalities.ts";
import { requirements, requirementsOfPart } from "./realDomain.ts";
import { buildIntervals } from "./signChart.ts";
import { signOfRadicalSum } from "./signOfRadicalSum.ts";
import { solveZero } from "./solveZero.ts";
import { equationToZero } from "./zerosOf.ts";

/**
 * A difference that coeffList doesn't read as a polynomial up to this degree goes to solveMonotone
 * instead of the sign table.
 */
const HIGHEST_DEGREE = 4;

/**
 * Tries the simplified form first, then the expanded one, where letters may cancel: (a + 1) − a
 * only shows its sign once a is gone. Sums of roots come last. null means undecided and must not
 * be read as 0.
 */
const signOf = (e: Expr): -1 | 0 | 1 | null => {
  const simplified = autoSimplify(e);
  const expanded = expandExpr(simplified);
  return provenSign(simplified) ?? provenSign(expanded) ?? signOfRadicalSum(expanded);
};

/** √a is real only where a isn't negative; that has to be known. */
const isSurelyReal = (e: Expr): boolean =>
  isConstant(e) ||
  (requirementsOfPart(e).every(({ of }) => weakSign(of) === 1) &&
    (e.k === "add" || e.k === "mul" ? e.a : e.k === "pow" ? [e.b] : []).every(isSurelyReal));

/** In ascending order; null when letters decide about it. */
function ordered(roots: readonly Expr[]): Expr[] | null {
  // Insertion sort by proven signs: the number of sorted roots below the new one is its index.
  // With a and a + 2 in place, a + 1 gives the signs 1 and −1 and goes to index 1. A difference of
  // 0 is refused like an unknown one, so the result ascends strictly.
  const sorted: Expr[] = [];
  for (const root of roots) {
    const signs = sorted.map((other) => signOf(subtract(root, other)));
    if (signs.some((sign) => sign !== 1 && sign !== -1)) return null;
    sorted.splice(signs.filter((sign) => sign === 1).length, 0, root);
  }
  return sorted;
}

/** One place in each interval that the points leave. */
function placesBetween(points: readonly Expr[]): Expr[] {
  const [first, last] = [points[0], points.at(-1)];
  // Without zeros the whole line is one interval, and 0 stands for it.
  if (first === undefined || last === undefined) return [zeroExpr];
  const inside = points.slice(1).map((point, i) => mul(halfExpr, add(points[i]!, point)));
  return [subtract(first, oneExpr), ...inside, add(last, oneExpr)];
}

function solvePolynomial(
  op: RelNode["op"],
  difference: Expr,
  x: string,
  roots: readonly Expr[],
): Expr | null {
  // A polynomial keeps its sign between neighbouring zeros, so one place tells for the whole
  // interval. For (x − a)·(x − a − 2) < 0 the places a − 1, a + 1 and a + 3 give the values 3, −1
  // and 3, so only the middle interval holds.
  const points = ordered(roots);
  const holds = (sign: -1 | 0 | 1): boolean => simplifyRelation(op, exactNum(sign), zeroExpr) === trueExpr;
  const signs =
    points && placesBetween(points).map((place) => signOf(substitute(difference, new Map([[x, place]]))));
  if (points === null || signs === null || !signs.every((sign) => sign === 1 || sign === -1)) return null;
  return buildIntervals(
    x,
    points,
    (signs as (-1 | 1)[]).map(holds),
    points.map(() => holds(0)),
  );
}

/** A function that only rises or only falls, such as e^x − a, where it is defined. */
function solveMonotone(op: RelNode["op"], difference: Expr, x: string, roots: readonly Expr[]): Expr | null {
  // One crossing is enough for a monotone function, so exactly one root is required. The domain
  // may only ask that x itself be positive or not negative; anything else could split the line
  // into pieces.
  const [root, ...others] = roots;
  const domain = requirements(difference, x);
  if (
    root === undefined ||
    others.length > 0 ||
    !domain.every(({ of, is }) => of === sym(x) && is !== "notZero") ||
    // a² solves √x = a only where a isn't negative.
    !isIdenticallyZero(autoSimplify(substitute(difference, new Map([[x, root]]))))
  )
    return null;
  const slope = differentiate(difference, x);
  // Within such a domain the slope matters for positive x only: 1/x, the slope of ln(x), has a
  // proven sign once x is known to be positive.
  const known = domain.length === 0 ? slope : substitute(slope, new Map([[x, positiveSymbol(x)]]));
  const direction = provenSign(autoSimplify(known));
  if (direction !== 1 && direction !== -1) return null;
  // A falling function turns the relation round: a − ln(x) > 0 holds below the root, not above it.
  const side = direction === 1 ? op : mirrored(op);
  const isAbove = side === ">" || side === "≥";
  // Above the root the domain is fulfilled anyway, since the root lies in it. Below, its limit has
  // to be said: ln(x) − a < 0 gives x > 0 and x < e^a.
  const bounds = isAbove
    ? []
    : domain.map(({ is }) => relOf(is === "positive" ? ">" : "≥", sym(x), zeroExpr));
  return simplifyLogic("and", [...bounds, relOf(side, sym(x), root)]);
}

/** |u| < t says that u lies between −t and t, and |u| > t that it doesn't, whatever t is. */
function withoutSize(relation: RelNode, difference: Expr, x: string): Expr | null {
  const term = (difference.k === "add" ? difference.a : [difference]).find((each) => containsSymbol(each, x));
  const size = term && factorsIn(term).find((factor) => factor.k === "fn" && factor.f === "abs");
  const scale = size ? divide(term, size) : zeroExpr;
  const sign = provenSign(scale);
  if (size?.k !== "fn" || !freeOf(scale, x) || (sign !== 1 && sign !== -1)) return null;
  // From scale·|u| + rest the bound is −rest/scale: 2·|x| − 6 < 0 has the term 2·|x|, the scale 2
  // and the bound 3. If x occurs in the rest too, the bound isn't free of x and the split is
  // refused.
  const bound = divide(subtract(term!, difference), scale);
  if (!freeOf(bound, x)) return null;
  const op = sign === 1 ? relation.op : mirrored(relation.op);
  const sides = [relOf(op, size.a[0]!, bound), relOf(mirrored(op), size.a[0]!, negate(bound))];
  return simplifyLogic(op === "<" || op === "≤" ? "and" : "or", sides);
}

function solveRelation(relation: RelNode, x: string): Expr | null {
  // From here on the relation reads "difference op 0", which is what the helpers expect.
  const difference = subtract(relation.a, relation.b);
  const cases = relation.op === "=" || relation.op === "≠" ? null : withoutSize(relation, difference, x);
  if (cases !== null) return solveWithLetters(cases, x);
  const found = solveZero(difference, x, realOnly);
  // A root that might not be real for some letters would make a false boundary, so one doubtful
  // root gives up the whole relation.
  if (found === null || found === "all" || !found.every(isSurelyReal)) return null;
  const roots = found.map((root) => cleanRoot(root, realOnly));
  if (relation.op === "=")
    return simplifyLogic(
      "or",
      roots.map((root) => relOf("=", sym(x), root)),
    );
  if (relation.op === "≠")
    return simplifyLogic(
      "and",
      roots.map((root) => relOf("≠", sym(x), root)),
    );
  return coeffList(expandExpr(difference), x, HIGHEST_DEGREE) === null
    ? solveMonotone(relation.op, difference, x, roots)
    : solvePolynomial(relation.op, difference, x, roots);
}

/** The solutions of an equation that also fulfil what else is asked; null when letters decide. */
function chooseRoots(equation: Expr, others: readonly Expr[], x: string): Expr | null {
  // The equation leaves only a few places, so the other conditions need a sign at each root and no
  // solution of their own.
  const roots = solveZero(equationToZero(equation), x, realOnly);
  if (roots === null || roots === "all") return null;
  const kept: Expr[] = [];
  for (const root of roots) {
    const signs = others.map((each) => {
      if (each.k !== "rel") return null;
      const sign = signOf(substitute(subtract(each.a, each.b), new Map([[x, root]])));
      return sign === null ? null : simplifyRelation(each.op, exactNum(sign), zeroExpr) === trueExpr;
    });
    // One condition that surely fails drops the root, even if another is undecided; hence this
    // test comes before the one for null.
    if (signs.includes(false)) continue;
    if (signs.includes(null)) return null;
    kept.push(relOf("=", sym(x), cleanRoot(root, realOnly)));
  }
  return simplifyLogic("or", kept);
}

/** An interval begins with its lower end, and what lies outside with the left part. */
export function inOrder(op: LogicOperator, parts: readonly Expr[]): Expr {
  // Only the order of the parts changes: x < b and x > a becomes x > a and x < b, while an "or"
  // puts x < a first.
  const isFirst = (each: Expr): boolean =>
    each.k === "rel" && (op === "and" ? [">", "≥"] : ["<", "≤"]).includes(each.op);
  return simplifyLogic(op, [...parts.filter(isFirst), ...parts.filter((each) => !isFirst(each))]);
}

/**
 * Conditions on x with other letters in them, where those leave no doubt: x − a > 0 is x > a, and a·x < b is
 * x < b/a for a positive a. null otherwise.
 */
export function solveWithLetters(condition: Expr, x: string): Expr | null {
  return attempt(() => {
    if (condition.k === "rel") return solveRelation(condition, x);
    if (condition.k !== "logic") return null;
    const equation = conjuncts(condition).find((each) => each.k === "rel" && each.op === "=");
    if (condition.op === "and" && equation !== undefined)
      return chooseRoots(
        equation,
        conjuncts(condition).filter((each) => each !== equation),
        x,
      );
    // Each part is solved by itself, and one undecided part leaves the whole condition undecided,
    // as a partial answer would be wrong.
    const parts = condition.a.map((each) => solveWithLetters(each, x));
    return parts.includes(null) ? null : inOrder(condition.op, parts as Expr[]);
  });
}
