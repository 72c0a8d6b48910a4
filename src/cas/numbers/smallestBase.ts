import { factorForRoots } from "./factorInteger.ts";
import { smallGcd } from "./integers.ts";
import { type Rational, rat, ratCmp, ratInv, ratOne } from "./rational.ts";

/** 8 is 2³ and 1/9 is 3⁻²: the smallest base above 1 of which a positive number is a whole power. */
export function smallestBase(q: Rational): [base: Rational, exponent: number] {
  if (ratCmp(q, ratOne) < 0) {
    const [base, exponent] = smallestBase(ratInv(q));
    return [base, -exponent];
  }
  let common = 0;
  for (const part of [q.n, q.d])
    for (const times of factorForRoots(part).values()) common = smallGcd(common, times);
  if (common < 2) return [q, 1];
  const root = (part: bigint): bigint => {
    let product = 1n;
    for (const [prime, times] of factorForRoots(part)) product *= prime ** BigInt(times / common);
    return product;
  };
  return [rat(root(q.n), root(q.d)), common];
}
