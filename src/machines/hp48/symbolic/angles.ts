import {
  approximate,
  autoSimplify,
  type Expr,
  evalComplex,
  hasFloat,
  isConstant,
  mapChildren,
  withSettings,
} from "../../../cas/index.ts";
import { angleFunctions } from "./functions.ts";

// The argument of a number is real, and follows the mode.
const hasAngle = (e: Expr): boolean => e.k === "fn" && e.f !== "angle" && angleFunctions.has(e.f);

function withoutAngles(e: Expr): Expr {
  const inside = mapChildren(e, withoutAngles);
  return inside.k === "fn" && angleFunctions.has(inside.f) ? approximate(inside) : inside;
}

/**
 * With the values of angle functions whose argument or result is complex: their angles are in radians in every mode,
 * as they are for the commands. `numeric`: in decimals, also where there is an exact value.
 */
export function withComplexAngles(e: Expr, numeric: boolean): Expr {
  const inside = mapChildren(e, (part) => withComplexAngles(part, numeric));
  if (inside.k !== "fn" || !hasAngle(inside) || !isConstant(inside)) return inside;
  const isComplex = [inside, ...inside.a].some((part) => evalComplex(part).im !== 0);
  if (!isComplex) return inside;
  // The real angles in the argument still follow the mode.
  const call = mapChildren(inside, withoutAngles);
  return withSettings({ angle: "RAD" }, () => {
    const exact = numeric || hasFloat(call) ? call : autoSimplify(call);
    return hasAngle(exact) ? approximate(exact) : exact;
  });
}
