import type { RealFunction } from "../../numeric/index.ts";
import { type Expr, sym } from "../tree/expr.ts";
import { freeVars, mapChildren } from "../tree/traversal.ts";
import { areaBelow } from "./area.ts";
import { compileReal, evalReal, type Variables } from "./evaluate.ts";

interface Integral {
  readonly body: Expr;
  readonly letter: string;
  readonly lower: Expr;
  readonly upper: Expr;
}

function readIntegral(x: Expr): Integral | null {
  if (x.k !== "fn" || (x.f !== "integral" && x.f !== "nint")) return null;
  const [body, letter, lower, upper] = x.a;
  return body && letter?.k === "sym" && lower && upper ? { body, letter: letter.s, lower, upper } : null;
}

/** A name that nobody can type. */
const placeName = (index: number): string => `_integral${index}`;

/** The expression with a letter in place of each integral that has no formula, and these integrals. */
function takeIntegrals(expr: Expr): { readonly rest: Expr; readonly integrals: readonly Integral[] } {
  const integrals: Integral[] = [];
  const take = (x: Expr): Expr => {
    const integral = readIntegral(x);
    return integral ? sym(placeName(integrals.push(integral) - 1)) : mapChildren(x, take);
  };
  return { rest: take(expr), integrals };
}

/** A curve has hundreds of points. With ∫(sin(1/t),t,0,x) they would take half a minute. */
const MOST_CALLS = 4000;

function areaOf({ body, letter, lower, upper }: Integral, values: Variables): number {
  const [from, to] = [evalReal(lower, values), evalReal(upper, values)];
  const f = compileReal(body, letter, values);
  let calls = 0;
  const area = areaBelow((t) => (++calls > MOST_CALLS ? Number.NaN : f(t)), from, to);
  return calls > MOST_CALLS || area === null ? Number.NaN : area;
}

/** A real function, also of an expression such as ∫(e^(−t²),t,0,x). */
export function compileWithIntegrals(expr: Expr, variable: string): RealFunction {
  const { rest, integrals } = takeIntegrals(expr);
  if (integrals.length === 0) return compileReal(expr, variable);
  return (x) => {
    const values = new Map([[variable, x]]);
    const found = integrals.map((integral) => areaOf(integral, values));
    return evalReal(rest, new Map([...values, ...found.map((value, i) => [placeName(i), value] as const)]));
  };
}

/** The names that need a value. The t of ∫(e^(−t²),t,0,x) doesn't. */
export function namesToKnow(expr: Expr): string[] {
  const { rest, integrals } = takeIntegrals(expr);
  const places = new Set(integrals.map((_, i) => placeName(i)));
  return [
    ...freeVars(rest).filter((name) => !places.has(name)),
    ...integrals.flatMap(({ body, letter, lower, upper }) => [
      ...freeVars(body).filter((name) => name !== letter),
      ...freeVars(lower),
      ...freeVars(upper),
    ]),
  ];
}
