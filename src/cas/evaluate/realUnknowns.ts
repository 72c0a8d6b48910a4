import { expandExpr } from "../factor/expand.ts";
import { autoSimplify } from "../simplify/autoSimplify.ts";
import { splitImaginary } from "../simplify/complexParts.ts";
import { callFunction } from "../simplify/functions.ts";
import { power, square, squareRoot } from "../simplify/power.ts";
import { mul } from "../simplify/product.ts";
import { add } from "../simplify/sum.ts";
import { type Expr, isNum } from "../tree/expr.ts";
import { casSettings } from "../tree/settings.ts";
import { freeVars, hasImaginary, mapChildren } from "../tree/traversal.ts";

/** √(re² + im²), factor by factor. */
function sizeByParts(u: Expr): Expr {
  if (!hasImaginary(u)) return callFunction("abs", u);
  if (u.k === "mul") return mul(...u.a.map(sizeByParts));
  if (u.k === "pow" && isNum(u.e)) return power(sizeByParts(u.b), u.e);
  const [re, im] = splitImaginary(u);
  return squareRoot(expandExpr(add(square(re), square(im))));
}

/**
 * An expression in names that a command takes for real numbers. |x + i| is √(x² + 1) then; anywhere else it stays as it
 * is, because x may turn out to be 2i.
 */
export function withRealNames(e: Expr, names: readonly string[]): Expr {
  const isReal = (name: string): boolean => names.includes(name);
  const write = (part: Expr): Expr => {
    if (!hasImaginary(part)) return part;
    const rebuilt = mapChildren(part, write);
    if (rebuilt.k !== "fn" || rebuilt.f !== "abs") return rebuilt;
    const letters = freeVars(rebuilt);
    if (!(casSettings.letters === "real" ? letters.some(isReal) : letters.every(isReal))) return rebuilt;
    const size = sizeByParts(rebuilt.a[0]!);
    return hasImaginary(size) ? rebuilt : size;
  };
  const written = write(e);
  return written === e ? e : autoSimplify(written);
}
