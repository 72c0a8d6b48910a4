import {
  autoSimplify,
  callOf,
  containsCall,
  divide,
  type Expr,
  isConstant,
  isZero,
  mapChildren,
  negate,
  numericSign,
  oneExpr,
  power,
  powOf,
  withSettings,
} from "../../../cas/index.ts";
import { withComplexAngles } from "./angles.ts";
import { angleFunctions, engineFunction } from "./functions.ts";
import { nameToSymbol } from "./names.ts";
import { onBothSides } from "./truth.ts";

/**
 * The engine takes every name for a real number, and a root for a power. Until their arguments are numbers, these are
 * calls of functions that it doesn't know.
 */
const ownNames: ReadonlyMap<string, string> = new Map(
  ["RE", "IM", "CONJ", "ABS", "XROOT"].map((name) => [engineFunction(name)!, nameToSymbol(name)]),
);
const engineNames: ReadonlyMap<string, string> = new Map([...ownNames].map(([engine, own]) => [own, engine]));

/** √(X²) is |X|, and √(eˣ) a power of e, only for a real X. No name of a person is like this one. */
export const OWN_POWER = `${nameToSymbol("")}^`;

const isWhole = (x: Expr): boolean => x.k === "num" && x.q.d === 1n;
const isOdd = (x: Expr): boolean => x.k === "num" && x.q.d === 1n && x.q.n % 2n !== 0n;

/** Whether the engine takes part of this for a positive number, as it is for a real name. */
function looksPositive(x: Expr): boolean {
  if (x.k === "mul") return x.a.some(looksPositive);
  if (x.k !== "pow") return false;
  return isConstant(x.b) ? !isConstant(x.e) : isWhole(x.e) && !isOdd(x.e);
}

/** An odd root of a negative number is real, though its power isn't. */
function rootOf([x, index]: readonly Expr[]): Expr {
  const [radicand, count] = [autoSimplify(x!), autoSimplify(index!)];
  if (isZero(count)) return callOf("root", [radicand, count]);
  const exponent = divide(oneExpr, count);
  const isReal = isOdd(count) && numericSign(radicand) === -1;
  return isReal ? negate(power(negate(radicand), exponent)) : power(radicand, exponent);
}

const engineCall = (own: string, args: readonly Expr[]): Expr =>
  own === OWN_POWER ? powOf(args[0]!, args[1]!) : callOf(engineNames.get(own)!, args);

const hasAngles = (e: Expr): boolean => [...angleFunctions].some((name) => containsCall(e, name));

function withCalls(e: Expr, isCallable: (arg: Expr) => boolean): Expr {
  const inside = mapChildren(e, (part) => withCalls(part, isCallable));
  if (inside.k === "pow") {
    if (isWhole(inside.e) || isConstant(inside.b)) return inside;
    return looksPositive(autoSimplify(inside.b)) ? callOf(OWN_POWER, [inside.b, inside.e]) : inside;
  }
  if (inside.k !== "fn") return inside;
  const own = ownNames.get(inside.f) ?? inside.f;
  if (own !== OWN_POWER && !engineNames.has(own)) return inside;
  if (!inside.a.every(isCallable)) return inside.f === own ? inside : callOf(own, inside.a);
  // The engine would take ASIN(2) for a real number.
  const args = inside.a.map((part) => withComplexAngles(part, false));
  return engineNames.get(own) === "root" ? rootOf(args) : engineCall(own, args);
}

/** With these functions waiting for names to get values, and those called whose arguments are numbers in any mode. */
export const waiting = (e: Expr): Expr =>
  withSettings({ complex: "rect" }, () => withCalls(e, (arg) => isConstant(arg) && !hasAngles(arg)));

/** The same for an expression that is being evaluated: the angle mode is known. */
export const evaluatedWaiting = (e: Expr): Expr =>
  withSettings({ complex: "rect" }, () => withCalls(onBothSides(e), isConstant));

export const simplifiedWaiting = (e: Expr): Expr => autoSimplify(waiting(onBothSides(e)));

/** For calculus, whose names do stand for real numbers. */
export function ofRealNames(e: Expr): Expr {
  const inside = mapChildren(e, ofRealNames);
  const isOwn = inside.k === "fn" && (inside.f === OWN_POWER || engineNames.has(inside.f));
  return isOwn ? engineCall(inside.f, inside.a) : inside;
}

/** What calculus answers: x^(1/3) is the real root there. */
export function withRealRoots(e: Expr): Expr {
  const inside = mapChildren(e, withRealRoots);
  if (inside.k !== "pow" || isConstant(inside.b)) return inside;
  const { b, e: exponent } = inside;
  const isRoot = exponent.k === "num" && exponent.q.n === 1n && exponent.q.d > 2n;
  return isRoot ? callOf("root", [b, divide(oneExpr, exponent)]) : inside;
}
