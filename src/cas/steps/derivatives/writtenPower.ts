import { toDisplayText } from "../../text/linearText.ts";
import { type Expr, type PowNode, powOf } from "../../tree/expr.ts";
import { timesOf } from "../display/markers.ts";
import { stepText } from "../display/stepText.ts";
import type { RuleHit } from "./pendingCalls.ts";

const written = ({ b, e }: PowNode): Expr => powOf(b, timesOf(e));

/** Not √x or 1/x²: the engine prints such powers as roots and fractions. */
export const isShownAsPower = (power: PowNode): boolean => stepText(power) === stepText(written(power));

/** √x as x^(1/2) and 1/x² as x^(−2): the form that the power rule is about. */
export function writeAsPower(power: PowNode, callOn: (e: Expr) => Expr): RuleHit {
  return {
    ruleKey: "writeAsPower",
    vars: { f: toDisplayText(power) },
    value: callOn(written(power)),
  };
}

/** The power that was written that way; null for anything else. */
export function readWrittenPower(e: Expr): PowNode | null {
  if (e.k !== "pow" || e.e.k !== "fn" || e.e.f !== "_mul" || e.e.a.length !== 1) return null;
  const power = powOf(e.b, e.e.a[0]!);
  return power.k === "pow" ? power : null;
}
