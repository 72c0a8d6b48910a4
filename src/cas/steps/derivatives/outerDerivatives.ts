/*
 * Maps the name of a function to a builder for its derivative by its own argument, along with the
 * key of the rule that covers it. The builder takes the inner expression u and leaves out the
 * derivative of u, which the caller has to multiply on when u is more than the bare variable. A
 * name without an entry has no rule.
 */
import { callFunction } from "../../simplify/functions.ts";
import { negate } from "../../simplify/product.ts";
import {
  type Expr,
  exactNum,
  fnOf,
  minusOneExpr,
  oneExpr,
  powOf,
  productOf,
  sumOf,
  twoExpr,
} from "../../tree/expr.ts";

export interface OuterDerivative {
  /**
   * Reported only when the argument is the variable itself; for a longer inner expression the
   * caller names the chain rule instead.
   */
  readonly ruleKey: "trigRule" | "logRule" | "invTrigRule";
  /** The derivative by the inner expression. */
  readonly of: (u: Expr) => Expr;
}

/**
 * As an exponent it stands for 1 over a square root, as the derivatives of asin and acos need.
 */
const minusHalf = exactNum(-1, 2);
const square = (u: Expr): Expr => powOf(u, twoExpr);
/**
 * The minus is a factor −1 in a sum, an ordinary node and not the written-out difference marker.
 */
const oneMinusSquare = (u: Expr): Expr => sumOf([oneExpr, productOf([minusOneExpr, square(u)])]);

const trig = (of: OuterDerivative["of"]): OuterDerivative => ({ ruleKey: "trigRule", of });
const logarithm = (of: OuterDerivative["of"]): OuterDerivative => ({ ruleKey: "logRule", of });
const inverse = (of: OuterDerivative["of"]): OuterDerivative => ({ ruleKey: "invTrigRule", of });

/** The table of derivatives in a textbook. */
export const outerDerivatives: ReadonlyMap<string, OuterDerivative> = new Map([
  ["sin", trig((u) => callFunction("cos", u))],
  ["cos", trig((u) => negate(callFunction("sin", u)))],
  ["tan", trig((u) => square(fnOf("sec", u)))],
  ["sec", trig((u) => productOf([fnOf("sec", u), fnOf("tan", u)]))],
  ["csc", trig((u) => productOf([minusOneExpr, fnOf("csc", u), fnOf("cot", u)]))],
  ["cot", trig((u) => productOf([minusOneExpr, square(fnOf("csc", u))]))],
  ["ln", logarithm((u) => powOf(u, minusOneExpr))],
  ["log", logarithm((u) => powOf(productOf([u, fnOf("ln", exactNum(10))]), minusOneExpr))],
  ["asin", inverse((u) => powOf(oneMinusSquare(u), minusHalf))],
  ["acos", inverse((u) => productOf([minusOneExpr, powOf(oneMinusSquare(u), minusHalf)]))],
  ["atan", inverse((u) => powOf(sumOf([oneExpr, square(u)]), minusOneExpr))],
]);
