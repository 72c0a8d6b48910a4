import { type DecNum, type Evaluator, type ExprNode, expectReal, realValue } from "../../../numeric/index.ts";

/** A function as the integral takes it: exact in its argument, since ends and poles are close. */
export type FunctionOfX = (x: DecNum) => number;

export type DecimalFunction = (x: DecNum) => DecNum;

/** An expression in X as a function. It fails where the expression has no real value. */
export function functionOfX(expression: ExprNode, evaluator: Evaluator): DecimalFunction {
  return (x) => evaluator.withVar("X", realValue(x), () => expectReal(evaluator.ev(expression)));
}
