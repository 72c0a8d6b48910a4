import {
  type CalcEnv,
  checkTimeBudget,
  DecNum,
  EVALUATION_MILLISECONDS,
  Evaluator,
  expectReal,
  isCalcError,
  parseInEnv,
  RootFinder,
  raiseCalcError,
  realValue,
  refineRoot,
  safeEval,
  solveFromGuess,
  tidyRoot,
  withTimeBudget,
} from "../../numeric/index.ts";
import { guardNumLib } from "./builtIns/index.ts";
import { type EditItems, isToken } from "./editor/items.ts";
import { openGroups, sourceOf } from "./editor/source.ts";

/** A side of an equation as a function of the unknown, with all digits. It fails where it has no real value. */
export type Side = (x: DecNum) => DecNum;

export interface Equation {
  readonly left: Side;
  /** Missing where an expression is solved for 0. */
  readonly right?: Side | undefined;
}

function sideOf(env: CalcEnv, items: EditItems, unknown: string): Side {
  const source = sourceOf(items) + ")".repeat(openGroups(items));
  if (source.includes("=")) return raiseCalcError("SYNTAX");
  const tree = parseInEnv(source, env);
  const evaluator = new Evaluator(env);
  return (x) => evaluator.withVar(unknown, realValue(x), () => expectReal(evaluator.ev(tree)));
}

/** A typed equation, or an expression that is to be 0. */
export function equationOf(env: CalcEnv, items: EditItems, unknown: string): Equation {
  const border = items.findIndex((item) => isToken(item, "="));
  if (border < 0) return { left: sideOf(env, items, unknown) };
  const right = items.slice(border + 1);
  return {
    left: sideOf(env, items.slice(0, border), unknown),
    right: right.length > 0 ? sideOf(env, right, unknown) : undefined,
  };
}

/**
 * Whether a point where f is almost 0 is a root. A curve that only sinks towards 0, such as 1/(x²+1), comes as
 * near to it far out, but goes on sinking on one side.
 */
function isRoot(f: (x: number) => number, x: number, guess: number): boolean {
  const heightAt = (at: number): number => {
    try {
      return f(at);
    } catch {
      return Number.NaN;
    }
  };
  const reach = 1e-3 * Math.max(1, Math.abs(x));
  const [before, behind] = [heightAt(x - reach), heightAt(x + reach)];
  if (before * behind < 0) return true;
  const height = Math.abs(heightAt(x));
  const rises = [before, behind].every((side) => Number.isNaN(side) || Math.abs(side) > height);
  return rises || heightAt(guess) === 0;
}

export const difference = ({ left, right }: Equation, x: DecNum): DecNum =>
  right ? left(x).minus(right(x)) : left(x);

/**
 * A root that lies nearer to the guess than the one found: from the top of a wave the search's first step leads
 * past thousands of them.
 */
function nearerRoot(f: (x: number) => number, guess: number, found: number): number | undefined {
  const finder = new RootFinder((x) => safeEval(f, x));
  const pointAt = (x: number) => ({ x, y: finder.f(x) });
  const start = pointAt(guess);
  const last = { above: start, below: start };
  const reach = Math.abs(found - guess);
  for (let offset = 1e-3 * Math.max(1, Math.abs(guess)); offset < reach; offset *= 1.6) {
    for (const side of ["above", "below"] as const) {
      const point = pointAt(side === "above" ? guess + offset : guess - offset);
      const root = point.y === 0 ? point : finder.between(last[side], point);
      if (root) return root.x;
      last[side] = point;
    }
  }
  return undefined;
}

function search(equation: Equation, guess: number): DecNum {
  const f = (x: number): number => difference(equation, new DecNum(x)).toNumber();
  const { x, leftMinusRight, bracketed } = guardNumLib(() => {
    const found = solveFromGuess(f, guess);
    const nearer = nearerRoot(f, guess, found.x);
    return nearer === undefined ? found : { x: nearer, leftMinusRight: f(nearer), bracketed: true };
  });
  const isNear = bracketed || Math.abs(leftMinusRight) < 1e-9 * Math.max(1, Math.abs(x));
  if (!isNear || !isRoot(f, x, guess)) return raiseCalcError("Can't Solve");
  return refineRoot((at) => difference(equation, at), new DecNum(tidyRoot(f, x)));
}

/** The root that the search finds from a guess. Without one, or when it takes too long: "Can't Solve". */
export function findRoot(equation: Equation, guess: number): DecNum {
  try {
    return withTimeBudget(EVALUATION_MILLISECONDS, () => {
      try {
        return search(equation, guess);
      } finally {
        checkTimeBudget();
      }
    });
  } catch (thrown) {
    if (isCalcError(thrown) && thrown.kind === "ITERATIONS") raiseCalcError("Can't Solve");
    throw thrown;
  }
}
