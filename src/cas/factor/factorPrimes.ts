import { isPrime } from "../numbers/factorInteger.ts";
import { FACTOR_PRIMES } from "../polynomials/modularPoly.ts";

/** The usual primes, and larger ones for a polynomial that none of them suits. */
export function* factorPrimes(limit: number): Generator<number> {
  yield* FACTOR_PRIMES;
  for (let n = FACTOR_PRIMES.at(-1)! + 2; n < limit; n += 2) if (isPrime(BigInt(n))) yield n;
}
