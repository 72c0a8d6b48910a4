/*
 * Finds the law for a single ln or log call. The simple cases come first: argument 1, argument
 * equal to the base, argument already a power of the base. Failing these, a number is rewritten as
 * a power of the base, and the logarithm stays around it for the next search to resolve: log(100)
 * becomes log(10²), then 2.
 */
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
import { readRational } from "../arithmetic/fraction.ts";
import type { LawHit } from "./lawHit.ts";

/** The base of a logarithm; null for any other call. */
export function logarithmBase({ f, a }: FnNode): Expr | null {
  if (f === "ln") return eExpr;
  return f === "log" ? (a[1] ?? exactNum(10)) : null;
}

/** The k above 1 with bᵏ = u, or null. */
function perfectPowerExponent(u: bigint, b: bigint): number | null {
  // With base 1 the loop below would never end, and base 0 would divide by zero.
  if (b < 2n) return null;
  let exponent = 0;
  let rest = u;
  // 8 to the base 2 runs 8, 4, 2, 1 and counts 3; 12 stops at 3, which is not 1, so there is no
  // power.
  for (; rest > 1n && rest % b === 0n; rest /= b) exponent++;
  return rest === 1n && exponent > 1 ? exponent : null;
}

/** 8 as 2³ and 1/8 as 2⁻³. */
function asPowerOf(base: Expr, u: Expr): Expr | null {
  const number = readRational(u);
  if (!number || base.k !== "num" || !isInteger(base)) return null;
  // 1/8 is handled through its denominator: 8 = 2³ gives the exponent −3. A fraction such as 3/8
  // is refused.
  const isBelow = number.n === 1n;
  if (!isBelow && number.d !== 1n) return null;
  const exponent = perfectPowerExponent(isBelow ? number.d : number.n, base.q.n);
  return exponent === null ? null : powOf(base, exactNum(isBelow ? -exponent : exponent));
}

/** The exponent of a power of the base; 1/b is one as well. */
function exponentOf(u: Expr, base: Expr): Expr | null {
  if (u.k === "pow" && sameExpr(u.b, base)) return u.e;
  const number = readRational(u);
  return number?.n === 1n && sameExpr(exactNum(number.d), base) ? minusOneExpr : null;
}

export function logarithmLaw(call: FnNode): LawHit | null {
  const base = logarithmBase(call);
  const u = call.a[0];
  if (!base || !u) return null;
  if (isExactOne(u)) return { ruleKey: "logOfOne", value: zeroExpr };
  if (sameExpr(u, base)) return { ruleKey: "logOfBase", value: oneExpr };
  const exponent = exponentOf(u, base);
  if (exponent) return { ruleKey: "logInverse", value: exponent };
  const power = asPowerOf(base, u);
  if (!power) return null;
  const vars = { value: toDisplayText(u), base: toDisplayText(base) };
  return { ruleKey: "rewriteAsPower", vars, value: callOf(call.f, [power, ...call.a.slice(1)]) };
}
