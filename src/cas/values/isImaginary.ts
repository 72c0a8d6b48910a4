import type { Expr } from "../tree/expr.ts";
import { withSettings } from "../tree/settings.ts";
import type { Complex } from "./complex.ts";
import { evalComplex, type Variables } from "./evaluate.ts";

const ROUNDING = 1e-9;

/** Real functions have no value at all beyond their domain, where the complex ones go on. */
function valueAt(e: Expr, at: Variables): Complex {
  const value = evalComplex(e, at);
  return Number.isNaN(value.re) ? withSettings({ complex: "rect" }, () => evalComplex(e, at)) : value;
}

/** Whether the value isn't real; null when doubles can't tell. A large term doesn't hide what a small one lacks. */
export function isImaginary(f: Expr, at: Variables): boolean | null {
  const terms = (f.k === "add" ? f.a : [f]).map((term) => valueAt(term, at));
  if (terms.some(({ re, im }) => Number.isNaN(re) || !Number.isFinite(im))) return null;
  if (terms.every(({ re, im }) => re === 0 && im === 0)) return null;
  const parts = terms.map(({ re, im }) => (Math.abs(im) > ROUNDING * Math.abs(re) ? im : 0));
  const [sum, size] = parts.reduce(([s, t], im) => [s + im, t + Math.abs(im)], [0, 0]) as [number, number];
  return Math.abs(sum) > ROUNDING * size;
}
