import { power } from "../simplify/power.ts";
import { mul } from "../simplify/product.ts";
import { type Expr, exactNum, minusOneExpr, oneExpr, piExpr } from "../tree/expr.ts";
import { type AngleMode, casSettings } from "../tree/settings.ts";

const HALF_TURN: Readonly<Record<Exclude<AngleMode, "RAD">, number>> = { DEG: 180, GRAD: 200 };

/** Radians in one unit of the angle mode: what the chain rule puts in front of cos(x) when x counts degrees. */
export function angleFactor(): Expr {
  return casSettings.angle === "RAD" ? oneExpr : mul(piExpr, exactNum(1, HALF_TURN[casSettings.angle]));
}

export function inverseAngleFactor(): Expr {
  return power(angleFactor(), minusOneExpr);
}
