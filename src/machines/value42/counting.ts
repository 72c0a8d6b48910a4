import { DEC_ONE, DecNum, gammaFn, noteDouble, piInUse } from "../../numeric/index.ts";
import { v42Raise, v42Round, v42WithinRange } from "./value.ts";

const LARGEST_FACTORIAL = 253;
/** Beyond this argument gamma leaves the doubles soon, and the recurrence takes over. */
const LARGEST_DOUBLE_ARGUMENT = 170;
/** Γ is far beyond 1e500 from here on. */
const LARGEST_GAMMA_ARGUMENT = 300;

function requireCount(x: DecNum): DecNum {
  return x.isInteger() && !x.isNeg() ? x : v42Raise("Invalid Data");
}

export function v42Fact(n: DecNum): DecNum {
  if (requireCount(n).gt(LARGEST_FACTORIAL)) return v42Raise("Out of Range");
  let product = DEC_ONE;
  for (let factor = 2; n.gte(factor); factor++) product = product.times(factor);
  return v42Round(product);
}

/** Nothing when the result is out of range. */
function gammaAboveHalf(x: DecNum): DecNum | undefined {
  noteDouble();
  if (x.lte(LARGEST_DOUBLE_ARGUMENT)) return new DecNum(gammaFn(x.toNumber()));
  if (x.gt(LARGEST_GAMMA_ARGUMENT)) return undefined;
  const steps = x.floor().minus(LARGEST_DOUBLE_ARGUMENT).toNumber();
  const start = x.minus(steps);
  let product = new DecNum(gammaFn(start.toNumber()).toPrecision(16));
  for (let step = 0; step < steps; step++) product = product.times(start.plus(step));
  return product.gte("1e500") ? undefined : product;
}

export function v42Gamma(x: DecNum): DecNum {
  if (x.isInteger()) return x.isPos() ? v42Fact(x.minus(1)) : v42Raise("Invalid Data");
  if (x.gte(0.5)) return v42Round(gammaAboveHalf(x) ?? v42Raise("Out of Range"));
  // Γ(x)·Γ(1 − x) = π/sin πx. Doubles would lose the digits of the sine beside a pole.
  const mirrored = gammaAboveHalf(DEC_ONE.minus(x));
  if (!mirrored) return v42Round(new DecNum(0));
  const whole = x.floor();
  const sine = x.minus(whole).times(piInUse()).sin();
  const size = piInUse().div(sine.times(mirrored));
  return v42Round(whole.mod(2).isZero() ? size : size.neg());
}

function requireChoice(n: DecNum, r: DecNum): void {
  if (requireCount(r).gt(requireCount(n))) v42Raise("Invalid Data");
}

/** How many ways there are to choose r of n things. */
export function v42Comb(n: DecNum, r: DecNum): DecNum {
  requireChoice(n, r);
  const chosen = DecNum.min(r, n.minus(r));
  const rest = n.minus(chosen);
  let product = DEC_ONE;
  for (let factor = 1; chosen.gte(factor); factor++) {
    product = v42WithinRange(product.times(rest.plus(factor)).div(factor));
  }
  return v42Round(product.round());
}

/** How many ways there are to choose r of n things in an order. */
export function v42Perm(n: DecNum, r: DecNum): DecNum {
  requireChoice(n, r);
  let product = DEC_ONE;
  for (let used = 0; r.gt(used); used++) product = v42WithinRange(product.times(n.minus(used)));
  return v42Round(product);
}
