import { expandExpr } from "../factor/expand.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { mul } from "../simplify/product.ts";
import { type Expr, exactNum, halfExpr, minusOneExpr, sym } from "../tree/expr.ts";
import { ExprIndex } from "../tree/exprMap.ts";
import { freeVars, isConstant, substitute } from "../tree/traversal.ts";
import { type Complex, complexNaN } from "../values/complex.ts";
import { evalComplex, evalReal } from "../values/evaluate.ts";
import { integersIn, isNumberFamily } from "./parameters.ts";

const SAME = 1e-9;

const isClose = (a: number, b: number, scale: number): boolean => Math.abs(a - b) <= SAME * scale;

/** Two doubles near zero may well be different roots, so only their own size measures the distance. */
function isSameValue(a: Complex, b: Complex): boolean {
  const scale = Math.max(Math.hypot(a.re, a.im), Math.hypot(b.re, b.im));
  return isClose(a.re, b.re, scale) && isClose(a.im, b.im, scale);
}

/** Numbers in ascending order and once each, then general solutions and symbolic roots as they came. */
export function sortRoots(roots: readonly Expr[]): readonly Expr[] {
  const distinct = new ExprIndex();
  for (const root of roots) if (distinct.indexOf(root) < 0) distinct.push(root);
  const keyed = distinct.items.map((root) => ({
    root,
    value: isConstant(root) ? evalComplex(root) : complexNaN,
  }));
  const numbers = keyed.filter(({ value }) => Number.isFinite(value.re));
  const others = keyed.filter(({ value }) => !Number.isFinite(value.re));
  numbers.sort(({ value: a }, { value: b }) => {
    const scale = Math.max(Math.hypot(a.re, a.im), Math.hypot(b.re, b.im));
    return isClose(a.re, b.re, scale) ? a.im - b.im : a.re - b.re;
  });
  const kept: typeof numbers = [];
  for (const next of numbers) {
    const twin = kept.findIndex(({ value }) => isSameValue(value, next.value));
    if (twin < 0) kept.push(next);
    else if (kept[twin]!.root.k === "flt") kept[twin] = next;
  }
  return [...kept, ...others].map(({ root }) => root);
}

/** All values offset + k·period; a single number has the period 0. */
interface Family {
  readonly offset: number;
  readonly period: number;
}

export function familyOf(root: Expr): Family | null {
  const integers = integersIn(root);
  if (!isNumberFamily(root) || integers.length > 1) return null;
  const member = (k: number): number =>
    evalReal(integers.length === 0 ? root : substitute(root, new Map([[integers[0]!, exactNum(k)]])));
  const offset = member(0);
  const period = member(1) - offset;
  const isEven = isClose(member(2) - offset, 2 * period, Math.max(1, Math.abs(period)));
  return Number.isFinite(offset) && Number.isFinite(period) && isEven ? { offset, period } : null;
}

const MOST_MEMBERS = 400;
/** Where members of a family that isn't evenly spaced are looked for, and where they must have left the bounds. */
const NEAR = 200;
const FAR = [NEAR + 1, 2 * NEAR, 1e4, 1e6, 1e9];

/** The integers for which the members of 1/(πn) or √(πn) lie between two bounds; null when they may have no end. */
function unevenPlaces(numberAt: (k: number) => number, lo: number, hi: number): number[] | null {
  const sideOf = (k: number): number => {
    const value = numberAt(k);
    return value < lo ? -1 : value > hi ? 1 : Number.isNaN(value) ? Number.NaN : 0;
  };
  for (const direction of [1, -1]) {
    const [side, ...others] = FAR.map((k) => sideOf(direction * k));
    if (side === 0 || others.some((other) => !Object.is(other, side))) return null;
  }
  return Array.from({ length: 2 * NEAR + 1 }, (_, i) => i - NEAR).filter((k) => sideOf(k) === 0);
}

/** The members of a general solution between two bounds; null when they can't be listed. */
export function membersBetween(
  root: Expr,
  [lo, hi]: readonly [number, number],
  integer = integersIn(root)[0],
): readonly Expr[] | null {
  if (integer === undefined || freeVars(root).length > 1 || !Number.isFinite(hi - lo)) return null;
  const member = (k: number): Expr => substitute(root, new Map([[integer, exactNum(k)]]));
  const numberAt = (k: number): number => evalReal(member(k));
  const [offset, next, third] = [numberAt(0), numberAt(1), numberAt(2)] as [number, number, number];
  const period = next - offset;
  let places: number[] | null;
  if (isClose(third - offset, 2 * period, Math.max(1, Math.abs(period)))) {
    const ends = [(lo - offset) / period, (hi - offset) / period];
    const first = Math.ceil(Math.min(...ends) - 1e-9);
    const last = Math.floor(Math.max(...ends) + 1e-9);
    if (!(last - first <= MOST_MEMBERS)) return null;
    places = Array.from({ length: Math.max(0, last - first + 1) }, (_, i) => first + i);
  } else places = unevenPlaces(numberAt, lo, hi);
  return places?.map((k) => autoSimplify(member(k))) ?? null;
}

const isWhole = (x: number): boolean => Math.abs(x - Math.round(x)) <= SAME;

/** Every member of the narrow family is one of the wide family. */
export function covers(wide: Family, narrow: Family): boolean {
  if (wide.period === 0) return false;
  const steps = narrow.period / wide.period;
  return isWhole(steps) && isWhole((narrow.offset - wide.offset) / wide.period);
}

/** The same family, counted with another whole or half step. */
function recount(root: Expr, step: Expr): Expr {
  const [integer] = integersIn(root) as [string];
  return expandExpr(autoSimplify(substitute(root, new Map([[integer, mul(step, sym(integer))]]))));
}

/** General solutions that count upwards; two that lie half a period apart are one: ±π/4 + πn is π/4 + πn/2. */
function joinFamilies(roots: readonly Expr[]): readonly Expr[] {
  const joined = roots.map((given) => {
    const family = familyOf(given);
    return family && family.period < 0 ? recount(given, minusOneExpr) : given;
  });
  for (let place = 0; place < joined.length; place++) {
    const a = familyOf(joined[place]!);
    if (a === null || a.period === 0) continue;
    const twin = joined.findIndex((other, i) => {
      const b = i > place ? familyOf(other) : null;
      if (b === null || !isClose(a.period, b.period, a.period)) return false;
      const steps = (b.offset - a.offset) / a.period;
      return isWhole(2 * steps) && !isWhole(steps);
    });
    if (twin < 0) continue;
    const [first, second] = [joined[place]!, joined[twin]!];
    const isNearer = Math.abs(familyOf(second)!.offset) < Math.abs(a.offset);
    joined[place] = recount(isNearer ? second : first, halfExpr);
    joined.splice(twin, 1);
    place = -1;
  }
  return joined;
}

/** Leaves out the roots that a general solution among the others contains. */
export function dropSubsumedFamilies(roots: readonly Expr[]): readonly Expr[] {
  const left = roots.map((root) => ({ root, family: familyOf(root) }));
  for (const each of [...left]) {
    const { family } = each;
    if (family && left.some((other) => other !== each && other.family && covers(other.family, family)))
      left.splice(left.indexOf(each), 1);
  }
  return left.map(({ root }) => root);
}

/** The roots in order and once each, in as few general solutions as they take. */
export const tidyRoots = (roots: readonly Expr[]): readonly Expr[] =>
  joinFamilies(dropSubsumedFamilies(sortRoots(roots)));
