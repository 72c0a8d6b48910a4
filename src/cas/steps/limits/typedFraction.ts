import { type Expr, minusOneExpr, productOf } from "../../tree/expr.ts";

export interface TypedFraction {
  readonly top: Expr;
  readonly bottom: Expr;
}

const flatFactors = (e: Expr): readonly Expr[] => (e.k === "mul" ? e.a.flatMap(flatFactors) : [e]);

/** A quotient as it was typed. Its value would have cancelled the very factor that the limit is about. */
export function typedFraction(f: Expr): TypedFraction | null {
  const factors = flatFactors(f);
  const below = factors.flatMap((factor) =>
    factor.k === "pow" && factor.e === minusOneExpr ? [factor.b] : [],
  );
  if (below.length === 0) return null;
  const above = factors.filter((factor) => factor.k !== "pow" || factor.e !== minusOneExpr);
  return { top: productOf(above), bottom: productOf(below) };
}
