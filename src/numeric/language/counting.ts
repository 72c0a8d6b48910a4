/*
 * Computes factorials, permutations and combinations on decimals. Arguments are settled before
 * they are tested for being whole, and the products are built factor by factor.
 */
import { DecNum } from "../decimal.ts";
import { raiseCalcError } from "../errors.ts";
import { checkRange, DEC_ONE, DEC_ZERO, piInUse, settleDec } from "../values.ts";

/**
 * 69! is about 1.7E98, while 70! would pass 1E100. Testing this first also keeps the loop short.
 */
const LARGEST_FACTORIAL = 69;

function expectCount(x: DecNum): DecNum {
  const settled = settleDec(x);
  return settled.isInteger() && !settled.isNeg() ? settled : raiseCalcError("DOMAIN");
}

/** x! of whole numbers up to 69, and of the half-integers from −0.5 on. */
export function factorialDec(x: DecNum): DecNum {
  const settled = settleDec(x);
  if (settled.isInteger()) {
    if (settled.isNeg()) return raiseCalcError("DOMAIN");
    if (settled.gt(LARGEST_FACTORIAL)) return raiseCalcError("OVERFLOW");
    let product = DEC_ONE;
    for (let factor = 2; factor <= settled.toNumber(); factor++) product = product.times(factor);
    return product;
  }
  // Half-integers start from (−0.5)! = √π and multiply upwards: 2.5! is √π · 0.5 · 1.5 · 2.5,
  // about 3.323.
  const halves = settled.plus(0.5);
  if (!halves.isInteger() || halves.isNeg()) return raiseCalcError("DOMAIN");
  let product = piInUse().sqrt();
  for (let factor = new DecNum(0.5); factor.lte(settled); factor = factor.plus(1)) {
    product = checkRange(product.times(factor));
  }
  return product;
}

export function permutationsDec(n: DecNum, r: DecNum): DecNum {
  const [items, taken] = [expectCount(n), expectCount(r)];
  if (taken.gt(items)) return DEC_ZERO;
  let product = DEC_ONE;
  // Multiplies n, n−1 and so on, r factors in all: 5 and 2 give 5 · 4 = 20. The range check inside
  // the loop ends a huge r as soon as the product overflows.
  for (let used = 0; taken.gt(used); used++) product = checkRange(product.times(items.minus(used)));
  return product;
}

export function combinationsDec(n: DecNum, r: DecNum): DecNum {
  const [items, taken] = [expectCount(n), expectCount(r)];
  if (taken.gt(items)) return DEC_ZERO;
  // Choosing r or leaving out r gives the same count, so the smaller one sets the number of turns:
  // 52 and 50 need only two.
  const chosen = DecNum.min(taken, items.minus(taken));
  const rest = items.minus(chosen);
  let product = DEC_ONE;
  for (let factor = 1; chosen.gte(factor); factor++) {
    // Multiplying before dividing keeps each intermediate value a whole count: for 5 and 2 the
    // product goes 4/1 = 4, then 4 · 5/2 = 10.
    product = checkRange(product.times(rest.plus(factor)).div(factor));
  }
  return product.round();
}
