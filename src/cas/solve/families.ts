import { type Expr, exactNum } from "../tree/expr.ts";
import { ExprIndex } from "../tree/exprMap.ts";
import { isConstant, substitute } from "../tree/traversal.ts";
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

const isWhole = (x: number): boolean => Math.abs(x - Math.round(x)) <= SAME;

function covers(wide: Family, narrow: Family): boolean {
  if (wide.period === 0) return false;
  const steps = narrow.period / wide.period;
  return isWhole(steps) && isWhole((narrow.offset - wide.offset) / wide.period);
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
