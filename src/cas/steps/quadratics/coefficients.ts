import { type Rational, rat, ratMul, ratSub } from "../../numbers/rational.ts";

/** Of a·x² + b·x + c, in the order of a polynomial's coefficients. */
export type Coefficients = readonly [c: Rational, b: Rational, a: Rational];

export const discriminantOf = ([c, b, a]: Coefficients): Rational =>
  ratSub(ratMul(b, b), ratMul(rat(4), ratMul(a, c)));
