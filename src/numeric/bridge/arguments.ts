import type { DecNum } from "../decimal.ts";
import { isCalcError, raiseCalcError } from "../errors.ts";
import { compileFloat, type Evaluator, type ExprNode, expectReal } from "../language/index.ts";
import { checkTimeBudget } from "../timeBudget.ts";
import { realValue } from "../values.ts";
import { realToDouble } from "./doubles.ts";

export function boundVariableName(node: ExprNode): string {
  return node.t === "var" ? node.name : raiseCalcError("SYNTAX", node.pos);
}

export function evalWithBinding(node: ExprNode, name: string, value: DecNum, evaluator: Evaluator): DecNum {
  checkTimeBudget();
  return expectReal(evaluator.withVar(name, realValue(value), () => evaluator.ev(node)));
}

/** What evaluating the expression would report as well, and a search would hide behind an error of its own. */
const LASTING_FAILURES = ["UNDEFINED", "SYNTAX"];

/** The expression as a function of doubles: compiled, or evaluated in decimals where it can't be compiled. */
export function compileOrEvaluate(node: ExprNode, name: string, evaluator: Evaluator): (x: number) => number {
  const fn = compileOrInterpret(node, name, evaluator);
  return (x) => {
    checkTimeBudget();
    return fn(x);
  };
}

function compileOrInterpret(node: ExprNode, name: string, evaluator: Evaluator): (x: number) => number {
  try {
    return compileFloat(node, evaluator.env, name);
  } catch (failure) {
    if (!isCalcError(failure) || LASTING_FAILURES.includes(failure.kind)) throw failure;
    return (x) => {
      try {
        return realToDouble(evaluator.withVar(name, realValue(x), () => evaluator.ev(node)));
      } catch {
        return Number.NaN;
      }
    };
  }
}
