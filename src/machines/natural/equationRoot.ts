import {
  type CalcEnv,
  checkTimeBudget,
  DecNum,
  EVALUATION_MILLISECONDS,
  Evaluator,
  type ExprNode,
  expectReal,
  isCalcError,
  parseInEnv,
  RootFinder,
  raiseCalcError,
  realValue,
  refineRoot,
  requireApart,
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
  /** What is to be 0. */
  readonly whole: ExprNode;
  readonly sideOf: (tree: ExprNode) => Side;
}

function treeOf(env: CalcEnv, items: EditItems): ExprNode {
  const source = sourceOf(items) + ")".repeat(openGroups(items));
  return source.includes("=") ? raiseCalcError("SYNTAX") : parseInEnv(source, env);
}

/** A typed equation, or an expression that is to be 0. */
export function equationOf(env: CalcEnv, items: EditItems, unknown: string): Equation {
  const evaluator = new Evaluator(env);
  const sideOf =
    (tree: ExprNode): Side =>
    (x) =>
      evaluator.withVar(unknown, realValue(x), () => expectReal(evaluator.ev(tree)));
  const border = items.findIndex((item) => isToken(item, "="));
  const hasRight = border >= 0 && border < items.length - 1;
  const left = treeOf(env, border < 0 ? items : items.slice(0, border));
  if (!hasRight) return { left: sideOf(left), whole: left, sideOf };
  const right = treeOf(env, items.slice(border + 1));
  const whole: ExprNode = { t: "bin", op: "-", a: left, b: right };
  return { left: sideOf(left), right: sideOf(right), whole, sideOf };
}

export const difference = ({ left, right }: Equation, x: DecNum): DecNum =>
  right ? left(x).minus(right(x)) : left(x);

/** As a part of a ten-millionth: a sum of decimals that cancels to less than 10⁻²⁵ of its terms is 0. */
const ROUNDING = 1e-17;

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
  const compile = (tree: ExprNode) => {
    const side = equation.sideOf(tree);
    return (x: number) => side(new DecNum(x)).toNumber();
  };
  const root = guardNumLib(() => {
    const found = solveFromGuess(f, guess);
    const nearer = nearerRoot(f, guess, found.x);
    const nearest = nearer === undefined ? found : { x: nearer, leftMinusRight: f(nearer), bracketed: true };
    requireRoot(f, nearest);
    requireApart(equation.whole, compile, nearest.x, ROUNDING);
    return tidyRoot(f, nearest.x);
  });
  return refineRoot((at) => difference(equation, at), new DecNum(root));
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
