import {
  type CalcEnv,
  checkTimeBudget,
  compileOrEvaluate,
  type DecNum,
  EVALUATION_MILLISECONDS,
  Evaluator,
  type ExprNode,
  expectReal,
  isCalcError,
  parseInEnv,
  type RealFunction,
  raiseCalcError,
  realValue,
  rootNear,
  subDec,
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
  /** What is to be 0, in doubles: fast, and good enough to look for a place. */
  readonly inDoubles: RealFunction;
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
  const inDoubles = (tree: ExprNode): RealFunction => compileOrEvaluate(tree, unknown, evaluator);
  const left = treeOf(env, border < 0 ? items : items.slice(0, border));
  if (!hasRight) return { left: sideOf(left), inDoubles: inDoubles(left) };
  const right = treeOf(env, items.slice(border + 1));
  const whole: ExprNode = { t: "bin", op: "-", a: left, b: right };
  return { left: sideOf(left), right: sideOf(right), inDoubles: inDoubles(whole) };
}

export const difference = ({ left, right }: Equation, x: DecNum): DecNum =>
  right ? subDec(left(x), right(x)) : left(x);

function search(equation: Equation, guess: number): DecNum {
  const { root } = guardNumLib(() => rootNear((x) => difference(equation, x), equation.inDoubles, guess));
  return root ?? raiseCalcError("NO SIGN CHG");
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
