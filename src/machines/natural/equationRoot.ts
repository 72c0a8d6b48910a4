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
  requireRoot,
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
  const { x } = guardNumLib(() => {
    const found = solveFromGuess(f, guess);
    const nearer = nearerRoot(f, guess, found.x);
    const root = nearer === undefined ? found : { x: nearer, leftMinusRight: f(nearer), bracketed: true };
    requireRoot(f, root);
    return root;
  });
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
    if (isCalcError(thrown) && ["ITERATIONS", "NO SIGN CHG"].includes(thrown.kind))
      raiseCalcError("Can't Solve");
    throw thrown;
  }
}
