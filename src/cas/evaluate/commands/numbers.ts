/*
 * Answers questions about single numbers and rewrites a few functions in terms of powers and
 * logarithms. Exact input is kept exact where a closed form exists, floats go to a numeric
 * approximation, and what fits neither way stays as an unevaluated call.
 */
import { isPrime } from "../../numbers/factorInteger.ts";
import { bigFactorial } from "../../numbers/integers.ts";
import { simplifyFunction } from "../../simplify/functions.ts";
import { power, squareRoot } from "../../simplify/power.ts";
import { divide, mul } from "../../simplify/product.ts";
import { casFail } from "../../tree/errors.ts";
import {
  boolOf,
  callOf,
  type Expr,
  exactNum,
  flt,
  isInteger,
  piExpr,
  smallInt,
  undefExpr,
} from "../../tree/expr.ts";
import { gammaLanczos } from "../../values/gamma.ts";
import { inFractions } from "../approximate.ts";
import type { CommandCall } from "../commandCall.ts";
import { registerCommand } from "../commands.ts";

function isprime(call: CommandCall): Expr {
  const value = inFractions(call.value(0));
  if (value.k !== "num" || !isInteger(value)) return casFail("Argument error");
  // Whole numbers below 2, negative ones included, are answered with false before isPrime is
  // asked.
  return boolOf(value.q.n >= 2n && isPrime(value.q.n));
}

const LARGEST_EXACT_GAMMA = 200;

/** Γ at whole and half numbers exactly, at floats by number. */
function gamma(call: CommandCall): Expr {
  const value = call.value(0);
  if (value.k === "flt") return flt(gammaLanczos(value.v));
  // Doubling makes half numbers whole, so an even result means a whole number and an odd one a
  // half: 5/2 gives 5.
  const twice = smallInt(mul(exactNum(2), value));
  if (value.k !== "num" || twice === null || Math.abs(twice) > 2 * LARGEST_EXACT_GAMMA)
    return callOf("gamma", [value]);
  // Γ(n) = (n−1)!, so for 5 twice is 10 and the result is 4! = 24. Zero and the negative whole
  // numbers are poles.
  if (twice % 2 === 0) return twice > 0 ? exactNum(bigFactorial(twice / 2 - 1)) : undefExpr;
  // Γ(x+1) = x·Γ(x), starting from Γ(1/2) = √π.
  let result = squareRoot(piExpr);
  // At most one of the two loops runs. For 5/2, k takes 1 and 3: √π·1/2·3/2 = 3√π/4. For −3/2, k
  // takes −1 and −3: √π/(−1/2)/(−3/2) = 4√π/3.
  for (let k = 1; k < twice; k += 2) result = mul(result, exactNum(k, 2));
  for (let k = -1; k >= twice; k -= 2) result = divide(result, exactNum(k, 2));
  return result;
}

export function registerNumbers(): void {
  registerCommand("isprime", isprime);
  registerCommand("gamma", gamma);
  registerCommand("tenpow", (call) => power(exactNum(10), call.value(0)));
  registerCommand("xroot", (call) => power(call.value(1), power(call.value(0), exactNum(-1))));
  registerCommand("logbase", (call) => simplifyFunction("log", [call.value(0), call.value(1)]));
}
