import { partFactor, sidesMerge } from "../analysis/sidesMerge.ts";
import { raiseCalcError } from "../errors.ts";
import { type ExprNode, withParts } from "../language/index.ts";

/** Numbers and variables are exact, and with an exponent that is no whole number any more powers wouldn't be real. */
const isRounded = ({ t }: ExprNode): boolean => t === "bin" || t === "post" || t === "call";

/** Throws where the difference of two sides is 0 at x only for want of digits. */
export function requireApart(
  difference: ExprNode,
  compile: (node: ExprNode) => (x: number) => number,
  x: number,
  rounding?: number,
): void {
  const variantOf = (seed: number) => {
    const change = (node: ExprNode): ExprNode => {
      const part = withParts(node, change);
      if (!isRounded(node)) return part;
      return { t: "bin", op: "*", a: part, b: { t: "num", v: String(partFactor(seed++)) } };
    };
    return compile(change(difference));
  };
  if (sidesMerge(compile(difference), variantOf, x, rounding)) raiseCalcError("NO SIGN CHG");
}
