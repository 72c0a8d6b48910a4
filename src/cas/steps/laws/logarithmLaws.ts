import { toDisplayText } from "../../text/linearText.ts";
import {
  callOf,
  type Expr,
  eExpr,
  exactNum,
  type FnNode,
  isExactOne,
  isInteger,
  minusOneExpr,
  oneExpr,
  powOf,
  zeroExpr,
} from "../../tree/expr.ts";
import { sameExpr } from "../../tree/identity.ts";
import type { LawHit } from "./lawHit.ts";

/** The base of a logarithm; null for any other call. */
export function logarithmBase({ f, a }: FnNode): Expr | null {
  if (f === "ln") return eExpr;
  return f === "log" ? (a[1] ?? exactNum(10)) : null;
}

/** The k above 1 with bᵏ = u, or null. */
export function perfectPowerExponent(u: bigint, b: bigint): number | null {
  if (b < 2n) return null;
  let exponent = 0;
  let rest = u;
  for (; rest > 1n && rest % b === 0n; rest /= b) exponent++;
  return rest === 1n && exponent > 1 ? exponent : null;
}

/** 8 as 2³ and 1/8 as 2⁻³. */
function asPowerOf(base: Expr, u: Expr): Expr | null {
  const isBelow = u.k === "pow" && u.e === minusOneExpr;
  const number = isBelow ? u.b : u;
  if (number.k !== "num" || base.k !== "num" || !isInteger(number) || !isInteger(base)) return null;
  const exponent = perfectPowerExponent(number.q.n, base.q.n);
  return exponent === null ? null : powOf(base, exactNum(isBelow ? -exponent : exponent));
}

export function logarithmLaw(call: FnNode): LawHit | null {
  const base = logarithmBase(call);
  const u = call.a[0];
  if (!base || !u) return null;
  if (isExactOne(u)) return { ruleKey: "logOfOne", value: zeroExpr };
  if (sameExpr(u, base)) return { ruleKey: "logOfBase", value: oneExpr };
  if (u.k === "pow" && sameExpr(u.b, base)) return { ruleKey: "logInverse", value: u.e };
  const power = asPowerOf(base, u);
  if (!power) return null;
  const vars = { value: toDisplayText(u), base: toDisplayText(base) };
  return { ruleKey: "rewriteAsPower", vars, value: callOf(call.f, [power, ...call.a.slice(1)]) };
}
