import { ratSign } from "../numbers/rational.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { callFunction } from "../simplify/functions.ts";
import { add, subtract } from "../simplify/sum.ts";
import { attempt } from "../tree/errors.ts";
import { type Expr, oneExpr, type PowNode } from "../tree/expr.ts";
import { children, containsSymbol, hasFloat, isConstant, substitute } from "../tree/traversal.ts";
import { evalReal } from "../values/evaluate.ts";
import { functionsWhere } from "../values/functionTable.ts";
import { provenSign } from "../values/range.ts";
import { realOnly } from "./answer.ts";
import { almostVanishes } from "./nearRoot.ts";
import { solveZero } from "./solveZero.ts";

/** What a part of an expression must be for the whole to have a real value. */
export interface Requirement {
  readonly of: Expr;
  readonly is: "positive" | "notNegative" | "notZero";
}

const positive = (of: Expr): Requirement => ({ of, is: "positive" });
const notNegative = (of: Expr): Requirement => ({ of, is: "notNegative" });
const notZero = (of: Expr): Requirement => ({ of, is: "notZero" });

const belowOne = (u: Expr): Expr => subtract(oneExpr, u);
const aboveMinusOne = (u: Expr): Expr => add(oneExpr, u);

const requirementsOfCalls = new Map<string, (u: Expr, base: Expr | undefined) => Requirement[]>([
  ["ln", (u) => [positive(u)]],
  ["log", (u, base) => [positive(u), ...(base ? [positive(base), notZero(subtract(base, oneExpr))] : [])]],
  ["asin", (u) => [notNegative(belowOne(u)), notNegative(aboveMinusOne(u))]],
  ["acos", (u) => [notNegative(belowOne(u)), notNegative(aboveMinusOne(u))]],
  ["acosh", (u) => [notNegative(subtract(u, oneExpr))]],
  ["atanh", (u) => [positive(belowOne(u)), positive(aboveMinusOne(u))]],
  ["tan", (u) => [notZero(callFunction("cos", u))]],
  ["sec", (u) => [notZero(callFunction("cos", u))]],
  ["cot", (u) => [notZero(callFunction("sin", u))]],
  ["csc", (u) => [notZero(callFunction("sin", u))]],
]);

function requirementsOfPower({ b, e }: PowNode, x?: string): Requirement[] {
  if (e.k === "num") {
    const isReciprocal = ratSign(e.q) < 0;
    if (e.q.d % 2n === 0n) return [isReciprocal ? positive(b) : notNegative(b)];
    return isReciprocal ? [notZero(b)] : [];
  }
  if (e.k === "flt") return Number.isInteger(e.v) ? [] : [e.v < 0 ? positive(b) : notNegative(b)];
  // x^a may have any whole a; nothing is asked of x then.
  return isConstant(e) || (x !== undefined && containsSymbol(e, x)) ? [positive(b)] : [];
}

/** What a power or a call asks of its own arguments, or of those with x. */
export function requirementsOfPart(part: Expr, x?: string): Requirement[] {
  const found =
    part.k === "pow"
      ? requirementsOfPower(part, x)
      : part.k === "fn"
        ? (requirementsOfCalls.get(part.f)?.(part.a[0]!, part.a[1]) ?? [])
        : [];
  return x === undefined ? found : found.filter(({ of }) => containsSymbol(of, x));
}

export function requirements(e: Expr, x: string): readonly Requirement[] {
  if (!containsSymbol(e, x)) return [];
  return [...requirementsOfPart(e, x), ...children(e).flatMap((child) => requirements(child, x))];
}

/** The constant places where the real domain of an expression may begin or end; null when some are unknown. */
export function domainBoundaries(e: Expr, x: string, options = realOnly): readonly Expr[] | null {
  const found: Expr[] = [];
  for (const { of } of requirements(e, x)) {
    const roots = solveZero(of, x, options, 5);
    if (roots === null) return null;
    if (roots !== "all") found.push(...roots);
  }
  return found;
}

/** The single places among them that can be found, for a search that also does without the others. */
export function knownBoundaries(e: Expr, x: string): readonly number[] {
  const roots = requirements(e, x).map(({ of }) => solveZero(of, x, { ...realOnly, certain: true }, 5));
  const places = roots.flatMap((found) => (found === null || found === "all" ? [] : found));
  return [...new Set(places.filter(isConstant).map((place) => evalReal(place)))].filter(Number.isFinite);
}

/** The sign of a part at a place. Next to a zero a float place decides nothing, so it counts as the zero. */
export function signAt(part: Expr, x: string, place: Expr): -1 | 0 | 1 | null {
  if (hasFloat(place) && almostVanishes(part, x, place)) return 0;
  return attempt(() => provenSign(autoSimplify(substitute(part, new Map([[x, place]])))));
}

/** Whether a part with this sign is what it must be; null when the sign isn't known. */
export function isMet({ is }: Requirement, sign: -1 | 0 | 1 | null): boolean | null {
  // A denominator with letters is taken to be something, as in x = −b/a.
  if (sign === null) return is === "notZero" ? true : null;
  return is === "notZero" ? sign !== 0 : is === "positive" ? sign > 0 : sign >= 0;
}

/** Whether all that is required holds at the place; null when other symbols decide that. */
export function areMet(required: readonly Requirement[], x: string, place: Expr): boolean | null {
  let isKnown = true;
  for (const each of required) {
    const verdict = isMet(each, signAt(each.of, x, place));
    if (verdict === false) return false;
    if (verdict === null) isKnown = false;
  }
  return isKnown ? true : null;
}

/** Whether the expression has a real value at the place; null when other symbols decide that. */
export function domainOk(e: Expr, x: string, place: Expr): boolean | null {
  return areMet(requirements(e, x), x, place);
}

const hasPowerOfItself = (e: Expr, x: string): boolean =>
  containsSymbol(e, x) &&
  ((e.k === "pow" && containsSymbol(e.e, x)) || children(e).some((child) => hasPowerOfItself(child, x)));

/**
 * The same, but certain. A power like x^x asks for x > 0 in general, though (−1)^(−1) has a value, too: there the
 * exact place decides.
 */
export function isDefinedAt(e: Expr, x: string, place: Expr): boolean {
  if (domainOk(e, x, place) === true) return true;
  if (hasFloat(place) || !hasPowerOfItself(e, x)) return false;
  const value = attempt(() => autoSimplify(substitute(e, new Map([[x, place]]))));
  return value !== null && isConstant(value) && Number.isFinite(evalReal(value));
}

const BREAKING = functionsWhere(({ breaks }) => breaks !== undefined);

/** The expression may change its sign without passing through zero or a pole. */
export function hasJumps(e: Expr, x: string): boolean {
  return (
    containsSymbol(e, x) &&
    ((e.k === "fn" && BREAKING.has(e.f)) || children(e).some((child) => hasJumps(child, x)))
  );
}
